// What waits for the player behind the buttons of the main menu.
#include <algorithm>

#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/RedDots.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int RANK_LIKE_LEVEL = 30;

int getGuildApplyNumber() {
    return int(info().guild_apply_list.size());
}

int getNewEnemyNumber() {
    return int(info().new_enemy_list.size());
}

// An entry counts once its target is reached and its reward is unclaimed: 5 of 5 with claimed 0
// counts, the same with claimed 1 does not.
int getAchieveNumber() {
    return int(std::count_if(info().achieve_data.begin(), info().achieve_data.end(), [](const auto &achievement) {
        auto [progress, target, claimed] = achievement.second;
        return progress >= target && claimed <= 0;
    }));
}

// Gems in their store.
int getXiangQianNum() {
    const auto &items = role().getNetItemMap();
    return int(std::distance(items.lower_bound(ITEM_XUANJING_BEGIN), items.lower_bound(ITEM_XUANJING_END)));
}

// The light wings can be claimed.
int getGuangYiNum() {
    return info().is_can_get_guangyi > 0;
}

// The condition turns into 0 or 1, so this dot can tell that something waits but never how much.
int getRankNum() {
    return !info().isEnterRank && info().getRankLikeStatus() > 0 && role().mLevel >= RANK_LIKE_LEVEL;
}

// Building each row enters its function under its key, before anything asks for a count. Keys must
// differ: a second row with the same key would replace the first one's function.
const RedDot rows[]{
    {BOTTOM_GUILD_INFO, getGuildApplyNumber}, {BOTTOM_FRIEND_INFO, getNewEnemyNumber}, {ACHIEVE_INFO, getAchieveNumber},
    {BOTTOM_ROLE_INFO, getXiangQianNum},      {WING_EQUIP_INFO, getGuangYiNum},        {BOTTOM_RANK_INFO, getRankNum},
};

}  // namespace
