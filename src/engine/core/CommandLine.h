// The options of a program: pairs of a name and a value.
//
//     std::string wrong = engine::readOptions(words, {{"--data", engine::into(folder)}});
//     if (!wrong.empty()) std::fprintf(stderr, "%s\n", wrong.c_str());
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Option {
    std::string_view name;
    std::function<bool(const std::string &value)> take;  // false: this is no value for it
    bool takesSeveral = false;                           // "--tour a b"
};

// Takes any value.
template <class Place>
std::function<bool(const std::string &)> into(Place &place) {
    return [&place](const std::string &value) {
        place = value;
        return true;
    };
}

// "", or which word is wrong and why.
std::string readOptions(const std::vector<std::string> &words, const std::vector<Option> &options);

bool asksForHelp(const std::vector<std::string> &words);

// A program may be started with its standard streams closed. The first files and lines that it opens would take their
// place, and be written into by every message.
void openStandardStreams();

}  // namespace engine
