/*
 * Joins fields into text and finds the whole numbers in one; the int list is written through the
 * string list.
 */
#include "localserver/Wording.h"

#include <algorithm>
#include <charconv>

namespace localserver {

void appendTo(std::string &list, std::string_view separator, std::string_view entry) {
    // An empty first entry leaves no trace: "" and then "a" give "a", where listed gives ",a".
    if (!list.empty()) list += separator;
    list += entry;
}

std::string listed(const std::vector<std::string> &fields) {
    std::string text;
    for (size_t i = 0; i < fields.size(); ++i) text += (i > 0 ? "," : "") + fields[i];
    return text;
}

std::string listed(const std::vector<int> &figures) {
    std::vector<std::string> fields;
    for (int figure : figures) fields.push_back(std::to_string(figure));
    return listed(fields);
}

std::vector<int> numbersIn(std::string_view text) {
    std::vector<int> numbers;
    const char *end = text.data() + text.size();
    for (const char *at = text.data(); at < end;) {
        int number = 0;
        // from_chars would take a minus as a sign, so it is stepped over: "5-10" holds 5 and 10.
        // Digits too many for an int count as one 0.
        const char *behind = *at == '-' ? at : std::from_chars(at, end, number).ptr;
        if (behind != at) numbers.push_back(number);
        at = std::max(behind, at + 1);
    }
    return numbers;
}

int firstNumberIn(std::string_view text) {
    std::vector<int> numbers = numbersIn(text);
    return numbers.empty() ? 0 : numbers.front();
}

}  // namespace localserver
