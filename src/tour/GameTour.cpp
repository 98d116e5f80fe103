/*
 * Plays scripted tours against the whole game without a window, in one process and with a fixed
 * date and seed. A GameTour owns its Parts, where tour, log watch, engine, server and client are
 * built in an order in which each finds what it needs. A line runs through the tour to a command,
 * which answers with an empty string or the reason why it failed. Commands step the engine
 * themselves to let client and server talk, and the result is then joined with the errors logged
 * meanwhile. The hooks isBusy, paintsBlanks and playing are global, so two GameTours at once would
 * disturb each other.
 */
#include "tour/GameTour.h"

#include <cstdio>
#include <ctime>
#include <fstream>
#include <iostream>
#include <mutex>
#include <sstream>

#include "app/BuildConfig.h"
#include "app/MyApp.h"
#include "app/game/login/WaysOut.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/LocalStorage.h"
#include "app/ui/Hud.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "engine/core/Clock.h"
#include "engine/core/Device.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/paint/Blanks.h"
#include "engine/tour/Tour.h"
#include "localserver/Deeds.h"
#include "localserver/LocalServer.h"
#include "native/role/GameRole.h"
#include "tour/Gallery.h"
#include "tour/Gamer.h"
#include "tour/Monkey.h"
#include "tour/Recorder.h"
#include "tour/SentRequests.h"
#include "tour/WindowKeys.h"
#include "tour/WindowsSeen.h"

using engine::Engine;
using engine::Tour;
using Words = std::vector<std::string>;

namespace {

constexpr double OPENING = 0.35, CLOSING = 0.2, SENDING = 3;  // seconds
constexpr int ROUND_TRIP = 3;                                 // frames: to the server, back, and onto the screen

class TourClock : public engine::ManualClock {
public:
    TourClock() : ManualClock(1'700'000'000'400) {}  // within a second, as for any player
    // The leap moves the date and not the clock beneath it. It is in whole seconds, so the 400 ms
    // stay: at the start, setDate(1'700'000'060) gives a leap of 60'000 and the time
    // 1'700'000'060'400.
    int64_t epochMs() const override { return ManualClock::epochMs() + leap_; }
    // Reckoned from the unmoved clock, so that a second date replaces the first instead of adding
    // to it.
    void setDate(int64_t epochSeconds) { leap_ = (epochSeconds - ManualClock::epochMs() / 1000) * 1000; }

private:
    int64_t leap_ = 0;
};

// Overrides what the caller chose for window, clock and chance. The clock is shared with Parts,
// whose "date" command moves it while the engine runs. The zone is set for the whole process.
engine::EngineOptions withoutWindow(engine::EngineOptions options, std::shared_ptr<engine::Clock> clock) {
    engine::Clock::setZone(0);
    options.headless = true;
    options.everyFrame = false;
    options.clock = std::move(clock);
    options.random = std::make_shared<engine::Random>(1);
    return options;
}

// All that the client believes its character to own, as a line for the server.
Words belongings() {
    const GameRole &me = role();
    Words line{"owns"};
    // The server compares by place, so the purses have to keep this order. An item follows as
    // position:type:number, for instance "5:1001:3".
    for (const int purse : {me.mGameMoney, me.mVCoin, me.mVCoinBind, me.mGameMoneyBind})
        line.push_back(std::to_string(purse));
    for (const auto &[position, item] : me.items().all()) {
        const bool isTheGuilds =
            position >= resmng::ITEM_GUILD_CANGKU_BEGIN && position < resmng::ITEM_GUILD_CANGKU_END;
        // The guild's store lies among the character's items but belongs to others too. Its range
        // excludes ITEM_GUILD_CANGKU_END.
        if (isTheGuilds) continue;
        line.push_back(std::to_string(position) + ":" + std::to_string(item->mTypeID) + ":" +
                       std::to_string(item->mNumber));
    }
    return line;
}

void pass(double seconds) {
    // The condition never comes true, so the whole time passes; that the wait failed is of no
    // interest.
    Tour::waitFor([] { return false; }, seconds);
}

void awaitAnswers() {
    for (int i = 0; i < ROUND_TRIP; ++i) Engine::get().step(Engine::FRAME_INTERVAL);
}

std::string joined(const Words &words) {
    std::string text;
    for (const std::string &word : words) text += (text.empty() ? "" : " ") + word;
    return text;
}

// A command about the window that its first word names.
Tour::Command aboutPanel(std::string (*command)(resmng::PanelKey key, const PanelArgs &args)) {
    return [command](const Words &words) -> std::string {
        // The first word is the key, the others are gathered into args in their order. Without
        // words the answer is the same as for an unknown key.
        std::map<std::string, resmng::PanelKey> keys = windowKeys();
        auto found = words.empty() ? keys.end() : keys.find(words.front());
        if (found == keys.end()) return "there is no such key";
        PanelArgs args;
        for (size_t i = 1; i < words.size(); ++i) args = {args, words[i]};
        return command(found->second, args);
    };
}

std::string open(resmng::PanelKey key, const PanelArgs &args) {
    if (!openPanel(key, args)) return "it doesn't open";
    // The next line of the tour may tap in this window at once, so the command ends only after the
    // opening movement.
    pass(OPENING);
    return {};
}

std::string close(resmng::PanelKey key, const PanelArgs &) {
    if (!closePanel(key)) return "it is not open";
    pass(CLOSING);
    return {};
}

std::string expectOpen(resmng::PanelKey key, const PanelArgs &) {
    return findPanel(key) ? "" : "it is closed";
}

std::string expectClosed(resmng::PanelKey key, const PanelArgs &) {
    return findPanel(key) ? "it is open" : "";
}

std::string store(const Words &words) {
    if (words.size() != 2) return "store needs a key and a value";
    resmng::localStorage().set(words[0], words[1]);
    return {};
}

std::string network(const Words &words) {
    // The whole list is compared, so that a further word is refused as well.
    if (words != Words{"wifi"} && words != Words{"mobile"}) return "network needs wifi or mobile";
    Engine::get().device().pretendsWifi = words[0] == "wifi";
    return {};
}

// For checkPayment, a plain function that gets no tour handed to it. Null while no GameTour lives.
const Tour *playing = nullptr;

// A tap for which the server takes money must be one that counts once (ui/Paying.h): a button that was wired without
// onPay fails the first tour that pays by it.
void checkPayment(localserver::Player &, const localserver::Deed &deed) {
    const bool byTap = playing && playing->line().find(": tap ") != std::string::npos;
    // Money that goes without a tap, by a console line for instance, is not meant here. During a
    // proper payment isBusy, which is ui::isPaying, says true. The error logged otherwise ends up
    // in ErrorWatch and fails the tour.
    if (!byTap || !Tour::isBusy || Tour::isBusy()) return;
    engine::logError("%s paid by a tap that may count twice", std::string(deed.subject).c_str());
}

const localserver::DeedRows deeds{{localserver::deed::SPENT, checkPayment}};

// Keeps the errors that are logged while it lives, each with the tour's line of that moment.
class ErrorWatch {
public:
    ErrorWatch(const Tour &tour, bool tellsAll)
        : before_(engine::setLogSink([this, &tour, tellsAll](engine::LogLevel level, const std::string &text) {
              // Errors are not passed on unless the whole log is wanted, since they come back in
              // the tour's result anyway.
              if (tellsAll || level == engine::LogLevel::Warning) before_(level, text);
              if (level != engine::LogLevel::Error) return;
              std::lock_guard lock(turn_);
              errors_.push_back({tour.line(), text});
          })) {}
    ~ErrorWatch() { engine::setLogSink(before_); }

