/*
 * Checks the reader of table literals, which takes data but runs no code, together with its writer
 * and the style prefix built on it. Malformed text must give an empty result.
 */
#include "app/resmng/Literal.h"

#include <gtest/gtest.h>

using namespace resmng;

TEST(Literal, ReadsEachNotation) {
    // Only entries without a key are numbered, and nil takes a number too: the long string is
    // therefore 4, the colour 5 and the unknown word 6, which reads as nil.
    LiteralValue all = unserialize(
        "-- a task\n{ 1, nil, 3.5; name = 'a\\65\\n', [\"key\"] = true, [10] = -0x1F, [=[\nlong [1]]=], c3(255, 0, .5),"
        " other.word, --[[ skipped ]] {} , }");
    EXPECT_EQ(all[1].integer(), 1);
    EXPECT_TRUE(all[2].isNil());
    EXPECT_EQ(all[3].number(), 3.5);
    EXPECT_EQ(all["name"].text(), "aA\n");
    EXPECT_TRUE(all["key"].boolean());
    EXPECT_EQ(all[10].integer(), -31);
    EXPECT_EQ(all[4].text(), "long [1]");
    EXPECT_EQ(all[5].color(), (engine::Color{255, 0, 0}));
    EXPECT_TRUE(all[6].isNil());
    EXPECT_TRUE(all[7].isTable());
    // An entry without a key wins over an explicit [1], whichever of them comes first.
    EXPECT_EQ(unserialize("{[1]='keyed', 'position'}")[1].text(), "position");
    EXPECT_EQ(unserialize("{'position', [1]='keyed'}")[1].text(), "position");
    EXPECT_TRUE(readLiteral(" --nothing")->isNil());
}

TEST(Literal, RefusesWhatIsNoData) {
    for (const char *text : {"{", "}", "{1", "os.exit()", "f{1}", "f('x')", "\"open", "'a\nb'", "1 2", "{[nil]=1}",
                             "{[{}]=1}", "'\\999'", "--[[ open", "1 .. 2", "{1 2}", "[==[ x ]=]", "0x", "-"}) {
        EXPECT_FALSE(readLiteral(text)) << text;
    }
    // Nesting this deep must be refused before the recursion uses up the stack.
    EXPECT_FALSE(readLiteral(std::string(100000, '{')));
}

TEST(Literal, AStoreComesBackFromItsText) {
    LiteralTable steps, store;
    steps.set(3.0, true);
    store.set(12.0, steps);
    store.set(std::string("date"), "20261226");
    LiteralValue back = unserialize(dump(store));
    EXPECT_TRUE(back[12][3].boolean());
    // The date was stored as text, yet it can be read as a number.
    EXPECT_EQ(back["date"].integer(), 20261226);
}

TEST(Literal, StylePrefixIsCutOnlyWhenItReads) {
    std::string_view text = "{color='#87ba55',size = 20}你好";
    // On success the view moves past the prefix and only the message remains; on failure it stays
    // as it was.
    std::optional<StylePrefix> style = takeStylePrefix(text);
    ASSERT_TRUE(style);
    EXPECT_EQ(style->color->hex(), 0x87ba55u);
    EXPECT_EQ(style->size, 20);
    EXPECT_EQ(text, "你好");

    text = "{color='87ba55'}without the sign";
    EXPECT_EQ(takeStylePrefix(text).value().color.value().hex(), 0x87ba55u);

    for (std::string_view whole : {"{color={255,0,0}}text", "plain", "{open"}) {
        std::string_view rest = whole;
        EXPECT_FALSE(takeStylePrefix(rest)) << whole;
        EXPECT_EQ(rest, whole);
    }
}
