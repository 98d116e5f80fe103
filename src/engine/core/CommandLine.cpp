/*
 * Matches words to options and hands each value to its option at once. It stops at the first wrong
 * word, so options before it have already taken effect.
 */
#include "engine/core/CommandLine.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>

namespace engine {

std::string readOptions(const std::vector<std::string> &words, const std::vector<Option> &options) {
    for (auto word = words.begin(); word != words.end();) {
        const std::string name = *word++;
        auto option = std::ranges::find(options, name, &Option::name);
        if (option == options.end()) return "There is no option " + name;
        // Only two dashes mark a name, so "-5" can be a value.
        auto isValue = [&] { return word != words.end() && !word->starts_with("--"); };
        if (!isValue()) return name + " needs a value";
        do {
            if (word->empty() || !option->take(*word)) return name + " can't be \"" + *word + "\"";
            ++word;
        } while (option->takesSeveral && isValue());
    }
    return {};
}

bool asksForHelp(const std::vector<std::string> &words) {
    return std::ranges::count(words, "--help") > 0;
}

void openStandardStreams() {
    int handle = open("/dev/null", O_RDWR);  // each takes the first place that is free
    while (handle >= 0 && handle < STDERR_FILENO) handle = open("/dev/null", O_RDWR);
    // The first handle past the three streams shows that all are taken and isn't needed. Those
    // below stay open on purpose.
    if (handle > STDERR_FILENO) close(handle);
}

}  // namespace engine
