/*
 * Reads and writes UTF-8 one character at a time. Counting and finding offsets both step through
 * next(), so they agree on what one character is, even in bad text.
 */
#include "engine/core/Utf8.h"

#include <cstdint>

namespace engine::utf8 {

namespace {

constexpr char32_t REPLACEMENT = 0xFFFD;

// Bytes that a first byte announces, itself included; 0 for one that can't be first.
size_t announced(uint8_t first) {
    // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only start overlong forms, and
    // from 0xF5 on the value would pass 0x10FFFF.
    if (first < 0x80) return 1;
    if (first >= 0xC2 && first < 0xE0) return 2;
    if (first >= 0xE0 && first < 0xF0) return 3;
    if (first >= 0xF0 && first < 0xF5) return 4;
    return 0;
}

}  // namespace

char32_t next(std::string_view &rest) {
    if (rest.empty()) return 0;
    uint8_t first = uint8_t(rest[0]);
    size_t bytes = announced(first);
    // Keeps the payload bits of the first byte. E2 82 AC gives 2, then 0x82, then 0x20AC.
    char32_t character = bytes < 2 ? first : first & (0x7F >> bytes);
    bool good = bytes > 0 && bytes <= rest.size();
    for (size_t i = 1; good && i < bytes; ++i) {
        good = (uint8_t(rest[i]) & 0xC0) == 0x80;
        character = character << 6 | (uint8_t(rest[i]) & 0x3F);
    }
    // The smallest value for each byte count, which rejects overlong forms such as E0 80 80.
    constexpr char32_t SMALLEST[] = {0, 0, 0x80, 0x800, 0x10000};
    good =
        good && character >= SMALLEST[bytes] && character <= 0x10FFFF && !(character >= 0xD800 && character < 0xE000);
    // Bad input costs one byte only, so a good character right after it is still found.
    rest.remove_prefix(good ? bytes : 1);
    return good ? character : REPLACEMENT;
}

size_t length(std::string_view text) {
    size_t characters = 0;
    while (!text.empty()) next(text), ++characters;
    return characters;
}

size_t offset(std::string_view text, size_t character) {
    std::string_view rest = text;
    while (character-- > 0 && !rest.empty()) next(rest);
    return text.size() - rest.size();
}

void append(std::string &text, char32_t character) {
    if (character < 0x80) {
        text += char(character);
        return;
    }
    int tail = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The shift leaves the length mark in the low byte: C0, E0 or F0 for 1, 2 or 3 tail bytes.
    text += char(uint8_t(0xFF00 >> (tail + 1)) | uint8_t(character >> (6 * tail)));
    while (tail-- > 0) text += char(0x80 | (character >> (6 * tail) & 0x3F));
}

bool isControl(char32_t character) {
    return character < 0x20 || (character >= 0x7F && character <= 0x9F) || character == 0x2028 || character == 0x2029;
}

}  // namespace engine::utf8
