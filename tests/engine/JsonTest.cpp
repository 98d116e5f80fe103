/*
 * Checks how forgiving the Json class is when reading and how strict when writing. Bad text or a
 * missing key gives a value that does not exist, which can be asked further without harm. Getters
 * convert between numbers and texts or fall back to the default they are given, and whatever is
 * written can be read again.
 */
#include "engine/core/Json.h"

#include <gtest/gtest.h>

using engine::Json;

TEST(Json, BadTextIsNoValue) {
    // Nesting this deep could exhaust the stack of a parser that calls itself for each level.
    std::string deep(100'000, '[');
    for (std::string text : {"", "{", "{'a':1}", "nonsense", "[1,]", "\"\xff\"", "1e999", deep.c_str()})
        EXPECT_FALSE(Json::parse(text).exists()) << text.substr(0, 20);
    EXPECT_FALSE(Json::parse(deep)["a"]["b"].exists());
    EXPECT_TRUE(Json::parse("{}").exists());
    EXPECT_FALSE(Json::parse("{}")["missing"].exists());
    // Brackets within a text are no nesting, even after an escaped quote.
    EXPECT_TRUE(Json::parse(R"(["[[[[\"[[[["])").exists());
}

TEST(Json, GettersTakeNumbersAndTextsForEachOther) {
    Json json = Json::parse(R"({"n": 7, "t": "7", "f": 7.9, "w": 7.0, "tf": " 7.9 ", "b": true, "x": "seven",
                               "e": "", "z": "0", "null": null, "big": 1e30, "list": [1]})");
    struct Case {
        const char *key, *text;
        int64_t integer;
        double number;
        bool boolean;
    };
    // Fractions are cut, so 7.9 gives 7. 1e30 does not fit an int64_t, so integer falls back to -1
    // while number keeps it. The default for boolean is true, so the rows with false show that an
    // empty text and "0" count as values.
    const Case CASES[] = {
        {"n", "7", 7, 7, true},         {"t", "7", 7, 7, true},           {"f", "7.9", 7, 7.9, true},
        {"w", "7", 7, 7, true},         {"tf", " 7.9 ", 7, 7.9, true},    {"b", "true", 1, 1, true},
        {"x", "seven", -1, -1, true},   {"e", "", -1, -1, false},         {"z", "0", 0, 0, false},
        {"null", "none", -1, -1, true}, {"big", "1e+30", -1, 1e30, true}, {"list", "none", -1, -1, true},
    };
    for (const Case &c : CASES) {
        EXPECT_EQ(json[c.key].text("none"), c.text) << c.key;
        EXPECT_EQ(json[c.key].integer(-1), c.integer) << c.key;
        EXPECT_EQ(json[c.key].number(-1), c.number) << c.key;
        EXPECT_EQ(json[c.key].boolean(true), c.boolean) << c.key;
    }
}

TEST(Json, ListsMayBeArraysOrObjects) {
    auto joined = [](const char *text) {
        std::string joined;
        for (const Json &item : Json::parse(text).items()) joined += item.text("-");
        return joined;
    };
    EXPECT_EQ(joined(R"(["a", "b", null, 3])"), "ab-3");
    // Keys that are numbers come first and by value, so 10 follows 3 although it sorts before 2 as
    // text.
    EXPECT_EQ(joined(R"({"10": "d", "2": "b", "1": "a", "x": "e", "3": "c"})"), "abcde");
    EXPECT_EQ(joined(R"("text")"), "");
}

TEST(Json, WritesWhatItReads) {
    Json record =
        Json::object({{"name", "小明\n\""}, {"amount", 30}, {"rate", 0.5}, {"done", false}, {"none", Json()}});
    std::string text = Json::array({record, Json::object({})}).encode();
    // Keys are written in alphabetical order, whatever order they were given in.
    EXPECT_EQ(text, R"([{"amount":30,"done":false,"name":"小明\n\"","none":null,"rate":0.5},{}])");
    EXPECT_EQ(Json::parse(text).encode(), text);
    // The byte is not valid UTF-8, yet the encoded text must still be readable.
    EXPECT_TRUE(Json::parse(Json("broken \xff").encode()).exists());
}
