/*
 * Works out selling prices and repair costs in whole gold, never below 0.
 */
#include "app/game/data/ShopPrices.h"

#include <algorithm>

namespace data {

namespace {

constexpr int SHARE = 3;
constexpr int SHOWN_UNIT = 1000;  // of durability
constexpr int FIRST_EQUIPMENT = 20001, LAST_EQUIPMENT = 219998;

}  // namespace

bool Durability::isWornDown() const {
    // 4999 of 5000 counts as worn (4 < 5), but 5200 of 5900 does not.
    return left / SHOWN_UNIT < most / SHOWN_UNIT;
}

int64_t sellPrice(int typeId, int price, int count, Durability durability) {
    int64_t worth = int64_t(price) * count;
    // Equipment ignores the count: at price 1000 with 2500 of 10000 left it is worth 250 and sells
    // for 83.
    if (typeId >= FIRST_EQUIPMENT && typeId <= LAST_EQUIPMENT)
        worth = durability.most > 0 ? int64_t(price) * durability.left / durability.most : price;
    return std::max<int64_t>(worth / SHARE, 0);
}

int64_t repairCost(int price, Durability durability) {
    if (durability.most <= 0) return 0;
    int missing = durability.most - std::clamp(durability.left, 0, durability.most);
    return std::max<int64_t>(int64_t(price) * missing / SHARE / durability.most, 0);
}

}  // namespace data