    bool take(const std::string &text) {
        std::lock_guard lock(turn_);
        // Takes every error that contains the text, so one "expect error" covers repetitions. What
        // is taken no longer counts in takeRest.
        return std::erase_if(errors_, [&](const Error &error) { return error.text.find(text) != text.npos; }) > 0;
    }

    std::string takeRest() {
        std::lock_guard lock(turn_);
        std::string lines;
        // Leaves the list empty, so that an error is told once and doesn't fail the following line
        // too.
        for (const Error &error : std::exchange(errors_, {})) lines += error.line + ": logs " + error.text + "\n";
        return lines;
    }

private:
    struct Error {
        std::string line, text;
    };

    // This and errors_ have to be declared ahead of before_: members are built in this order, and
    // the new sink may use both as soon as it is installed.
    std::mutex turn_;  // other threads log too
    std::vector<Error> errors_;
    engine::LogSink before_;
};

}  // namespace

// The order of the members matters, as they are built downwards and destroyed upwards. The tour
// comes before those that keep a reference to it, the clock before the engine that takes it, and
// the server before the app. The log watch outlives engine and app, and so hears what they log at
// their end.
struct GameTour::Parts {
    explicit Parts(Options options);

    std::unique_ptr<LocalServer> startServer();
    void addCommands();
    void addServerCommands();
    std::string tellServer(const Words &words);
    std::string enterBy(const Words &command);
    std::string setDate(const Words &words);
    std::string attempt(const Words &words);
    std::string letMonkeyPlay(const Words &words);
    void forbidShortcuts();
    std::string outcome(bool played);

    Tour tour;
    Gamer gamer{tour};
    ErrorWatch errors;
    SentRequests sent;
    std::shared_ptr<TourClock> clock = std::make_shared<TourClock>();
    Engine engine;
    WindowsSeen seen{engine, tour};
    Recorder recorder;
    std::unique_ptr<LocalServer> server;
    MyApp app;
};

