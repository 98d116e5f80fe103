/*
 * Lays out, measures and draws text with a hidden Renderer, then compares line breaks, sizes and
 * the pixels read back. Page joins the renderer with a TextEngine of its own; draw() gives a whole
 * frame with one text on black, and lines() shows where it wraps. The tests hold the paths
 * together: linesOf(), measure(), layout() and the drawn frame must agree about the same words.
 */
#include "engine/graphics/Text.h"

#include <gtest/gtest.h>

#include "engine/graphics/Atlas.h"

using namespace engine;

namespace {

struct Page : Renderer {
    explicit Page(int width = 960, int height = 640) : Renderer({width, height, true, ""}) {}

    // Takes the renderer by reference, which works because the base is complete before any member
    // is made.
    TextEngine text{*this};

    Image draw(std::string_view words, const TextStyle &style, Color color = {}, bool grey = false) {
        begin({0, 0, 0, 255});
        // The place is off the pixel grid on purpose, so that glyphs which spill over their
        // measured size show up.
        text.draw(*text.layout(words, style), color, {Affine{}.translated(100.3f, 200.4f), 1, grey});
        end();
        return readPixels();
    }
    // The text's lines, with "|" between them.
    std::string lines(std::string_view words, const TextStyle &style) {
        std::string result;
        for (std::string_view line : text.linesOf(words, style)) result += std::string(line) + "|";
        return result;
    }
};

}  // namespace

TEST(Text, WrapsByTheRulesOfBothScripts) {
    Page page;
    struct {
        const char *text;
        float width;  // at 20 points an ideograph is 20 wide
        // Null where the exact breaks don't matter; such a text must still give more than one
        // line.
        const char *lines;
    } cases[] = {
        {"欢迎来到游戏", 60, "欢迎来|到游戏|"},
        {"欢迎来到游戏", 59, "欢迎|来到|游戏|"},
        {"竖排文字", 30, "竖|排|文|字|"},
        {"竖排", 5, "竖|排|"},
        {"欢迎来，到", 60, "欢迎|来，到|"},       // no line starts with a closing mark
        {"欢迎（来到）", 60, "欢迎|（来|到）|"},  // and none ends with an opening one
        {"press any key", 70, "press |any |key|"},
        {"等级lv100以上", 80, "等级|lv100以|上|"},  // a word stays together when it fits
        {"incomprehensibilities", 100, nullptr},    // and is cut when it doesn't
        {"一\n二", 100, "一|二|"},
        {"一\n\n二", 100, "一||二|"},
    };
    for (const auto &c : cases) {
        TextStyle style{.wrapWidth = c.width};
        std::string lines = page.lines(c.text, style);
        if (c.lines) EXPECT_EQ(lines, c.lines);
        // linesOf() and layout() must count alike, or a caller that counts lines with one would
        // misplace what the other draws.
        EXPECT_EQ(page.text.layout(c.text, style)->lines, std::count(lines.begin(), lines.end(), '|')) << c.text;
        EXPECT_GT(std::count(lines.begin(), lines.end(), '|'), 1) << c.text;
    }
}

TEST(Text, NoCharacterStandsAloneBelowCentredLines) {
    Page page;
    // Six ideographs of 20 fill a line of 120, which would leave the seventh alone. The lines are
    // evened out to four and three instead.
    auto block = page.text.layout("一二三四五六七", {.wrapWidth = 120, .align = HAlign::Center});
    EXPECT_EQ(block->lines, 2);
    int below = 0;
    for (const TextBlock::Run &run : block->runs)
        for (const auto &glyph : run.quads) below += glyph.target.y < block->size.height / 2 - 5;
    EXPECT_EQ(below, 3);
    // The block keeps the full wrap width, although its longest line is only 80 wide.
    EXPECT_EQ(block->size.width, 120);
}

// What is measured is what gets drawn, and no window size changes where a text wraps.
TEST(Text, MeasuresExactlyAtEveryScale) {
    Page page, large(1440, 960);
    for (const TextStyle &style : {TextStyle{}, TextStyle{.size = 15, .bold = true}, TextStyle{.wrapWidth = 120}}) {
        // Among these are a tab, a lone space, emoji, a byte that is not valid UTF-8, and no text
        // at all.
        for (const char *text : {"龙鳞宝剑 +15", "a\tb\n攻击力", " ", "😀⚔️", "\xFF broken", ""}) {
            Size size = page.text.measure(text, style);
            EXPECT_EQ(size, page.text.layout(text, style)->size) << text;
            EXPECT_EQ(size, large.text.measure(text, style)) << text;
            Image frame = page.draw(text, style);
            for (int y = 0; y < frame.height; ++y) {
                for (int x = 0; x < frame.width; ++x) {
                    if (frame.at(x, y) == 0xFF000000) continue;
                    Rect box{98, 198, size.width + 4, size.height + 4};
                    // The image counts its rows from the top and the stage from the bottom, hence
                    // 639 - y. The box leaves about two units around the text for soft edges.
                    ASSERT_TRUE(box.contains({float(x), 639 - float(y)})) << text << " at " << x << " " << y;
                }
            }
        }
    }
    EXPECT_EQ(page.text.measure("四个汉字", {}), (Size{80, 25}));
    // One position before each character and one after the last, so four characters give five.
    EXPECT_EQ(page.text.caretsOf("四个汉字", {}), (std::vector<float>{0, 20, 40, 60, 80}));
    EXPECT_GT(page.text.measure(" ", {}).width, 0);
}

TEST(Text, IsTheSameAfterTheAtlasFilledUp) {
    Page page;
    const char *text = "龙鳞宝剑 sword 😀";
    Image before = page.draw(text, {});
    auto block = page.text.layout(text, {});
    while (page.atlas().pagesGivenUp() == 0) page.atlas().add(Image(250, 250, 0xFFFFFFFF));
    // These comparisons are of pointers. A full atlas makes the old layout useless, so a new one
    // must be made, which draws the same pixels and is then reused in turn.
    EXPECT_NE(page.text.layout(text, {}), block);
    EXPECT_EQ(page.draw(text, {}).pixels, before.pixels);
    EXPECT_EQ(page.text.layout(text, {}), page.text.layout(text, {}));
}

TEST(Text, LosesAllColourWhenGrey) {
    Page page;
    Image frame = page.draw("红😀", {}, {255, 0, 0, 255}, true);
    size_t coloured = 0, light = 0;
    for (uint32_t pixel : frame.pixels) {
        int r = pixel & 255, g = pixel >> 8 & 255, b = pixel >> 16 & 255;
        // Red is the lowest byte of a pixel. A difference of up to 2 between the channels passes
        // as rounding.
        coloured += std::max({r, g, b}) - std::min({r, g, b}) > 2;
        light += r > 0;
    }
    EXPECT_EQ(coloured, 0u);
    // A black frame would have no colour either; this makes sure that something was drawn.
    EXPECT_GT(light, 200u);
}
