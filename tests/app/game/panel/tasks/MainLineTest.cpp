// The first hour: a new character gets through the main line by taps on what the screen offers.
#include <gtest/gtest.h>

#include "app/game/model/UserDataInfo.h"
#include "native/role/GameRole.h"
#include "tour/GameTour.h"

namespace {

constexpr int SMELTER_STEP = 12;

struct Career {
    int job;
    int lastStep;
    int level;  // that it brings at least
};
class MainLine : public testing::TestWithParam<Career> {};

}  // namespace

TEST_P(MainLine, LeadsOnByTapsAlone) {
    GameTour game({});
    ASSERT_EQ(game.playText("enter 1 " + std::to_string(GetParam().job)), "");
    if (GetParam().lastStep > SMELTER_STEP) {
        ASSERT_EQ(game.playText("follow " + std::to_string(SMELTER_STEP)), "");
        EXPECT_EQ(role().getNetItem(resmng::ITEM_WEAPON_POSITION)->mLevel, 1) << "he could pay for his lesson";
    }
    ASSERT_EQ(game.playText("follow " + std::to_string(GetParam().lastStep)), "");
    EXPECT_GE(role().mLevel, GetParam().level);
    if (GetParam().level < 35) return;
    EXPECT_GT(info().yuan_shen_level, 0) << "the tours have done what they teach";
    EXPECT_TRUE(role().getNetItem(resmng::ITEM_CLOAK_POSITION));
}

// The frailest job goes all the way to the wings, which takes half an hour of the game's time. The others leave the
// village, where they get their first skills.
INSTANTIATE_TEST_SUITE_P(Jobs, MainLine,
                         testing::Values(Career{resmng::CARRER_FS, 26, 35}, Career{resmng::CARRER_ZS, 8, 9},
                                         Career{resmng::CARRER_DS, 8, 9}));
