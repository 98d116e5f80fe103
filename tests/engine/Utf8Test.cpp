/*
 * Checks that counting, cutting, reading and appending agree on characters of one to four bytes,
 * and that broken input is counted byte by byte.
 */
#include "engine/core/Utf8.h"

#include <gtest/gtest.h>

namespace utf8 = engine::utf8;

TEST(Utf8, CountsAndCutsCharactersAndSurvivesBrokenBytes) {
    std::string text = "a\u00e9剑😀";
    EXPECT_EQ(utf8::length(text), 4u);
    // The fourth character takes four bytes; an index past the end gives the text's size.
    EXPECT_EQ(utf8::offset(text, 3), text.size() - 4);
    EXPECT_EQ(utf8::offset(text, 9), text.size());

    std::string copy;
    for (std::string_view rest = text; char32_t character = utf8::next(rest);) utf8::append(copy, character);
    EXPECT_EQ(copy, text);

    EXPECT_EQ(utf8::length("\xE5\x89"), 2u);              // a cut character
    EXPECT_EQ(utf8::length("\xC0\x80\xED\xA0\x80"), 5u);  // overlong, half a surrogate pair
}