// Only options.engine is moved away; the other options are still read after it. The app gets the
// dial of sent, led through the recorder.
GameTour::Parts::Parts(Options options)
    : tour(options.pictures, options.allShapes),
      errors(tour, options.tellsLog),
      engine(withoutWindow(std::move(options.engine), clock)),
      recorder(engine, options.episodes),
      server(options.ownServer ? startServer() : nullptr),
      app(engine, recorder.overhear(sent.dial())) {
    addCommands();
    if (server) addServerCommands();
    app.run();
}

// It moves with the client's clock.
std::unique_ptr<LocalServer> GameTour::Parts::startServer() {
    // Runs in the middle of the constructor's list: engine and clock exist already, server and app
    // don't yet.
    auto own = std::make_unique<LocalServer>(
        LocalServer::Options{.files = engine.files(), .clock = engine.clock(), .seed = 1});
    // Has to happen before the app is built, so that it finds the services of this server.
    BuildConfig::get().setServices(own->services());
    return own;
}

void GameTour::Parts::addCommands() {
    ui::addGallery(tour);
    // Does nothing, because optionsOf reads these lines from the file before there is a game.
    tour.addCommand("options", [](const Words &) { return ""; });
    tour.addCommand("store", store);
    tour.addCommand("network", network);
    // Sets the state at the start, before app.run() can ask for it.
    network({"wifi"});
    tour.addCommand("date", [this](const Words &words) { return setDate(words); });
    tour.addCommand("try", [this](const Words &words) { return attempt(words); });
    tour.addCommand("monkey", [this](const Words &words) { return letMonkeyPlay(words); });
    tour.addCommand("open", aboutPanel(open));
    tour.addCommand("close", aboutPanel(close));
    tour.addCommand("expect open", aboutPanel(expectOpen));
    tour.addCommand("expect closed", aboutPanel(expectClosed));
    tour.addCommand("expect sent", [this](const Words &words) {
        bool found = false;
        // A hit takes the request out of the list. Therefore found is remembered: if the condition
        // is asked once more, it must not take a second one.
        Tour::waitFor([&] { return found = found || sent.take(words); }, SENDING);
        awaitAnswers();
        return found ? "" : "not among" + sent.latest();
    });
    tour.addCommand("expect unsent", [this](const Words &words) {
        // What the last tap set off may still be on its way, and would be missed without the wait.
        // Unlike "expect sent", this leaves the list as it is.
        awaitAnswers();
        return sent.holds(words) ? "it was sent" : "";
    });
    tour.addCommand("forget sent", [this](const Words &) {
        awaitAnswers();
        sent.forget();
        return "";
    });
    tour.addCommand("expect error", [this](const Words &words) {
        return errors.take(joined(words)) ? "" : "no such error was logged";
    });
}

void GameTour::Parts::addServerCommands() {
    engine.onPoll([this] { server->poll(); });
    tour.addCommand("server", [this](const Words &words) { return tellServer(words); });
    tour.addCommand("expect accounted", [this](const Words &) {
        awaitAnswers();
        // A first disagreement may only mean that an answer is under way, say for an item just
        // bought. So the belongings are listed anew after a round trip, and the second comparison
        // decides.
        if (server->command(belongings()).empty()) return std::string();
        awaitAnswers();  // to what has changed hands at this very moment
        return server->command(belongings());
    });
    tour.addCommand("enter", [this](Words words) {
        NetClient::shareHandle().connect("127.0.0.1", server->gamePort());
        // Makes the tour's words a line of the console: 30 100 becomes enter 30 100.
        words.insert(words.begin(), "enter");
        return enterBy(words);
    });
    tour.addCommand("play fair", [this](const Words &) {
        forbidShortcuts();
        return "";
    });
    tour.addCommand("reenter", [this](const Words &) {
        // Copied before changePlayer, after which the role can't be asked for its name any more.
        std::string name = role().mName;
        awaitAnswers();
        resmng::changePlayer();
        awaitAnswers();
        return enterBy({"return", name});
    });
}

std::string GameTour::Parts::tellServer(const Words &words) {
    // Without a Hud the character is not in the world yet, and there is nothing to wait for.
    if (ui::Hud::current()) awaitAnswers();  // to what the client asked before
    std::string failure = server->command(words);
    if (ui::Hud::current()) awaitAnswers();
    return failure;
}

std::string GameTour::Parts::enterBy(const Words &command) {
    if (!Tour::waitFor([] { return NetClient::shareHandle().connected(); })) return "no connection";
    // Gives the server a turn to take in the new connection, since the command that follows needs
    // it.
    server->poll();
    if (std::string failure = server->command(command); !failure.empty()) return failure;
    if (!Tour::waitFor([] { return ui::Hud::current() != nullptr; })) return "no map came";
    awaitAnswers();
    return {};
}

