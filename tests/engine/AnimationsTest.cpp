/*
 * Plays frame animations on a stage that the tests advance by hand. Each frame has its own width,
 * so the widths of a sprite, sampled one after another, spell out which frame was showing when.
 * The fixture writes the pictures and their descriptions into a folder first, and the engine then
 * starts with that folder as its resources.
 */
#include "engine/scene/Animations.h"

#include <gtest/gtest.h>

#include "Stage.h"
#include "TemporaryFolder.h"
#include "engine/core/Files.h"

using namespace engine;

namespace {

// A sheet "star" with frames 1, 2 and 4, each of its own width, and a file "effect" with two animations.
struct AnimationsTest : testing::Test {
    TemporaryFolder folder;
    // Has to stand after folder: members are built in this order, and optionsFor writes into the
    // folder before the engine is made.
    Stage stage{optionsFor(folder)};

    static EngineOptions optionsFor(const TemporaryFolder &folder) {
        Image(8, 4, 0xFFFFFFFF).savePng(folder.path / "sheet.png");
        Files::writeAtomically(folder.path / "star.json", R"({"picture": "sheet.png", "frames":
            {"star01.png": [0, 0, 1, 1], "star02.png": [0, 0, 2, 1], "star04.png": [0, 0, 4, 1]}})");
        Files::writeAtomically(folder.path / "effect.json", R"({"picture": "sheet.png", "frames":
            {"a.png": [0, 0, 1, 1], "b.png": [0, 0, 2, 1], "c.png": [0, 0, 3, 1]}, "animations":
            [{"frames": ["a.png", "b.png"], "seconds": 0.1}, {"frames": ["c.png"], "seconds": 0.5}]})");
        EngineOptions options;
        options.resources = {folder.path};
        return options;
    }

    // The widths that the sprite shows, one a tenth of a second.
    std::string shown(Sprite &sprite, int tenths) {
        std::string widths;
        for (int i = 0; i < tenths; ++i) {
            // The first step is half as long, so that samples fall at 0.05, 0.15, 0.25 seconds,
            // amid the frames and not on their borders.
            stage.advance(i == 0 ? 0.05 : 0.1);
            widths += std::to_string(int(sprite.size().width));
        }
        return widths;
    }
};

}  // namespace

TEST_F(AnimationsTest, ThreeFormsFromOneBuilderOutliveTheSheet) {
    stage.engine.pictures().loadSheet("star.json");
    // Numbers 0, 3 and 5 have no picture and are left out. A round lasts 0.5 seconds: 0.1 for each
    // of the three frames and 0.2 more on the last, hence the widths 1, 2, 4, 4, 4.
    FrameAnimation star("star%02d.png", 0, 5, 0.1, 0.2);
    stage.engine.pictures().release("star.json");

    auto looping = star.looping(), once = star.sprite();
    stage.scene->add(looping);
    stage.scene->add(once);
    EXPECT_EQ(shown(*looping, 8), "12444124");

    EXPECT_EQ(shown(*once, 2), "11");
    once->run(sequence({star.action(), removeSelf()}));
    EXPECT_EQ(shown(*once, 5), "12444");
    EXPECT_TRUE(once->onStage());
    // The samples ended at 0.45 seconds, so this passes the end at 0.5, where removeSelf has its
    // turn.
    stage.advance(0.06);
    EXPECT_FALSE(once->onStage());
}

TEST_F(AnimationsTest, FilesHoldSeveralAndMissingOnesAreNothing) {
    Animations &animations = stage.engine.animations();
    EXPECT_TRUE(animations.exists("effect"));
    EXPECT_FALSE(animations.exists("nothing"));
    EXPECT_EQ(animations.get("nothing"), nullptr);
    EXPECT_EQ(Sprite(animations.get("effect")->frame(1)).size().width, 2);
    EXPECT_EQ(animations.get("effect")->frame(4), "");
    EXPECT_FALSE(animations.get("effect")->animation(2));

    auto twice = animations.effect("effect", 2), endless = animations.effect("effect", 0, 1);
    auto missing = animations.effect("nothing");
    for (auto &effect : {twice, endless, missing}) stage.scene->add(effect);
    animations.releaseAll();
    // Longer than the 0.4 seconds that two rounds of 0.2 take, so an effect that began by itself
    // would be gone.
    stage.advance(1);
    EXPECT_TRUE(twice->onStage() && missing->onStage()) << "waits to be started";
    twice->start(), endless->start(), missing->start();
    EXPECT_EQ(shown(*twice, 4), "1212");
    EXPECT_FALSE(missing->onStage());
    stage.advance(5);
    EXPECT_FALSE(twice->onStage());
    EXPECT_TRUE(endless->onStage());
}
