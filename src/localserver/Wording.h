// Most of what features say to each other is fields in a text. These write and read them.
#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace localserver {

using Text = const std::string &;

// Fields with a separator between them: joined(",", 3, "甲") is "3,甲".
template <class... Field>
std::string joined(std::string_view separator, const Field &...fields) {
    std::string text;
    auto append = [&](const auto &field) {
        if constexpr (std::is_arithmetic_v<std::decay_t<decltype(field)>>) {
            text += std::to_string(field);
        } else {
            text += field;
        }
        text += separator;
    };
    (append(fields), ...);
    text.resize(text.size() - separator.size());
    return text;
}
void appendTo(std::string &list, std::string_view separator, std::string_view entry);
std::string listed(const std::vector<int> &figures);  // "1,0,2"
std::string listed(const std::vector<std::string> &fields);

// The whole numbers between the characters that are no digits.
std::vector<int> numbersIn(std::string_view text);
int firstNumberIn(std::string_view text);  // 0 without one

}  // namespace localserver
