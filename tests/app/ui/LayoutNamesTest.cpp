// Every name that a window looks up stands in a layout that its source knows, or the sources beside it: those that it
// includes and those that include it, which hand each other their views.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/Stage.h"
#include "engine/ui/Layout.h"

namespace {

using Names = std::set<std::string>;

void addNames(const engine::Node &node, Names &names) {
    names.insert(node.name());
    for (const auto &child : node.children()) addNames(*child, names);
}

// What `pattern` catches in the code, comments left out.
Names caught(const std::string &code, const char *pattern) {
    Names found;
    std::regex expression(pattern);
    for (std::sregex_iterator match(code.begin(), code.end(), expression), end; match != end; ++match)
        found.insert((*match)[1]);
    return found;
}

struct Source {
    Names lookedUp, includes, known;  // known: the names in its own layouts
};

// A header and its source count as one.
std::map<std::string, std::string> readSources() {
    std::map<std::string, std::string> sources;
    for (const auto &file : std::filesystem::recursive_directory_iterator("src/app/game")) {
        if (!file.is_regular_file()) continue;
        std::string name = (file.path().parent_path() / file.path().stem()).string().substr(4), line;
        for (std::ifstream in(file.path()); std::getline(in, line);)
            sources[name] += line.substr(0, line.find("//")) + "\n";
    }
    return sources;
}

}  // namespace

TEST(Layouts, HaveTheNamesThatTheirWindowsLookUp) {
    Stage stage;
    std::map<std::string, Source> sources;
    for (const auto &[name, code] : readSources()) {
        Source &source = sources[name];
        source.includes = caught(code, R"re(#include "([^"]+)\.h")re");
        source.lookedUp = caught(code, R"re(\b(?:get(?:<[\w:]+>)?|part|find<[\w:]+>)\(\s*"([^"]+)"\))re");
        source.lookedUp.merge(caught(code, R"re(\b(?:onTap|set\w+)\(\s*"([\w-]+)",)re"));
        for (const std::string &file : caught(code, R"re("(interface/\w+)")re"))
            if (std::filesystem::exists("res/" + file + ".json")) addNames(*engine::Layout::load(file), source.known);
        if (!source.known.empty()) source.known.merge(caught(code, R"re(setName\("([^"]+)"\))re"));
    }
    std::map<std::string, Names> handedOver;
    for (const auto &[name, source] : sources) {
        for (const std::string &other : source.includes) {
            auto beside = sources.find(other);
            if (beside == sources.end()) continue;
            handedOver[name].insert(beside->second.known.begin(), beside->second.known.end());
            handedOver[other].insert(source.known.begin(), source.known.end());
        }
    }
    for (const auto &[name, source] : sources) {
        if (source.known.empty()) continue;
        for (const std::string &child : source.lookedUp)
            EXPECT_TRUE(source.known.contains(child) || handedOver[name].contains(child)) << name << ": " << child;
    }
}
