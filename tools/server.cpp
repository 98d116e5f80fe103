// The local server as a program of its own, so that several clients can meet on it:
//     tools/server.sh
//     ./run.sh --server http://127.0.0.1:7080

#include <signal.h>
#include <sys/stat.h>

#include <charconv>
#include <cstdio>

#include "app/game/data/TablesAtStart.h"
#include "engine/core/Clock.h"
#include "engine/core/CommandLine.h"
#include "engine/core/Files.h"
#include "engine/core/Folders.h"
#include "localserver/LocalServer.h"

namespace {

constexpr const char *USAGE =
    "server [--port WEB PORT] [--data FOLDER]\n"
    "It takes commands from the terminal: try \"help\". Ctrl+C ends it.\n";

struct CommandLine {
    int port = 7080;
    std::filesystem::path data = engine::userFolder("varnholt-server");
};

bool readPort(const std::string &text, int &port) {
    constexpr int LAST_PORT = 65535;
    const char *end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, port);
    return error == std::errc() && rest == end && port > 0 && port <= LAST_PORT;
}

// "", or what is wrong with them.
std::string read(const std::vector<std::string> &words, CommandLine &line) {
    return engine::readOptions(words,
                               {{"--port", [&line](const std::string &port) { return readPort(port, line.port); }},
                                {"--data", engine::into(line.data)}});
}

// Those that ask a program to end wait until it asks for them. Threads that start later leave them alone, too.
sigset_t holdEndingSignals() {
    sigset_t endings;
    sigemptyset(&endings);
    for (int signal : {SIGINT, SIGTERM}) sigaddset(&endings, signal);
    struct sigaction closing;  // of the terminal; ignored when the server is to outlive it
    sigaction(SIGHUP, nullptr, &closing);
    if (closing.sa_handler != SIG_IGN) sigaddset(&endings, SIGHUP);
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
    while (sigwaitinfo(&endings, nullptr) < 0) continue;
    return server.end();
}

}  // namespace

int main(int count, char **words) {
    engine::openStandardStreams();
    CommandLine line;
    const std::vector<std::string> options(words + 1, words + count);
    if (engine::asksForHelp(options)) return std::fputs(USAGE, stdout) < 0;
    if (std::string wrong = read(options, line); !wrong.empty()) {
        std::fprintf(stderr, "%s\n%s", wrong.c_str(), USAGE);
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
