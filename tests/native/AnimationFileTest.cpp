/*
 * Checks that a figure's animation is found by its file name, that an unknown one gives null, and
 * that a figure somebody holds outlives the release of all animations.
 */
#include "native/model/AnimationFile.h"

#include <gtest/gtest.h>

#include "engine/Stage.h"

TEST(AnimationFile, FiguresHaveOneAnimationADirection) {
    Stage stage;
    EXPECT_TRUE(isAnimateBinExists("hum/cloth/401"));
    EXPECT_FALSE(isAnimateBinExists("hum/nothing/401"));
    EXPECT_EQ(AnimationFile::createFAWithFileName("interface/animation/hum/nothing/1"), nullptr);

    auto figure = AnimationFile::createFAWithFileName("interface/animation/hum/cloth/400");
    ASSERT_TRUE(figure);
    // The directions are numbered 0 to 7, so 8 is the first index past them.
    EXPECT_TRUE(figure->getAnimate(7));
    EXPECT_FALSE(figure->getAnimate(8));
    EXPECT_TRUE(figure->getSprite(4));
    SystemData::releaseAnimations();
    EXPECT_TRUE(figure->getAnimate(0)) << "what is held stays";
}
