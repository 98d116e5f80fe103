// The client's command line: a window to play in, or tours that play by themselves and take pictures.

#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <string>
#include <vector>

#include "app/BuildConfig.h"
#include "app/MyApp.h"
#include "app/game/data/TablesAtStart.h"
#include "app/resmng/LocalStorage.h"
#include "engine/core/CommandLine.h"
#include "engine/core/Engine.h"
#include "engine/core/Folders.h"
#include "engine/graphics/FirstWindow.h"
#include "localserver/LocalServer.h"
#include "native/view/MapView.h"
#include "tour/GameTour.h"

namespace {

// What the options set; the values here hold when an option isn't given. `sized` stays false
// without --size, and play() then asks for the window's size itself.
struct CommandLine {
    engine::EngineOptions engine;
    std::vector<std::string> tours;
    std::filesystem::path pictures = "shots", episodes;
    std::string shapes, log;
    bool ownServer = true, sized = false;
};

constexpr const char *USAGE =
    "client [--size WxH] [--resources FOLDER] [--data FOLDER] [--server URL] [--edition NAME]\n"
    "       [--download SCRIPT] [--tour FILE... [--shots FOLDER|none] [--shapes all] [--log all] [--record FOLDER]]\n"
    "Without --server the game's own server runs along, and takes commands from the terminal: try \"help\".\n";

bool useEdition(const std::string &name) {
    const Edition *edition = findEdition(name);
    if (edition) BuildConfig::get().edition = *edition;
    return edition;
}

bool useDownload(const std::string &file) {
    std::ifstream script(file);
    BuildConfig::get().downloadScript.assign(std::istreambuf_iterator<char>(script), {});
    // The iterators read from the buffer and leave the stream's state alone, so reaching the end
    // doesn't make this false, but a file that can't be opened does. An empty file will do.
    return script.good();
}

bool readSize(const std::string &text, CommandLine &line) {
    engine::EngineOptions &window = line.engine;
    // Five characters for each number can't overflow an int. "800x600" fills both; "800" fills
    // only one and is refused, like a size of 0.
    line.sized = std::sscanf(text.c_str(), "%5dx%5d", &window.width, &window.height) == 2;
    return line.sized && window.width > 0 && window.height > 0;
}

// "", or what is wrong with them.
std::string read(const std::vector<std::string> &words, CommandLine &line) {
    using Value = const std::string &;
    auto useServer = [&line](Value address) {
        // Takes effect at once, in the global BuildConfig. Without a server of its own, play()
        // doesn't lock the folder either.
        BuildConfig::get().setServices(address);
        line.ownServer = false;
        return true;
    };
    auto useResources = [&line](Value folder) {
        line.engine.resources = {folder};
        return true;
    };
    auto addTour = [&line](Value file) {
        line.tours.push_back(file);
        return true;
    };
    return engine::readOptions(words, {{"--size", [&line](Value size) { return readSize(size, line); }},
                                       {"--resources", useResources},
                                       {"--data", engine::into(line.engine.writable)},
                                       {"--server", useServer},
                                       {"--edition", useEdition},
                                       {"--download", useDownload},
                                       {"--tour", addTour, true},
                                       {"--shots", engine::into(line.pictures)},
                                       {"--shapes", engine::into(line.shapes)},
                                       {"--log", engine::into(line.log)},
                                       {"--record", engine::into(line.episodes)}});
}

int refuse(const std::string &wrong) {
    std::fprintf(stderr, "%s\n%s", wrong.c_str(), USAGE);
    return 2;
}

// A tour begins like a first start, and leaves nothing behind.
int playTour(CommandLine line, const std::string &file) {
    // The tour's own options come on top of those of the command line, in a copy of `line`. What
    // they set in BuildConfig holds for the whole process.
    if (std::string wrong = read(GameTour::optionsOf(file), line); !wrong.empty()) return refuse(wrong);
    if (line.pictures == "none") line.pictures.clear();
    std::string failure =
        GameTour({line.engine, line.pictures, line.ownServer, line.log == "all", line.episodes, line.shapes == "all"})
            .play(file);
    if (!failure.empty()) std::fprintf(stderr, "%s\n", failure.c_str());
    return failure.empty() ? 0 : 1;
}

// Each in a process of its own.
int playTours(const CommandLine &line) {
    if (line.tours.size() == 1) return playTour(line, line.tours.front());
    int failed = 0;
    for (const std::string &file : line.tours) {
        // What a tour changes in BuildConfig ends with its process and doesn't reach the next
        // tour.
        pid_t child = fork();
        // The child must leave the loop here, or it would play the remaining tours too.
        if (child == 0) return playTour(line, file);
        // Stays 1 if fork() fails, so that the tour counts as failed. Otherwise waitpid() fills in
        // a status that is non-zero after a crash as well.
        int status = 1;
        if (child > 0) waitpid(child, &status, 0);
        if (status != 0) std::fprintf(stderr, "%s fails\n", file.c_str());
        failed += status != 0;
    }
    return failed > 0;
}

// SDL ends the game in good order when it is asked to, but does not count a closed terminal as that.
void endWithTheTerminal() {
    auto ask = [](int) { raise(SIGTERM); };
    // signal() returns the former handler. Under nohup that is SIG_IGN, which is then put back.
    if (signal(SIGHUP, ask) == SIG_IGN) signal(SIGHUP, SIG_IGN);  // who started it wants it to go on
}

int play(CommandLine line) {
    // Takes the rights of the group and of others from each new file: 0666 becomes 0600. It holds
    // only for files made from here on, so it comes first.
    umask(S_IRWXG | S_IRWXO);  // what it stores is for nobody else
    if (line.engine.writable.empty()) line.engine.writable = engine::userFolder("varnholt");
    // Declared before the engine and the server, so that it is released after both are gone.
    std::optional<engine::FolderLock> lock;  // of the characters
    if (line.ownServer) lock.emplace(line.engine.writable);
    // Set before the engine is made, for SDL to find; the 0 keeps a value that is already there.
    setenv("SDL_VIDEO_X11_WMCLASS", "varnholt", 0);
    setenv("SDL_VIDEO_WAYLAND_WMCLASS", "varnholt", 0);
    if (!line.sized) std::tie(line.engine.width, line.engine.height) = engine::firstWindow();
    engine::Engine engine(line.engine);
    endWithTheTerminal();
    // Declared after the engine, whose files and clock it is given, so that it is destroyed before
    // it.
    std::unique_ptr<LocalServer> server;
    if (line.ownServer) {
        server = std::make_unique<LocalServer>(LocalServer::Options{engine.files(), engine.clock()});
        BuildConfig::get().setServices(server->services());
    }
    MyApp app(engine);
    // An account stored earlier is kept; only an empty one is filled in.
    if (server && resmng::localStorage().text("account").empty())
        resmng::localStorage().set("account", server->lastAccount());
    app.run();
    // Tells the server whether standard input is a terminal, where somebody can type commands.
    if (server) server->start(isatty(STDIN_FILENO));
    int code = engine.run();
    // A server that doesn't end well turns even a good code into 1.
    return server && !server->end() ? 1 : code;
}

}  // namespace

int main(int count, char **words) {
    engine::openStandardStreams();
    CommandLine line{.engine = {.title = BuildConfig::get().APP_NAME}};
    const std::vector<std::string> options(words + 1, words + count);
    // Exits with 0, or with 1 if the text couldn't be written.
    if (engine::asksForHelp(options)) return std::fputs(USAGE, stdout) < 0;
    if (std::string wrong = read(options, line); !wrong.empty()) return refuse(wrong);
    showWorld();
    try {
        if (line.engine.resources.empty()) line.engine.resources = {engine::resourceFolder()};
        // Read before playTours() forks, so that each child already has the tables. The line above
        // makes sure that there is a first folder.
        data::readTablesFrom(line.engine.resources.front());
        return line.tours.empty() ? play(line) : playTours(line);
    } catch (const std::exception &error) {
        std::fprintf(stderr, "The client can't start: %s\n", error.what());
        return 1;
    }
}
