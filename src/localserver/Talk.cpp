/*
 * Builds the nested lists of talk and task pages by joining strings. Texts go through inQuotes
 * first, so that a quote or line break inside them cannot upset the nesting.
 */
#include "localserver/Talk.h"

#include "localserver/Wording.h"

namespace localserver {

namespace {

// An empty argument is left out, so the tuple has two entries or three.
std::string action(const TalkButton &button) {
    std::string tuple = "{" + inQuotes(button.kind) + "," + inQuotes(button.word);
    if (!button.argument.empty()) tuple += "," + inQuotes(button.argument);
    return tuple + "}";
}

}  // namespace

// Quotes and backslashes get a backslash before them, and a line break becomes a backslash and an
// n, which keeps the text on one line.
std::string inQuotes(std::string_view text) {
    std::string result = "\"";
    for (char c : text) {
        if (c == '"' || c == '\\') result += '\\';
        c == '\n' ? result += "\\n" : result += c;
    }
    return result + "\"";
}

std::string listOf(const std::vector<std::string> &texts) {
    std::string list;
    for (const std::string &text : texts) appendTo(list, ",", inQuotes(text));
    return "{" + list + "}";
}

std::string talkPage(const std::vector<std::string> &lines, const std::vector<TalkButton> &buttons) {
    std::string list;
    for (const TalkButton &button : buttons)
        appendTo(list, ",", "{txt=" + inQuotes(button.text) + ",param=" + action(button) + "}");
    return "v1.0fserver{" + listOf(lines) + ",{msg={},btn={" + list + "}}}";
}

std::string taskPage(const std::vector<std::string> &lines, int kind, std::string_view word, const Rewards &awards) {
    std::string list;
    for (const Reward &award : awards) appendTo(list, ",", "{" + joined(",", inQuotes(award.name), award.count) + "}");
    return "v1.0maintask{" + listOf(lines) + ",{" + std::to_string(kind) + ",{\"talk\"," + inQuotes(word) + "}},{" +
           list + "}}";
}

}  // namespace localserver
