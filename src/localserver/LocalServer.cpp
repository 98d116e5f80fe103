/*
 * Runs the game and its web service, driven either by the caller's poll() or by a thread that
 * polls and then sleeps for ten milliseconds. One mutex guards the game: polls, commands and the
 * query for the last account each take it, and the web service is handed the same one. end() stops
 * the thread first and ends the game afterwards.
 */
#include "localserver/LocalServer.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <optional>
#include <thread>

#include "app/game/data/TablesAtStart.h"
#include "localserver/Console.h"
#include "localserver/ContentTables.h"
#include "localserver/Game.h"
#include "localserver/TypedLines.h"
#include "localserver/WebService.h"

namespace {
constexpr int POLL_TIME = 10;  // milliseconds
}

struct LocalServer::Parts {
    // The web service is given the game and the mutex, so both are declared before it: members are
    // built in that order and destroyed in reverse.
    explicit Parts(const Options &options)
        : game(options.files, options.clock, options.gamePort, options.seed), web(game, turn, options.webPort) {}

    std::mutex turn;  // who holds it may look at the game
    localserver::Game game;
    localserver::WebService web;

    std::thread thread;
    std::atomic<bool> ending{false};
};

LocalServer::LocalServer(const Options &options) {
    // Has to come before the parts, because building them builds the game.
    data::expectTables(localserver::contentTables());
    parts_ = std::make_unique<Parts>(options);
}

LocalServer::~LocalServer() {
    end();
}

bool LocalServer::end() {
    parts_->ending = true;
    // Joined before the lock is taken: the thread needs the lock to finish its round, and holding
    // it here would block both for good. A thread that never started or was already joined is
    // skipped, so the destructor can follow an explicit end().
    if (parts_->thread.joinable()) parts_->thread.join();
    std::lock_guard lock(parts_->turn);
    return parts_->game.end();
}

std::string LocalServer::services() const {
    return "http://127.0.0.1:" + std::to_string(parts_->web.port()) + "/";
}

int LocalServer::gamePort() const {
    return parts_->game.port();
}

std::string LocalServer::lastAccount() const {
    std::lock_guard lock(parts_->turn);
    localserver::Characters &characters = parts_->game.characters;
    const std::string &last = characters.commons.get<localserver::LastPlayer>().account;
    // Without a recorded last player, the last character in the list stands in.
    return last.empty() && !characters.all().empty() ? characters.all().back().account : last;
}

void LocalServer::poll() {
    std::lock_guard lock(parts_->turn);
    parts_->game.poll();
}

void LocalServer::start(bool console) {
    parts_->thread = std::thread([this, console] {
        std::optional<localserver::TypedLines> typed;
        if (console) typed.emplace();
        while (!parts_->ending) {
            // poll() and command() take the lock themselves. The loop must not hold it around
            // them, as a std::mutex can't be locked twice by one thread.
            poll();
            for (const std::string &line : typed ? typed->take() : std::vector<std::string>())
                std::printf("%s\n", command(line).c_str());
            std::this_thread::sleep_for(std::chrono::milliseconds(POLL_TIME));
        }
    });
}

std::string LocalServer::command(std::string_view line) {
    return command(localserver::wordsOf(line));
}

std::string LocalServer::command(const std::vector<std::string> &words) {
    std::lock_guard lock(parts_->turn);
    return localserver::runCommand(parts_->game, words);
}
