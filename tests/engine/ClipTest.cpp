/*
 * Draws small scenes and reads single pixels back to see what clipping and holes let through. The
 * tests choose points just inside and just outside an edge, so a wrong size, scale or position
 * changes the red value.
 */
#include "engine/scene/Clip.h"

#include <gtest/gtest.h>

#include "Stage.h"
#include "engine/graphics/Renderer.h"

using namespace engine;

namespace {

struct ClipTest : testing::Test {
    Stage stage;

    // The brightness of the red light at a point of the screen.
    int red(float x, float y) {
        stage.step();
        // The scene counts y from the bottom and the picture counts rows from the top, hence 639
        // minus y. Red is the lowest byte of a pixel.
        return int(stage.engine.renderer().readPixels().at(int(x), 639 - int(y)) & 0xFF);
    }
};

}  // namespace

TEST_F(ClipTest, ShowsChildrenOnlyWithinItsSizeWhileSwitchedOn) {
    auto *strip = stage.scene->add(std::make_shared<ClipNode>(Size{100, 50}));
    // At scale 2 the strip covers x from 100 to 300, and to 340 once it is 120 wide. Unclipped,
    // the layer reaches 700.
    strip->setPosition(100, 100);
    strip->setScale(2);
    strip->add(std::make_shared<ColorLayer>(Color{255, 0, 0, 255}, Size{300, 300}));
    EXPECT_EQ(red(290, 190), 255);
    EXPECT_EQ(red(310, 190), 0);
    strip->setSize({120, 50});
    EXPECT_EQ(red(310, 190), 255);
    strip->setClipping(false);
    EXPECT_EQ(red(310, 350), 255);
}

TEST_F(ClipTest, HolesInACoverShowWhatLiesBeneath) {
    stage.scene->add(std::make_shared<ColorLayer>(Color{200, 0, 0, 255}));
    // Black at 128 of 255 lets about half through: 200 becomes 100.
    auto *cover = stage.scene->add(std::make_shared<HoleLayer>(Color{0, 0, 0, 128}));
    Sprite *hole = cover->addHole(std::make_shared<Sprite>("interface/big_pucture/circle.png"));
    hole->setSize({100, 100});
    hole->setScale(2, 1);
    hole->setPosition(300, 300);
    EXPECT_EQ(red(380, 300), 200);
    EXPECT_NEAR(red(300, 360), 100, 1) << "an ellipse";
    // The half axes are 100 and 50, and 0.9² + 0.8² is 1.45, more than 1.
    EXPECT_NEAR(red(390, 340), 100, 1) << "outside its corner";
    hole->run(moveBy(0.1, {0, 60}));
    stage.advance(0.1);
    EXPECT_EQ(red(300, 380), 200);
    hole->setVisible(false);
    EXPECT_NEAR(red(300, 380), 100, 1);
}
