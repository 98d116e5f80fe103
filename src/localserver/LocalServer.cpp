#include "localserver/LocalServer.h"

#include <poll.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <mutex>
#include <thread>

#include "app/game/data/TablesAtStart.h"
#include "localserver/Console.h"
#include "localserver/ContentTables.h"
#include "localserver/Game.h"
#include "localserver/WebService.h"

namespace {

constexpr int POLL_TIME = 10;  // milliseconds

// The lines that were typed since the last call. `open` is false once nobody can type any more.
std::vector<std::string> typedLines(std::string &rest, bool &open) {
    std::vector<std::string> lines;
    pollfd input{STDIN_FILENO, POLLIN, 0};
    while (open && poll(&input, 1, 0) > 0) {
        char buffer[1024];
        ssize_t size = read(STDIN_FILENO, buffer, sizeof buffer);
        open = size > 0;
        if (open) rest.append(buffer, size_t(size));
    }
    for (size_t end; (end = rest.find('\n')) != std::string::npos; rest.erase(0, end + 1))
        lines.push_back(rest.substr(0, end));
    return lines;
}

}  // namespace

struct LocalServer::Parts {
    explicit Parts(const Options &options)
        : game(options.files, options.clock, options.gamePort, options.seed), web(game, turn, options.webPort) {}

    std::mutex turn;  // who holds it may look at the game
    localserver::Game game;
    localserver::WebService web;

    std::thread thread;
    std::atomic<bool> ending{false}, consoleEnded{false};
};

LocalServer::LocalServer(const Options &options) {
    data::expectTables(localserver::contentTables());
    parts_ = std::make_unique<Parts>(options);
}

LocalServer::~LocalServer() {
    end();
}

bool LocalServer::end() {
    parts_->ending = true;
    if (parts_->thread.joinable()) parts_->thread.join();
    std::lock_guard lock(parts_->turn);
    return parts_->game.end();
}

bool LocalServer::consoleEnded() const {
    return parts_->consoleEnded;
}

std::string LocalServer::services() const {
    return "http://127.0.0.1:" + std::to_string(parts_->web.port()) + "/";
}

int LocalServer::gamePort() const {
    return parts_->game.port();
}

void LocalServer::poll() {
    std::lock_guard lock(parts_->turn);
    parts_->game.poll();
}

void LocalServer::start(bool console) {
    parts_->thread = std::thread([this, console] {
        std::string typed;
        bool open = console;
        while (!parts_->ending) {
            poll();
            for (const std::string &line : typedLines(typed, open)) std::printf("%s\n", command(line).c_str());
            parts_->consoleEnded = !open;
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
