// Messages for a running game: a character in the world, its HUD and windows, others around it. Every handler may meet
// any bytes; whatever it stores is then drawn, and tapped on. Nothing may break, throw or take long.
//
// An input is an episode (tour/Episode.h). tools/fuzz.sh begins with those that the tours record.
#include "app/game/handler/Entrance.h"

#include <cstdio>
#include <cstdlib>

#include "app/BuildConfig.h"
#include "app/MyApp.h"
#include "app/game/handler/GameClient.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/UserDataInfo.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/Panels.h"
#include "dispatcher/Mutator.h"
#include "engine/core/Engine.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/paint/Blanks.h"
#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"
#include "native/net/Protocol.h"
#include "native/view/MapView.h"
#include "native/world/GameData.h"
#include "tour/WindowKeys.h"

namespace {

// Episodes speak of the player's own character by OWN_ID, while enter() brings in entrance::ROLE.
// Were the two to differ, messages about the player would meet a stranger.
static_assert(entrance::ROLE == Episode::OWN_ID);

// The time that one step of the engine lets pass: MOMENT between events, LATER once at the end of
// an episode.
constexpr double MOMENT = 0.1, LATER = 1.5;  // seconds
constexpr int FRAMES_OF_OPENING = 3, MESSAGES_A_FRAME = 4;
constexpr int LEVEL = 80;  // at which every window opens

// Nobody picks up.
class SilentLine : public Transport {
public:
    State state() override { return State::Dialling; }
    // Claims to have taken all bytes, so that no sender is left with a rest. Nothing is ever read
    // either: messages reach the handlers through receive(), past the network.
    size_t write(std::string_view bytes) override { return bytes.size(); }
    size_t read(char *, size_t) override { return 0; }
    void endWriting() override {}
};

// One game serves all inputs of the process; enter() gives each episode a new scene and new player
// data.
class Game {
public:
    // The members are built before this body runs, and MyApp's constructor sets a failure hook
    // that only reports. This one has to come after it, to turn an error that the guard caught
    // into an abort that the fuzzer sees.
    Game() {
        BuildConfig::get().setServices("http://127.0.0.1:1/");  // where nobody listens
        engine::setFailureHook([](const std::string &error, const std::string &trace) {
            std::fprintf(stderr, "thrown: %s\n%s", error.c_str(), trace.c_str());
            std::abort();
        });
    }

    // A tap and a window that opens run frames of their own; messages share them. Of ten messages
    // in a row, the fourth and the eighth are followed by a frame, and the last two wait for the
    // steps below the loop.
    void play(const Episode &episode) {
        enter();
        int messages = 0;
        for (const Episode::Step &step : episode.steps) {
            if (step.kind == Episode::Step::Open) open(step.bytes);
            if (step.kind == Episode::Step::Tap) tap(step.bytes);
            if (step.kind != Episode::Step::Message) continue;
            receive(step.bytes);
            if (++messages % MESSAGES_A_FRAME == 0) engine_.step(MOMENT);
        }
        engine_.step(MOMENT);
        // Gives what the episode set off with a delay the time to come due before the next input
        // clears it away.
        engine_.step(LATER);
    }

private:
    // Static, because it runs while engine_ is still being built and no member can be used yet.
    static engine::EngineOptions options() {
        engine::paintsBlanks = true;
        showWorld();
        return {.headless = true,
                .resources = {"res"},
                .sound = false,
                .everyFrame = false,
                .random = std::make_shared<engine::Random>(1)};
    }

    // Takes down what the last episode left, in the order of MyApp's destructor: first the layers,
    // then the data behind them. The messages of the entrance come last, as they need the main
    // scene and the running state.
    void enter() {
        LayerManager::getInstance().CleanLayer();
        DataForOnlyUser::destory();
        UserDataInfo::releaseData();
        engine_.replaceScene(std::make_shared<engine::Scene>());
        engine_.step(0);
        LayerManager::getInstance().SetMainScene(engine_.scene()->shared());
        GameData::s_game_state = resmng::GAME_STATE_RUNNING;
        for (const Packet &message : entrance::messages()) receive(adapted(message).bytes());
    }

    // Exchanges two messages of the entrance, the map and the level, and passes on the others as
    // they are.
    static Packet adapted(const Packet &message) {
        if (message.id() == NetProtocol::cNotifyMapEnter) return entrance::mapEnter("v103", "");  // quickly made
        return message.id() == NetProtocol::cNotifyLevelChange ? Packet::make(message.id(), LEVEL) : message;
    }

    // Two messages are there to try the reports of failures.
    static bool asksForFailure(std::string_view bytes) {
        // Compares the id and the first field only, and anywhere in the bytes, so further fields
        // don't hide such a message. Let through, it would end in the failure hook and count as a
        // finding.
        auto holds = [&](int message) {
            return bytes.find(Packet::make(NetProtocol::cResScript2Client, message).bytes()) != bytes.npos;
        };
        return holds(scriptmsg::s2c_make_scripterror) || holds(scriptmsg::s2c_make_crash);
    }

    static void receive(std::string_view bytes) {
        if (asksForFailure(bytes)) return;
        Packet packet;
        packet.assign(bytes);
        // The id has to be read first: the handler gets the packet with its fields next in line.
        int message = packet.read_short();
        GameClient::handleFunc(packet, message);
    }

    void open(const std::string &name) {
        static const auto KEYS = windowKeys();
        auto found = KEYS.find(name);
        // A name that is no window's, as a changed episode may have, costs no frame.
        if (found == KEYS.end() || !openPanel(found->second)) return;
        for (int i = 0; i < FRAMES_OF_OPENING; ++i) engine_.step(MOMENT);
    }

    // The bytes are x and y as shorts, without a message id before them. Braces read them from
    // left to right, so x comes first.
    void tap(std::string_view bytes) {
        Packet fields;
        fields.assign(bytes);
        engine::Vec2 point{float(fields.read_short()), float(fields.read_short())};
        engine_.touches().began(0, point);
        engine_.touches().ended(0, point);
        engine_.step(MOMENT);
    }

    // Must stand before app_, which keeps a reference to it: members are built in this order and
    // destroyed in the opposite one.
    engine::Engine engine_{options()};
    MyApp app_{engine_, [](const std::string &, int) { return std::make_unique<SilentLine>(); }};
};

Episode episodeOf(const uint8_t *data, size_t size) {
    return Episode::read({reinterpret_cast<const char *>(data), size});
}

// A text longer than the room is cut off there; the result is the number of bytes written.
size_t write(const Episode &episode, uint8_t *data, size_t room) {
    return episode.text().copy(reinterpret_cast<char *>(data), room);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size) {
    engine::setLogSink([](engine::LogLevel, const std::string &) {});
    static Game &game = *new Game;  // it would end after the tables that it uses
    game.play(episodeOf(data, size));
    return 0;
}

extern "C" size_t LLVMFuzzerCustomMutator(uint8_t *data, size_t size, size_t room, unsigned seed) {
    Episode episode = episodeOf(data, size);
    Mutator(seed).change(episode);
    return write(episode, data, room);
}

extern "C" size_t LLVMFuzzerCustomCrossOver(const uint8_t *data, size_t size, const uint8_t *otherData,
                                            size_t otherSize, uint8_t *out, size_t room, unsigned seed) {
    Episode episode = episodeOf(data, size);
    Mutator(seed).cross(episode, episodeOf(otherData, otherSize));
    return write(episode, out, room);
}
