// The shop that the player trades with: an NPC's or the members' own. Each sends other requests for the same deeds.
#pragma once

#include <optional>

#include "app/game/model/ShopPage.h"

struct NetItem;

struct ShopCounter {
    enum Kind { NPC = 1, VIP = 2 };

    Kind shop_tag = NPC;
    std::optional<ShopHeader> npc_info_;  // of the last page; until there is one, nothing is sent

    void buyItem(const ShopGoods &goods) const;  // one piece
    void sellItem(const NetItem &item) const;
    void repairItem(const NetItem &item) const;
};
