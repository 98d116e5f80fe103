// A text that is too long for one script message comes in numbered parts, in order. Part 1 starts it anew.
//
//     if (std::optional<std::string> whole = payload.add({index, total}, text)) ...
#pragma once

#include <optional>
#include <string>
#include <string_view>

class ChunkedPayload {
public:
    struct Part {
        int index, total;  // index counts from 1

        // Both in one number: 3002 is the second part of three.
        static Part packed(int number) { return {number % 1000, number / 1000}; }
    };

    // The whole text with its last part. One that lacks a part, or grows beyond what any feature sends, is dropped.
    std::optional<std::string> add(Part part, std::string_view text);

private:
    std::string text_;
    int parts_ = 0;  // of which it is made so far
};
