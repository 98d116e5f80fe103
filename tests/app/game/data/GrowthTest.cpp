/*
 * Checks the lookups behind the growth systems: prayers, holy equipment, soul levels, mounts, the
 * dice board and login gifts. The tests share no state and pick values at the edges of ranges,
 * where what doesn't exist has to come back as 0, an empty text, nullptr or an empty list. Many
 * expected numbers follow the game's data, so a change there may need one here.
 */
#include <gtest/gtest.h>

#include "app/game/data/HolyEquipment.h"
#include "app/game/data/LoginCalendars.h"
#include "app/game/data/Lotteries.h"
#include "app/game/data/Mounts.h"
#include "app/game/data/Prayer.h"
#include "app/game/data/SoulProtection.h"
#include "native/shared/SharedValues.h"

using namespace data;

TEST(Growth, PrayerValuesHaveStars) {
    const struct {
        int kind, value, typeId, stars;
    } CASES[] = {
        {WUFANG, 0, 20117, 0}, {WUFANG, 5, 20117, 1},  {WUFANG, 9, 20117, 3}, {WUFANG, 999, 20117, 10},
        {WUFANG, 9, 20138, 1}, {WUFANG, 12, 20138, 2}, {BAOJI, 100, 0, 7},    {SHENGMING, -3, 0, 1},
    };
    for (const auto &c : CASES) EXPECT_EQ(getPropStar(c.kind, c.value, c.typeId), c.stars) << c.kind << " " << c.value;
    EXPECT_EQ(getJfPropStar(SHENGMING, 59), 1);
    EXPECT_EQ(getJfPropStar(SHENGMING, 120), 2);
}

TEST(Growth, HolyEquipmentIsFedByThePieceOfItsPart) {
    EXPECT_EQ(getEquipUpStarNeedPiece(180000), 10843);
    EXPECT_EQ(getEquipUpStarNeedPiece(210000), 10846);
    // This id lies between two valid ones and still gets 0, so ids are not rounded down to their
    // part.
    EXPECT_EQ(getEquipUpStarNeedPiece(189999), 0);
    EXPECT_EQ(getEquipUpStarNeedPiece(20117), 0);
    EXPECT_EQ(getUpStarAttrPropByPos(resmng::ITEM_PAULDRON2_POSITION), getUpStarAttrPropByPos(-42));
    EXPECT_EQ(getUpStarAttrPropByPos(-41), nullptr);
    EXPECT_EQ(getUpStarAttrPropByPos(resmng::ITEM_HEADDRESS_POSITION)->stars[2].drmax, 482);
}

TEST(Growth, SoulLevelsComeInGradesOfTen) {
    EXPECT_EQ(getYuanShenName(0), "★未激活★");
    // Level 10 ends the first grade and 11 begins the second; 160 ends the sixteenth, and 161 has
    // no name.
    EXPECT_EQ(getYuanShenName(10), "★一级神武元神★");
    EXPECT_EQ(getYuanShenName(11), "★二级圣武元神★");
    EXPECT_EQ(getYuanShenName(160), "★十绝元神·青龙★");
    EXPECT_EQ(getYuanShenName(161), "");
    EXPECT_EQ(getYuanShenAtt(23, 6), 26);
    EXPECT_EQ(getYuanShenAtt(23, 1), 0);
    EXPECT_EQ(getYuanShenAtt(200, 6), 0);
    EXPECT_EQ(getYuanShenReward(160)->hunshi, 3000);
    EXPECT_EQ(getYuanShenReward(161), nullptr);
    EXPECT_EQ(getShenLiAtt(11, 5), 2500);
    EXPECT_EQ(getShenLiAtt(13, 1) + getShenLiAtt(1, 7), 0);
}

TEST(Growth, MountsClimbTiersByExperience) {
    EXPECT_EQ(mountOf(3, 4), 13);
    EXPECT_EQ(mountOf(5, 1), 0);
    Mount mount;
    // The thresholds are 100, 200 and so on up to 1000. Reaching one is enough for the next tier,
    // so 99 stays in 1 and 100 gives 2, while 5000 passes all ten and is held at 10.
    for (int tier = 1; tier <= 10; ++tier) mount.stars.push_back(tier * 100);
    EXPECT_EQ(mountTier(mount, 99), 1);
    EXPECT_EQ(mountTier(mount, 100), 2);
    EXPECT_EQ(mountTier(mount, 5000), 10);
}

TEST(Growth, TheDiceBoardCountsItsCellsThrough) {
    const struct {
        int position, floor, cell;
    } CASES[] = {{0, 0, 0}, {26, 0, 26}, {27, 1, 1}, {52, 1, 26}, {78, 2, 26}};
    for (const auto &c : CASES) {
        EXPECT_EQ(parseQbgPos(c.position).floor, c.floor) << c.position;
        EXPECT_EQ(parseQbgPos(c.position).cell, c.cell) << c.position;
    }
    for (const BoardFloor &floor : boardFloors) EXPECT_EQ(floor.cells.size(), size_t(QBG_LAYER_LEN));
}

TEST(Growth, LoginGiftsFitJobAndGender) {
    EXPECT_EQ(totalLoginRewards(2, resmng::CARRER_FS, resmng::SEX_FEMALE)[0].item, 35151);
    EXPECT_EQ(totalLoginRewards(2, resmng::CARRER_FS, resmng::SEX_MALE)[0].item, 30151);
    EXPECT_EQ(totalLoginRewards(1, resmng::CARRER_DS, resmng::SEX_FEMALE)[0].item, 40160);
    // The list can be empty, so a caller must check before taking its first entry.
    EXPECT_TRUE(totalLoginRewards(8, resmng::CARRER_DS, resmng::SEX_MALE).empty());
}
