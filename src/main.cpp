// The client's command line: a window to play in, or tours that play by themselves and take pictures.

#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <string>
#include <vector>

#include "app/BuildConfig.h"
#include "app/MyApp.h"
#include "app/gallery/Gallery.h"
#include "app/resmng/LocalStorage.h"
#include "app/scenes/LayerManager.h"
#include "engine/core/Engine.h"
#include "engine/tour/Tour.h"
#include "localserver/LocalServer.h"
#include "native/net/NetClient.h"
#include "native/view/MapView.h"

namespace {

struct CommandLine {
    engine::EngineOptions engine;
    std::vector<std::string> tours;
    std::filesystem::path pictures = "shots";
    bool ownServer = true;
};

constexpr const char *USAGE =
    "client [--size WxH] [--resources FOLDER] [--data FOLDER] [--server URL] [--edition NAME]\n"
    "       [--download SCRIPT] [--tour FILE... [--shots FOLDER]]\n"
    "Without --server the game's own server runs along, and takes commands from the terminal: try \"help\".\n";

std::filesystem::path userFolder() {
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    if (data && *data) return std::filesystem::path(data) / "varnholt";
    return std::filesystem::path(home && *home ? home : ".") / ".local/share/varnholt";
}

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
        line.pictures = value;
    } else if (option == "--tour") {
        line.tours.push_back(value);
    } else {
        return false;
    }
    return true;
}

bool parse(int count, char **words, CommandLine &line) {
    line.engine.title = BuildConfig::get().APP_NAME;
    line.engine.resources = {"res"};
    std::string option;
    for (int i = 1; i < count; ++i) {
        std::string word = words[i];
        bool named = word.rfind("--", 0) == 0;
        if (named) option = word;
        if (named && ++i == count) return false;
        if (!named && option != "--tour") return false;
        if (!take(line, option, words[i])) return false;
    }
    line.engine.headless = !line.tours.empty();
    line.engine.everyFrame = !line.engine.headless;
    // A tour begins like a first start, and leaves nothing behind.
    if (line.engine.writable.empty() && !line.engine.headless) line.engine.writable = userFolder();
    return true;
}

std::unique_ptr<LocalServer> startServer(engine::Engine &engine) {
    auto server = std::make_unique<LocalServer>(LocalServer::Options{engine.files(), engine.clock()});
    BuildConfig::get().setServices(server->services());
    return server;
}

// "enter [LEVEL] [JOB] [GENDER]": a new character is in the world, without the login. Jobs are 100 to 102.
std::string enterWorld(LocalServer &server, std::vector<std::string> words) {
    NetClient &line = NetClient::shareHandle();
    line.connect("127.0.0.1", server.gamePort());
    if (!engine::Tour::waitFor([&] { return line.connected(); })) return "no connection";
    server.poll();
    words.insert(words.begin(), "enter");
    if (std::string failure = server.command(words); !failure.empty()) return failure;
    bool entered = engine::Tour::waitFor([] { return LayerManager::getInstance().getUILayer() != nullptr; });
    return entered ? "" : "no map came";
}

// "store KEY VALUE": what the client finds on the device.
std::string keep(const std::vector<std::string> &words) {
    if (words.size() != 2) return "store needs a key and a value";
    resmng::localStorage().set(words[0], words[1]);
    return "";
}

int playTours(const CommandLine &line, engine::Engine &engine, LocalServer *server) {
    engine::Tour tour(line.pictures);
    ui::addGallery(tour);
    tour.addCommand("store", keep);
    if (server) {  // moves with the client's clock
        engine.onPoll([server] { server->poll(); });
        tour.addCommand("server", [server](const std::vector<std::string> &words) { return server->command(words); });
        tour.addCommand("enter",
                        [server](const std::vector<std::string> &words) { return enterWorld(*server, words); });
    }
    for (const std::string &file : line.tours) {
        if (tour.run(file)) continue;
        std::fprintf(stderr, "%s\n", tour.failure().c_str());
        return 1;
    }
    return 0;
}

int play(const CommandLine &line) {
    engine::Engine engine(line.engine);
    std::unique_ptr<LocalServer> server = line.ownServer ? startServer(engine) : nullptr;
    showWorld();
    MyApp app(engine);
    app.run();
    if (!line.tours.empty()) return playTours(line, engine, server.get());
    if (server) server->start(isatty(STDIN_FILENO));
    return engine.run();
}

}  // namespace

int main(int count, char **words) {
    CommandLine line;
    if (!parse(count, words, line)) {
        std::fputs(USAGE, stderr);
        return 2;
    }
    try {
        return play(line);
    } catch (const std::exception &error) {
        std::fprintf(stderr, "The client can't start: %s\n", error.what());
        return 1;
    }
}
