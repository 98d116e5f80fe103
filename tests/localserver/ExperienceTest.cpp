// Nothing lets a character skip a stretch of its life, and nothing holds it up.
#include <gtest/gtest.h>

#include <cmath>

#include "app/game/data/Lotteries.h"
#include "app/game/data/PropItem.h"
#include "localserver/Growth.h"
#include "localserver/world/Monster.h"

using namespace localserver;

TEST(Experience, ALevelTakesAsManyKillsAsTheOneBefore) {
    for (const MonsterRow &row : monsters) {
        if (row.level < 20 || row.strength > 1) continue;
        // Both numbers are for the monster's own level. The division drops the remainder, so 39.9
        // kills count as 39 and fail the lower bound.
        const int kills = experienceFor(row.level) / makeMonster(row.id, {}, 0)->experienceFor(row.level);
        EXPECT_GE(kills, 40) << row.id;
        EXPECT_LE(kills, 170) << row.id;
    }
}

// The wages of worships, of wine and of the guild war are times the level squared.
TEST(Experience, AFixedPrizeSkipsNoStretchOfLevels) {
    constexpr int THREE_WORSHIPS = 450, SIX_BOTTLES = 384, GUILD_WAR = 4536;
    const struct {
        int level, prize, most;
    } CASES[]{{40, THREE_WORSHIPS, 4}, {40, SIX_BOTTLES, 4}, {50, GUILD_WAR, 6}, {60, GUILD_WAR, 3}};
    for (const auto &[level, prize, most] : CASES) {
        int reached = level;
        // Pays for one level after another out of the prize: the body takes the price of the level
        // held, then the step raises it. At 40, three worships give 450 * 1600 = 720000, which may
        // carry the character to 44 at most.
        for (int left = prize * level * level; left >= experienceFor(reached); ++reached)
            left -= experienceFor(reached);
        EXPECT_LE(reached - level, most) << prize << " at " << level;
    }
}

TEST(Experience, AChestHardlyEverBringsMillions) {
    constexpr int EXPERIENCE = 19001, RARE = 500;
    for (const data::Chest &chest : data::propBaoXiang) {
        int total = 0, millions = 0;
        for (const data::WeightedPrize &row : chest.prizes) {
            total += row.weight;
            if (row.prize.item.value == EXPERIENCE) millions += row.weight;
        }
        // Multiplied rather than divided, so nothing is rounded: of a total weight of 1000,
        // experience may have 2, since 3 * 500 is more.
        EXPECT_LE(millions * RARE, total) << chest.name;
    }
}

TEST(Experience, RecycledGearIsWorthLittleMoreThanThatOfTheLevelBefore) {
    constexpr double MOST_A_LEVEL = 1.3;
    std::map<int, int> worth;  // by level
    for (const data::PropItem &item : data::propItem)
        if (isOrdinaryGear(item)) worth[item.needlevel] = std::max(worth[item.needlevel], item.huishou_exp);
    ASSERT_GT(worth.size(), 10u);
    for (auto next = std::next(worth.lower_bound(10)); next != worth.end(); ++next) {
        const auto [level, before] = *std::prev(next);
        EXPECT_GE(next->second, before) << next->first;
        // The bound grows with the gap between two levels that have gear: 5 levels apart, the
        // worth may be 1.3 to the fifth, about 3.7 times the one before.
        EXPECT_LE(next->second, before * std::pow(MOST_A_LEVEL, next->first - level)) << next->first;
    }
}

TEST(Experience, ATaskThatComesAloneIsWorthALevel) {
    constexpr int FIRST_ALONE = 40;
    // The cast keeps the fraction, without which 0.95 would count as 0. Allowed is 0.9 to 1.1 of a
    // level.
    for (const QuestRow &quest : quests)
        if (quest.level >= FIRST_ALONE) EXPECT_NEAR(double(quest.exp) / experienceFor(quest.level), 1, 0.1);
}
