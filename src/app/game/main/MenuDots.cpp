// What waits for the player behind the buttons of the main menu.
#include <algorithm>

#include "app/game/model/UserDataInfo.h"
#include "app/ui/RedDots.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int RANK_LIKE_LEVEL = 30, CLAIMABLE = 1;

int getAchieveNumber() {
    return int(std::count_if(info().achieve_data.begin(), info().achieve_data.end(), [](const auto &achievement) {
        auto [progress, target, claimed] = achievement.second;
        return progress >= target && claimed <= 0;
    }));
}

// Gems in their store.
int getXiangQianNum() {
    const auto &items = info().getMainRole().getNetItemMap();
    return int(std::distance(items.lower_bound(ITEM_XUANJING_BEGIN), items.lower_bound(ITEM_XUANJING_END)));
}

int getRankNum() {
    return !info().isEnterRank && info().getRankLikeStatus() > 0 && info().getMainRole().mLevel >= RANK_LIKE_LEVEL;
}

int getVipNum() {
    const std::vector<int> &levels = info().vip_reward_getinfo;
    if (levels.empty()) return 0;
    int waiting = int(std::count(levels.begin(), levels.end(), CLAIMABLE));
    if (info().current_card_type < 1) return waiting;
    waiting += (info().gift_already_get == 0) + (info().buff_already_get == 0);
    return waiting + (info().current_card_type >= 2 && info().have_clean_pk_times > 0);
}

const RedDot rows[]{
    {BOTTOM_GUILD_INFO, [] { return int(info().guild_apply_list.size()); }},
    {BOTTOM_FRIEND_INFO, [] { return int(info().new_enemy_list.size()); }},
    {ACHIEVE_INFO, getAchieveNumber},
    {BOTTOM_ROLE_INFO, getXiangQianNum},
    {WING_EQUIP_INFO, [] { return int(info().is_can_get_guangyi > 0); }},
    {BOTTOM_RANK_INFO, getRankNum},
    {VIP_INFO, getVipNum},
};

}  // namespace
