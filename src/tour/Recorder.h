// Cuts a tour into episodes and writes each into a file. One ends when a window closes, or when it is long. Episodes
// with the same kinds of steps share a file, also between tours.
#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>

#include "native/net/Transport.h"
#include "tour/Episode.h"

namespace engine {
class Engine;
}

class Recorder {
public:
    Recorder(engine::Engine &engine, std::filesystem::path folder);  // without a folder it does nothing
    ~Recorder();

    Dial overhear(Dial dial);  // for the client's connection

private:
    void hear(std::string_view packet);
    void addMessage(std::string message);
    void watchWindows();
    void add(Episode::Step step, const std::string &kind);
    void finish();

    std::filesystem::path folder_;
    Episode episode_;
    std::map<std::string, int> kinds_;  // how often each stands in the episode
    std::set<std::string> windows_;     // whose opening it holds
};
