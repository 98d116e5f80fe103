/*
 * Decides whether a character's name is allowed and still free, and compares the beginning of an
 * account's name with a word. A name is read letter by letter from its UTF-8 text, and the first
 * letter outside the permitted ranges rejects it.
 */
#include "localserver/Names.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "engine/core/Utf8.h"
#include "localserver/Characters.h"
#include "localserver/Content.h"

namespace localserver {

namespace {

// Letters that show and look like no others: nobody can take another's name for the eye.
bool isPlainLetter(char32_t letter) {
    constexpr std::pair<char32_t, char32_t> LETTERS[]{
        {'0', '9'},       {'A', 'Z'},       {'a', 'z'},          // ASCII
        {0x3041, 0x3096}, {0x30A1, 0x30FA}, {0xAC00, 0xD7A3},    // kana, Hangul
        {0x3400, 0x4DBF}, {0x4E00, 0x9FFF}, {0x20000, 0x323AF},  // Chinese
    };
    return std::ranges::any_of(LETTERS, [=](auto range) { return range.first <= letter && letter <= range.second; });
}

}  // namespace

bool isGoodName(std::string_view name) {
    int width = 0;
    while (!name.empty()) {
        char32_t letter = engine::utf8::next(name);
        if (!isPlainLetter(letter)) return false;
        // ASCII takes one column, the rest two: twelve Latin letters fit, or six Chinese ones, or
        // four Latin and four Chinese.
        width += letter < 0x80 ? 1 : 2;
    }
    return width > 0 && width <= 12;
}

bool isTaken(Characters &characters, std::string_view name) {
    for (const StrollerRow &stroller : strollers)
        if (stroller.name == name) return true;
    return characters.find(name) != nullptr;
}

bool begins(std::string_view account, std::string_view word) {
    // substr() cuts at the account's end, so an account shorter than the word differs in length
    // and doesn't match.
    return std::ranges::equal(account.substr(0, word.size()), word, {},
                              [](unsigned char c) { return std::tolower(c); });
}

}  // namespace localserver
