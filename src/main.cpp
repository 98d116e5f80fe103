// The client's command line: a window to play in, or tours that play by themselves and take pictures.

#include <cstdio>
#include <cstdlib>
#include <string>
#include <vector>

#include "app/BuildConfig.h"
#include "app/MyApp.h"
#include "engine/core/Engine.h"
#include "engine/tour/Tour.h"

namespace {

struct CommandLine {
    engine::EngineOptions engine;
    std::vector<std::string> tours;
    std::filesystem::path pictures = "shots";
};

constexpr const char *USAGE =
    "client [--size WxH] [--resources FOLDER] [--data FOLDER] [--server URL] [--edition NAME]\n"
    "       [--tour FILE... [--shots FOLDER]]\n";

std::filesystem::path userFolder() {
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    if (data && *data) return std::filesystem::path(data) / "varnholt";
    return std::filesystem::path(home && *home ? home : ".") / ".local/share/varnholt";
}

bool parse(int count, char **words, CommandLine &line) {
    BuildConfig &build = BuildConfig::get();
    line.engine.title = build.APP_NAME;
    line.engine.resources = {"res"};
    for (int i = 1; i < count; ++i) {
        std::string option = words[i];
        if (i + 1 >= count) return false;
        std::string value = words[++i];
        if (option == "--size") {
            if (std::sscanf(value.c_str(), "%dx%d", &line.engine.width, &line.engine.height) != 2) return false;
        } else if (option == "--resources") {
            line.engine.resources = {value};
        } else if (option == "--data") {
            line.engine.writable = value;
        } else if (option == "--server") {
            build.setServices(value);
        } else if (option == "--edition") {
            const Edition *edition = findEdition(value);
            if (!edition) return false;
            build.edition = *edition;
        } else if (option == "--shots") {
            line.pictures = value;
        } else if (option == "--tour") {
            line.tours.push_back(value);
            while (i + 1 < count && std::string(words[i + 1]).rfind("--", 0) != 0) line.tours.push_back(words[++i]);
        } else {
            return false;
        }
    }
    line.engine.headless = !line.tours.empty();
    // A tour begins like a first start, and leaves nothing behind.
    if (line.engine.writable.empty() && !line.engine.headless) line.engine.writable = userFolder();
    return true;
}

int playTours(const CommandLine &line) {
    engine::Tour tour(line.pictures);
    for (const std::string &file : line.tours) {
        if (tour.run(file)) continue;
        std::fprintf(stderr, "%s\n", tour.failure().c_str());
        return 1;
    }
    return 0;
}

}  // namespace

int main(int count, char **words) {
    CommandLine line;
    if (!parse(count, words, line)) {
        std::fputs(USAGE, stderr);
        return 2;
    }
    engine::Engine engine(line.engine);
    MyApp app(engine);
    app.run();
    return line.tours.empty() ? engine.run() : playTours(line);
}
