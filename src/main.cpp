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
#include "engine/core/Engine.h"
#include "engine/core/Folders.h"
#include "localserver/LocalServer.h"
#include "native/view/MapView.h"
#include "tour/GameTour.h"

namespace {

struct CommandLine {
    engine::EngineOptions engine;
    std::vector<std::string> tours;
    std::filesystem::path pictures = "shots", episodes;
    bool ownServer = true, tellsLog = false, allShapes = false;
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
    return script.good();
}

bool readSize(const std::string &text, engine::EngineOptions &window) {
    bool read = std::sscanf(text.c_str(), "%5dx%5d", &window.width, &window.height) == 2;
    return read && window.width > 0 && window.height > 0;
}

bool take(CommandLine &line, const std::string &option, const std::string &value) {
    if (option == "--size") return readSize(value, line.engine);
    if (option == "--edition") return useEdition(value);
    if (option == "--download") return useDownload(value);
    if (option == "--resources") {
        line.engine.resources = {value};
    } else if (option == "--data") {
        line.engine.writable = value;
    } else if (option == "--server") {
        BuildConfig::get().setServices(value);
        line.ownServer = false;
    } else if (option == "--shots") {
        line.pictures = value == "none" ? "" : value;
    } else if (option == "--shapes") {
        line.allShapes = value == "all";
    } else if (option == "--record") {
        line.episodes = value;
    } else if (option == "--log") {
        line.tellsLog = value == "all";
    } else if (option == "--tour") {
        line.tours.push_back(value);
    } else {
        return false;
    }
    return true;
}

bool parse(const std::vector<std::string> &words, CommandLine &line) {
    std::string option;
    for (size_t i = 0; i < words.size(); ++i) {
        bool named = words[i].starts_with("--");
        if (named) option = words[i];
        if (named && ++i == words.size()) return false;
        if (!named && option != "--tour") return false;
        if (!take(line, option, words[i])) return false;
    }
    return true;
}

int refuse() {
    std::fputs(USAGE, stderr);
    return 2;
}

// A tour begins like a first start, and leaves nothing behind.
int playTour(CommandLine line, const std::string &file) {
    if (!parse(GameTour::optionsOf(file), line)) return refuse();
    std::string failure =
        GameTour({line.engine, line.pictures, line.ownServer, line.tellsLog, line.episodes, line.allShapes}).play(file);
    if (!failure.empty()) std::fprintf(stderr, "%s\n", failure.c_str());
    return failure.empty() ? 0 : 1;
}

// Each in a process of its own.
int playTours(const CommandLine &line) {
    if (line.tours.size() == 1) return playTour(line, line.tours.front());
    int failed = 0;
    for (const std::string &file : line.tours) {
        pid_t child = fork();
        if (child == 0) return playTour(line, file);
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
    if (signal(SIGHUP, ask) == SIG_IGN) signal(SIGHUP, SIG_IGN);  // who started it wants it to go on
}

int play(CommandLine line) {
    umask(S_IRWXG | S_IRWXO);  // what it stores is for nobody else
    if (line.engine.writable.empty()) line.engine.writable = engine::userFolder("varnholt");
    std::optional<engine::FolderLock> lock;  // of the characters
    if (line.ownServer) lock.emplace(line.engine.writable);
    setenv("SDL_VIDEO_X11_WMCLASS", "varnholt", 0);
    setenv("SDL_VIDEO_WAYLAND_WMCLASS", "varnholt", 0);
    engine::Engine engine(line.engine);
    endWithTheTerminal();
    std::unique_ptr<LocalServer> server;
    if (line.ownServer) {
        server = std::make_unique<LocalServer>(LocalServer::Options{engine.files(), engine.clock()});
        BuildConfig::get().setServices(server->services());
    }
    MyApp app(engine);
    app.run();
    if (server) server->start(isatty(STDIN_FILENO));
    int code = engine.run();
    return server && !server->end() ? 1 : code;
}

}  // namespace

int main(int count, char **words) {
    CommandLine line{.engine = {.title = BuildConfig::get().APP_NAME}};
    if (!parse({words + 1, words + count}, line)) return refuse();
    showWorld();
    try {
        if (line.engine.resources.empty()) line.engine.resources = {engine::resourceFolder()};
        data::readTablesFrom(line.engine.resources.front());
        return line.tours.empty() ? play(line) : playTours(line);
    } catch (const std::exception &error) {
        std::fprintf(stderr, "The client can't start: %s\n", error.what());
        return 1;
    }
}