std::string GameTour::Parts::setDate(const Words &words) {
    // Counts from the present date, leaps included: +90 adds 5400 seconds. Six digits at most keep
    // the product within an int.
    if (int minutes = 0; std::sscanf(joined(words).c_str(), "+%6d", &minutes) == 1) {
        clock->setDate(clock->epochSeconds() + minutes * 60);
        return {};
    }
    std::tm date{};
    int read = std::sscanf(joined(words).c_str(), "%4d-%2d-%2d %2d:%2d:%2d", &date.tm_year, &date.tm_mon, &date.tm_mday,
                           &date.tm_hour, &date.tm_min, &date.tm_sec);
    // The day is needed, the time is not: what isn't given stays 0, so "2024-02-29" means
    // midnight.
    if (read < 3) return "is no date";
    // A tm counts years from 1900 and months from 0, so 2024-02 becomes 124 and 1. timegm reads it
    // as UTC, in keeping with the zone 0 of the engine.
    date.tm_year -= 1900;
    date.tm_mon -= 1;
    clock->setDate(timegm(&date));
    return {};
}

std::string GameTour::Parts::attempt(const Words &words) {
    std::string line;
    // The quotes keep a word with spaces in one piece when the line is taken apart again.
    for (const std::string &word : words) line += '"' + word + "\" ";
    // Whether the line worked is ignored on purpose. Errors that it logs still count against the
    // tour.
    tour.runText(line, "try");
    return {};
}

std::string GameTour::Parts::letMonkeyPlay(const Words &words) {
    unsigned seed = 0;
    int moves = 0;
    if (std::sscanf(joined(words).c_str(), "%9u %9d", &seed, &moves) != 2) return "needs a seed and a number of moves";
    auto play = [this](const std::string &line) {
        bool played = tour.runText(line, "monkey");
        // What the monkey set off must not satisfy a later "expect sent".
        sent.forget();
        return errors.takeRest() + (played ? "" : tour.failure());
    };
    return Monkey(seed, play).run(moves);
}

void GameTour::Parts::forbidShortcuts() {
    constexpr const char *UNFAIR = "no player can do that";
    // Adding a command under a known name replaces it. There is no way back within this tour, so
    // "enter" has to come before "play fair".
    for (const char *shortcut : {"enter", "reenter", "open", "close", "store"})
        tour.addCommand(shortcut, [](const Words &) { return UNFAIR; });
    tour.addCommand("server", [this](const Words &words) -> std::string {
        const Words allowed{"level", "money", "serverday"};
        // Only the first word decides; the rest goes to the console unchecked.
        return !words.empty() && std::ranges::count(allowed, words.front()) > 0 ? tellServer(words) : UNFAIR;
    });
}

std::string GameTour::Parts::outcome(bool played) {
    // Logged errors make a failure even when each line worked. The text is put together before the
    // picture is taken, because that runs another line in the same tour.
    std::string failure = errors.takeRest() + (played ? "" : tour.failure());
    if (!played) tour.runText("shot failed");
    return failure;
}

GameTour::GameTour(Options options) {
    // Stands before the building of Parts, which starts the engine and takes the options away.
    engine::paintsBlanks = options.pictures.empty();
    Tour::isBusy = ui::isPaying;
    parts_ = std::make_unique<Parts>(std::move(options));
    playing = &parts_->tour;
}

GameTour::~GameTour() {
    // Both hooks go first, so that nothing that happens while the parts come down can reach a tour
    // that is half gone.
    Tour::isBusy = nullptr;
    playing = nullptr;
    parts_.reset();
    engine::paintsBlanks = false;
}

std::string GameTour::play(const std::filesystem::path &file) {
    if (file != "-") return parts_->outcome(parts_->tour.run(file));
    for (std::string line; std::getline(std::cin, line);) {
        const std::string failure = playText(line);
        // "ready" follows each line, failed or not, and is flushed, so that whoever writes the
        // lines through a pipe knows when to send the next. The failures are told here, hence the
        // empty result at the end.
        std::cout << (failure.empty() ? "" : failure + "\n") << "ready" << std::endl;
    }
    return {};
}

std::string GameTour::playText(std::string_view text) {
    return parts_->outcome(parts_->tour.runText(text));
}

LocalServer &GameTour::server() {
    // Only for a GameTour with ownServer; otherwise there is no server to refer to.
    return *parts_->server;
}

Words GameTour::optionsOf(const std::filesystem::path &file) {
    Words options;
    std::ifstream in(file);
    // A file that can't be read gives no options. Several lines add up, and words are split at
    // blanks alone: "options --edition pemv" gives two words.
    for (std::string line; std::getline(in, line);) {
        std::istringstream words(line);
        std::string word;
        if (!(words >> word) || word != "options") continue;
        while (words >> word) options.push_back(word);
    }
    return options;
}
