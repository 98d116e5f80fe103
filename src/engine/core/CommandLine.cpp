#include "engine/core/CommandLine.h"

#include <algorithm>

namespace engine {

std::string readOptions(const std::vector<std::string> &words, const std::vector<Option> &options) {
    for (auto word = words.begin(); word != words.end();) {
        const std::string name = *word++;
        auto option = std::ranges::find(options, name, &Option::name);
        if (option == options.end()) return "There is no option " + name;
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

}  // namespace engine
