// The local server as a program of its own, so that several clients can meet on it:
//     tools/server.sh
//     ./run.sh --server http://127.0.0.1:7080

#include <signal.h>
#include <sys/stat.h>

#include <cstdio>
#include <cstdlib>

#include "app/game/data/TablesAtStart.h"
#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "engine/core/Folders.h"
#include "localserver/LocalServer.h"

namespace {

constexpr const char *USAGE =
    "server [--port WEB PORT] [--data FOLDER]\n"
    "It takes commands from the terminal: try \"help\". The end of the input ends it.\n";

struct CommandLine {
    int port = 7080;
    std::filesystem::path data = engine::userFolder("varnholt-server");
};

bool parse(const std::vector<std::string> &words, CommandLine &line) {
    constexpr int LAST_PORT = 65535;
    if (words.size() % 2 != 0) return false;
    for (size_t i = 0; i < words.size(); i += 2) {
        if (words[i] == "--port") {
            line.port = std::atoi(words[i + 1].c_str());
        } else if (words[i] == "--data") {
            line.data = words[i + 1];
        } else {
            return false;
        }
    }
    return line.port > 0 && line.port <= LAST_PORT;
}

// Those that ask a program to end wait until it asks for them. Threads that start later leave them alone, too.
sigset_t holdEndingSignals() {
    sigset_t endings;
    sigemptyset(&endings);
    for (int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, signal);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);
    return endings;
}

// False when what the players did last could not be stored.
bool serve(const CommandLine &line) {
    engine::FolderLock lock(line.data);
    engine::Files files(line.data);
    files.addSearchPath(engine::resourceFolder());
    data::readTablesFrom(engine::resourceFolder());
    engine::SystemClock clock;
    const sigset_t endings = holdEndingSignals();
    LocalServer server({.files = files, .clock = clock, .webPort = line.port});
    server.start(true);
    std::printf("listening: %s\n", server.services().c_str());
    std::fflush(stdout);
    const timespec patience{.tv_sec = 0, .tv_nsec = 100'000'000};
    while (!server.consoleEnded() && sigtimedwait(&endings, nullptr, &patience) < 0) continue;
    return server.end();
}

}  // namespace

int main(int count, char **words) {
    CommandLine line;
    if (!parse({words + 1, words + count}, line)) {
        std::fputs(USAGE, stderr);
        return 2;
    }
    try {
        umask(S_IRWXG | S_IRWXO);  // what it stores is for nobody else
        return serve(line) ? 0 : 1;
    } catch (const std::exception &error) {
        std::fprintf(stderr, "The server can't start: %s\n", error.what());
        return 1;
    }
}
