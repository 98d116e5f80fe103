/*
 * Picks bosses by the digits of their tag and tells what they drop and when they return. Return
 * times come from info() by the boss's name and are turned into seconds left by BossTimes.
 */
#include "app/game/panel/rewards/BossLists.h"

#include "app/game/data/Bosses.h"
#include "app/game/model/BossTimes.h"
#include "app/game/model/UserDataInfo.h"

namespace guide {

namespace {

constexpr int EVENT_SUIT = 50;  // its bosses stand in rotation

// In the order of Loot.
constexpr struct {
    int digit;    // of Boss::tag that marks it
    size_t drop;  // of Boss::drop
} LOOTS[]{{0, 0}, {1'000, 0}, {10'000, 0}, {100'000, 2}, {1'000'000, 3}, {10'000'000, 1}};

}  // namespace

std::vector<const data::Boss *> BossList::bosses() const {
    std::vector<const data::Boss *> found;
    for (const data::Boss &boss : data::propBoss) {
        // The last two digits are the suit level and each higher digit marks one kind of loot: tag
        // 1070 fits both the suit of level 70 and SoulEquipment. Suit is tested first because its
        // digit in LOOTS is 0 and would divide by zero.
        const bool fits = loot == Loot::Suit ? boss.tag % 100 == level : boss.tag / LOOTS[size_t(loot)].digit % 10 > 0;
        if (fits) found.push_back(&boss);
    }
    return found;
}

std::string BossList::dropOf(const data::Boss &boss) const {
    const size_t drop = LOOTS[size_t(loot)].drop;
    // A boss with too few drops gives an empty text.
    return drop < boss.drop.size() ? boss.drop[drop] : "";
}

std::string BossList::statusOf(const data::Boss &boss) const {
    if (loot != Loot::Suit || level != EVENT_SUIT) return boss.intervalText.empty() ? "已刷新" : boss.intervalText;
    const auto told = info().new_boss_relive_info.find(boss.name);
    // Without word from the server the boss counts as not yet back, unlike in secondsUntilBack().
    const bool up = told != info().new_boss_relive_info.end() && stateOf<BossTimes>().left(told->second) <= 0;
    return up ? "已刷新" : "未刷新";
}

double secondsUntilBack(const data::Boss &boss) {
    const auto told = info().boss_relive_info.find(boss.name);
    return told == info().boss_relive_info.end() ? 0 : stateOf<BossTimes>().left(told->second);
}

ui::GoTo wayTo(const data::Boss &boss) {
    return ui::GoTo::command("WorldBoss_" + std::to_string(boss.id));
}

}  // namespace guide
