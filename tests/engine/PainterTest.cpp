/*
 * Checks the art that is painted by code instead of loaded: which names it answers to and what the
 * pictures look like. Names are matched against patterns, and a match yields the numbers and the
 * word in the name. The tests on pictures walk through `samples`, the names the art offers of
 * itself, paint them and judge the pixels, mostly by their alpha in the top eight bits. Most share
 * one `art()`; the test that listens for complaints builds its own.
 */
#include <gtest/gtest.h>

#include <set>
#include <thread>

#include "CaughtLog.h"
#include "engine/core/Files.h"
#include "engine/paint/PaintCatalogue.h"
#include "engine/paint/PaintedArt.h"

using namespace engine;

namespace {

// Built at the first call and then shared by the tests, as a constant object. The search path is
// relative, so the tests have to run where `res` can be found.
const PaintedArt &art() {
    static const PaintedArt ART = [] {
        Files files("/tmp");
        files.addSearchPath("res");
        return PaintedArt(files);
    }();
    return ART;
}

}  // namespace

TEST(Painter, findsNamesByPattern) {
    struct Case {
        const char *pattern, *name;
        // Two answers have to be told apart: no match at all is nullopt, while a match of a
        // pattern without numbers is an empty list.
        std::optional<std::vector<int>> numbers;
    };
    using Numbers = std::vector<int>;
    // A brace with one number takes just that number, with leading zeros allowed, one with a range
    // takes both ends and what lies between, and an empty one takes any number that fits an int.
    // Text outside the braces has to match exactly: glow_017 fails at its 1, where the pattern
    // wants a second 0. A star leaves digits to a brace after it, so x3y2 gives the word x3y and
    // the number 2.
    for (const Case &c : std::initializer_list<Case>{
             {"btn_close.png", "btn_close.png", Numbers{}},
             {"btn_close.png", "btn_close2.png", std::nullopt},
             {"{500}.png", "00500.png", Numbers{500}},
             {"{20001-29999}.png", "20000.png", std::nullopt},
             {"glow_00{1-9}.png", "glow_007.png", Numbers{7}},
             {"glow_00{1-9}.png", "glow_017.png", std::nullopt},
             {"{1-40}/{}#{0-7}.png", "40/12#7.png", Numbers{40, 12, 7}},
             {"bg_*.jpg", "bg_friend.jpg", Numbers{}},
             {"bg_*{1-2}.jpg", "bg_x3y2.jpg", Numbers{2}},
             {"{}.png", "99999999999.png", std::nullopt},  // no whole number
         }) {
        auto match = NamePattern(c.pattern).match(c.name);
        EXPECT_EQ(match ? std::optional(match->numbers) : std::nullopt, c.numbers) << c.pattern << " " << c.name;
    }
    EXPECT_EQ(NamePattern("word/*.png").match("word/强化.png")->word, "强化");
}

TEST(Painter, answersFromItsCatalogue) {
    EXPECT_TRUE(art().find("#btn_close.png"));
    EXPECT_TRUE(art().find("interface/image/btn_close.png"));
    // For a name it does not know the painter hands back an empty picture, so callers can test for
    // that. A slash after a known name makes it unknown.
    for (const char *name : {"", "#", "no_such_picture.png", "btn_close.png/"}) {
        EXPECT_FALSE(art().find(name)) << name;
        EXPECT_TRUE(art().paint(name, 1).empty()) << name;
    }
}

// Every row of the tables is painted, with nothing unknown in it, and looks the same each time.
TEST(Painter, paintsEveryRow) {
    // Has to come before the art is built, so that complaints about the tables themselves are
    // caught as well as those from painting.
    CaughtLog complaints(LogLevel::Info);
    PaintedArt fresh = [] {
        Files files("/tmp");
        files.addSearchPath("res");
        return PaintedArt(files);
    }();
    for (const std::string &name : fresh.samples()) {
        Image image = fresh.paint(name, 0.5f);
        // The top eight bits are the alpha: one pixel that is not fully transparent is enough.
        bool drawn = std::any_of(image.pixels.begin(), image.pixels.end(), [](uint32_t pixel) { return pixel >> 24; });
        EXPECT_TRUE(drawn) << name;
        // Only pictures of fewer than 10000 pixels are painted a second time, so one of 100 x 100
        // is already left out.
        if (image.pixels.size() < 10000) EXPECT_EQ(image.pixels, fresh.paint(name, 0.5f).pixels) << name;
    }
    EXPECT_EQ(complaints.take(), CaughtLog::Lines{});
}

// Light that is cut off by its picture's edge ends in a straight line over the scene.
TEST(Painter, effectsEndInsideTheirPictures) {
    // Alpha goes up to 255, so light at the edge must stay below about a quarter of full strength.
    constexpr int FAINT = 64;
    for (const std::string &sample : art().samples()) {
        if (!sample.starts_with("hum/effect/") && !sample.starts_with("hum/aura/")) continue;
        const std::string folder = sample.substr(0, sample.rfind('/') + 1);
        int strongest = 0;
        // Frames are counted up from 0 until a name is not found. The loop relies on the art
        // refusing the number after the last frame.
        for (int frame = 0; art().find(folder + std::to_string(frame) + ".png"); ++frame) {
            const Image image = art().paint(folder + std::to_string(frame) + ".png", 1);
            // Keeps the highest alpha met on the four edges over all frames of the folder, so one
            // bad frame is enough to fail it.
            auto look = [&](int x, int y) { strongest = std::max(strongest, int(image.at(x, y) >> 24)); };
            for (int x = 0; x < image.width; ++x) look(x, 0), look(x, image.height - 1);
            for (int y = 0; y < image.height; ++y) look(0, y), look(image.width - 1, y);
        }
        EXPECT_LT(strongest, FAINT) << folder;
    }
}

