/*
 * Grades prayer values in stars against two tables of thresholds, one for ordinary equipment and
 * one for artifacts. A kind's number less one picks the row, and the value's place among the row's
 * thresholds gives the stars. getPropStar chooses the table by type id, getJfPropStar takes the
 * artifact table, and leastOfStar reads the same tables the other way round.
 */
#include "app/game/data/Prayer.h"

#include <algorithm>

#include "app/game/data/Artifacts.h"
#include "native/items/NetItem.h"

namespace data {

// An entry's place is its id less one, the same order as the rows of the threshold tables below.
const std::array<PrayerKind, 10> GoodProps{{{WUFANG, "最大物理防御", &NetItem::mAddAC},
                                            {MOFANG, "最大魔法防御", &NetItem::mAddMAC},
                                            {WUGONG, "最大物理攻击", &NetItem::mAddDC},
                                            {MOGONG, "最大魔法攻击", &NetItem::mAddMC},
                                            {DAOGONG, "最大道术攻击", &NetItem::mAddSC},
                                            {SHENGMING, "最大生命值", &NetItem::mAddHp},
                                            {ZHUNQUE, "准确", &NetItem::mZhunque},
                                            {BAOJI, "暴击", &NetItem::mBaoji},
                                            {BAOSHANG, "暴伤加成", &NetItem::mBaoshang},
                                            {BAOSHANGJM, "暴伤减免", &NetItem::mBaoshangjm}}};

namespace {

using Thresholds = std::array<int, 10>;  // the least value of each star

// Each list must ascend, because grade() does a binary search in it. ACCURACY serves both tables,
// so artifacts are graded no more strictly there.
constexpr Thresholds ATTACK{15, 17, 20, 24, 44, 68, 96, 144, 198, 258},
    ARTIFACT_ATTACK{22, 26, 30, 36, 66, 102, 144, 216, 297, 387}, ACCURACY{1, 2, 3, 4, 5, 6, 7, 8, 9, 10},
    CRITICAL{40, 60, 80, 100, 130, 160, 200, 250, 350, 500},
    ARTIFACT_CRITICAL{60, 90, 120, 150, 196, 240, 300, 376, 526, 750};

constexpr std::array<Thresholds, 10> PropStars{Thresholds{7, 8, 9, 11, 20, 31, 44, 66, 92, 120},
                                               Thresholds{4, 5, 6, 7, 14, 22, 31, 46, 64, 84},
                                               ATTACK,
                                               ATTACK,
                                               ATTACK,
                                               Thresholds{40, 80, 120, 160, 220, 280, 340, 420, 500, 600},
                                               ACCURACY,
                                               Thresholds{20, 30, 40, 50, 65, 80, 100, 125, 175, 250},
                                               CRITICAL,
                                               CRITICAL};
constexpr std::array<Thresholds, 10> PropJfStars{Thresholds{10, 12, 14, 17, 30, 47, 66, 99, 138, 180},
                                                 Thresholds{6, 7, 9, 11, 21, 33, 47, 69, 96, 126},
                                                 ARTIFACT_ATTACK,
                                                 ARTIFACT_ATTACK,
                                                 ARTIFACT_ATTACK,
                                                 Thresholds{60, 120, 180, 240, 330, 420, 510, 630, 750, 900},
                                                 ACCURACY,
                                                 Thresholds{30, 45, 60, 75, 98, 120, 150, 188, 263, 375},
                                                 ARTIFACT_CRITICAL,
                                                 ARTIFACT_CRITICAL};

int grade(const std::array<Thresholds, 10> &kinds, int kind, int value) {
    // An unknown kind gets 0 stars instead of an index outside the table.
    if (value == 0 || kind < 1 || kind > 10) return 0;
    const Thresholds &least = kinds[size_t(kind - 1)];
    // Counts the thresholds that the value has reached. For ATTACK, 23 gives 3 stars and 24 gives
    // 4; 10 reaches none but is lifted to 1.
    return std::max(1, int(std::upper_bound(least.begin(), least.end(), value) - least.begin()));
}

}  // namespace

int getPropStar(int kind, int value, int typeId) {
    // The chain of the type's artifact entry decides which table applies.
    return grade(artifactOfType(typeId).chain ? PropJfStars : PropStars, kind, value);
}

int leastOfStar(int kind, int stars, bool artifact) {
    // Kind 8 with 5 stars gives 65, or 98 for an artifact. Numbers outside 1 to 10 make at()
    // throw; a 0 wraps to a huge index first.
    return (artifact ? PropJfStars : PropStars).at(size_t(kind - 1)).at(size_t(stars - 1));
}

int getJfPropStar(int kind, int value) {
    return grade(PropJfStars, kind, value);
}

}  // namespace data
