/*
 * Pins down how texts are split, read as numbers and measured, above all at their edges.
 */
#include "app/resmng/Texts.h"

#include <gtest/gtest.h>

using namespace resmng;
using Pieces = std::vector<std::string>;

TEST(Texts, SplitKeepsEmptyPieces) {
    EXPECT_EQ(split("a##b", "#"), (Pieces{"a", "", "b"}));
    EXPECT_EQ(split("a$", "$"), (Pieces{"a", ""}));
    EXPECT_EQ(split("abc", "$"), (Pieces{"abc"}));
    EXPECT_EQ(split("", ","), (Pieces{""}));
}

// A negative index counts from the end; a missing or unreadable field gives the fallback.
TEST(Texts, FieldsAreNeverOutOfRange) {
    Fields fields("Li_Bai_12_x_3.9_99999999999", "_");
    EXPECT_EQ(fields.num(2), 12);
    EXPECT_EQ(fields.num(3, -1), -1);
    EXPECT_EQ(fields.num(4), 3);
    EXPECT_EQ(fields.num(-1, 7), 7);  // too large for an int
    EXPECT_EQ(fields.big(-1), 99999999999);
    EXPECT_EQ(fields.text(50), "");
    EXPECT_EQ(fields.text(-50), "");
}

TEST(Texts, CharactersStayWhole) {
    EXPECT_EQ(width("ab中"), 4);
    EXPECT_EQ(subByWidth("ab中文", 5), "ab中");
    // The limit itself is excluded: 1 + 1 + 2 makes 4, which is not below 4, so the last character
    // goes.
    EXPECT_EQ(subByWidth("ab中文", 4), "ab");
    EXPECT_EQ(subByWidth("é😀x", 5), "é😀");
    EXPECT_EQ(stringToArray("é😀中x"), (Pieces{"é", "😀", "中", "x"}));
    EXPECT_EQ(stringToArray("\xE4\xB8"), (Pieces{"\xE4\xB8"}));
}

TEST(Texts, DigitsOfPackedStates) {
    // Digits count from the right, beginning at 1.
    EXPECT_EQ(getBitValue(2010, 1), 0);
    EXPECT_EQ(getBitValue(2010, 4), 2);
    EXPECT_EQ(getBitValue(21, 5), 0);
}