// One sees who carries what: no two of these are the same thing in other colours.
TEST(Painter, carriedThingsHaveShapesOfTheirOwn) {
    constexpr const char *SWORD = "hum/weapon/10100", *FAN = "hum/weapon/5000", *UMBRELLA = "hum/weapon/5100",
                         *LAMP = "hum/weapon/5200", *HAWS = "hum/weapon/5300", *SNOWMAN = "hum/weapon/5400",
                         *LANTERN = "hum/weapon/5900", *DOWN = "hum/cloak/111100", *PINIONS = "hum/cloak/211100",
                         *BLADES = "hum/cloak/311100", *PLUMES = "hum/cloak/411100";
    std::set<std::vector<bool>> outlines;
    const auto things = {SWORD, FAN, UMBRELLA, LAMP, HAWS, SNOWMAN, LANTERN, DOWN, PINIONS, BLADES, PLUMES};
    for (const std::string thing : things) {
        std::vector<bool> outline;
        // Only whether a pixel is more than half opaque goes into the outline. Colour is left out,
        // so a mere repaint of another thing gives the same outline.
        for (uint32_t pixel : art().paint(thing + "/4/0.png", 1).pixels) outline.push_back(pixel >> 24 > 127);
        outlines.insert(outline);
    }
    // A set keeps equal outlines once, so two things of the same shape make it smaller than the
    // list.
    EXPECT_EQ(outlines.size(), things.size());
}

// A creature's horns, wings and tail have room in its picture, however it moves.
TEST(Painter, creaturesFitTheirPictures) {
    constexpr int IDLE = 0, ATTACK = 4;
    for (const std::string &sample : art().samples()) {
        int look = 0;
        // The result is 1 as soon as a number follows the prefix. Other names are skipped.
        if (std::sscanf(sample.c_str(), "hum/cloth/%d/", &look) != 1) continue;
        const bool isMount = look >= 7100 && look < 8600;
        // Only numbers from 7100 to 8599 and from 400000 up are looked at here.
        if (!isMount && look < 400000) continue;
        for (int action : {IDLE, ATTACK}) {
            for (int direction : {2, 3, 4, 6, 7}) {
                // The last two digits are replaced by the action: 7123 becomes 7100 for one and
                // 7104 for the other.
                std::string name = "hum/cloth/" + std::to_string(look / 100 * 100 + action) + "/" +
                                   std::to_string(direction) + "/2.png";
                const Image image = art().paint(name, 0.5f);
                bool cut = false;
                // Stricter than for effects: any pixel on the edge that is not wholly zero counts
                // as cut.
                for (int x = 0; x < image.width; ++x) cut |= image.at(x, 0) || image.at(x, image.height - 1);
                for (int y = 0; y < image.height; ++y) cut |= image.at(0, y) || image.at(image.width - 1, y);
                EXPECT_FALSE(cut) << name;
            }
        }
    }
}

// Whoever plays an effect by counting up until a name fails, as the test of the edges does, would
// run on into foreign pictures if the number after the last were found. The first effect here has
// its last frame at 3.
TEST(Painter, anEffectDoesNotGoOnAsAnother) {
    EXPECT_TRUE(art().find("hum/effect/6011/0/3.png"));
    EXPECT_FALSE(art().find("hum/effect/6011/0/4.png"));
    EXPECT_FALSE(art().find("hum/effect/4051/0/6.png"));
}

// Loading in the background paints beside the main thread.
TEST(Painter, paintsTheSameInManyThreads) {
    const char *const NAMES[] = {"window.png", "hud/背包.png", "word/强化.png", "20805.png", "hum/cloth/10100/3/0.png"};
    // Has its full size before the threads start. Each thread writes only its own element, so they
    // need no lock among themselves.
    std::vector<Image> expected, drawn(std::size(NAMES) * 4);
    // Painted one after the other on this thread, as the measure for the rest. Four threads then
    // paint each name, twenty in all.
    for (const char *name : NAMES) expected.push_back(art().paint(name, 1));
    std::vector<std::thread> threads;
    for (size_t i = 0; i < drawn.size(); ++i)
        threads.emplace_back([&, i] { drawn[i] = art().paint(NAMES[i % std::size(NAMES)], 1); });
    // Nothing in `drawn` may be read before its thread is done.
    for (std::thread &thread : threads) thread.join();
    for (size_t i = 0; i < drawn.size(); ++i)
        EXPECT_EQ(drawn[i].pixels, expected[i % std::size(NAMES)].pixels) << NAMES[i % std::size(NAMES)];
}
