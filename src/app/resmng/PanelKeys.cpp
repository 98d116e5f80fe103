/*
 * Decides which windows may stay open side by side; isPanelMutex checks the NPC talk first, then
 * the pairs in either order, and otherwise answers true.
 */
#include "app/resmng/PanelKeys.h"

#include <utility>

namespace resmng {

namespace {
// Pairs don't chain: role info and bag each go with the warehouse, yet close each other.
constexpr std::pair<int, int> COMPANIONS[]{
    {BOTTOM_ROLE_INFO, WARE_HOUSE_INFO},  {WARE_HOUSE_INFO, BOTTOM_BAG_INFO},
    {SOULPROTECT_INFO, BOTTOM_ROLE_INFO}, {GODPOWER_INFO, BOTTOM_ROLE_INFO},
    {COOL_NAME_INFO, BOTTOM_ROLE_INFO},   {COOL_NAME_INFO, BOTTOM_BAG_INFO},
    {WING_EQUIP_INFO, BOTTOM_ROLE_INFO},  {SLZT_INFO, SLZT_BANK_INFO},
    {VIP_SHOP_INFO, BOTTOM_BAG_INFO},     {MOPUP, MOPUP_CANGKU},
    {PERSONCOPY, MOPUP_CANGKU},           {KUNLUN_INFO, MOPUP_CANGKU},
};
}

bool isPanelMutex(int a, int b) {
    if (a == NPC_TALK_INFO || b == NPC_TALK_INFO) return false;
    for (auto [one, other] : COMPANIONS)
        if ((a == one && b == other) || (a == other && b == one)) return false;
    return true;
}

}  // namespace resmng
