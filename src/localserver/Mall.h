// The ingot mall. What it sells is res/data/server/mall.json; a feature that buys there adds its lines to that file.
#pragma once

#include "app/game/data/DataTable.h"
#include "localserver/Character.h"

namespace localserver {

class Player;

struct MallGoods {
    int page = 0;  // 0 for ingots, 1 for bound ingots, 6 the soul's shop
    int slot = 0;  // on its page; from 1000: featured
    data::ItemName item;
    int money = INGOTS, price = 0;
    int discount = 0;  // the price while the discount is on; 0: none
    DATA_FIELDS(page, slot, item, money, price, discount)
};
inline const data::DataTable<MallGoods> mallGoods{"server/mall"};

constexpr uint32_t MALL_ID = 44282;  // what requests name in place of a shop's owner

// A purchase in any shop: the money for the items. False, with an alert, when the money or the room is lacking.
bool sell(Player &player, int typeId, int count, bool bound, Money money, int64_t cost);

// The period is a text for the player; "" ends the discount.
void setMallDiscount(Player &player, const std::string &period);
bool hasMallDiscount(const Character &character);

}  // namespace localserver
