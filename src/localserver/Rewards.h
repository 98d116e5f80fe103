// Gives prizes: all of a list, or nothing.
//
//     if (!give(player, {{"进阶石", 5}, {10172, 1}, {"绑定元宝", 100}, {"经验", 5000}})) return;
//     if (!give(player, rewardsOf(row.prizes))) return;       from a table
//
// Where something is paid first:  hasRoomFor(player, rewards) && player.pay(INGOTS, price) && give(player, rewards)
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "app/game/data/Prizes.h"
#include "localserver/Answers.h"

namespace localserver {

// An item by its name or type id, or a quantity by its name.
struct Reward {
    Reward(std::string_view name, int64_t count = 1);
    Reward(int typeId, int64_t count = 1, bool bound = false);
    Reward(const data::NamedPrize &prize) : Reward(prize.name, prize.count) {}
    Reward(const data::Prize &prize) : Reward(prize.item.value, prize.count, prize.bound) {}

    std::string name;
    int typeId = 0;  // 0: no item has this name
    int64_t count = 1;
    bool bound = false;
};
using Rewards = std::vector<Reward>;

template <class Prizes>
Rewards rewardsOf(const Prizes &prizes) {
    return {prizes.begin(), prizes.end()};
}

// For what a character has for nothing as soon as it is made: nobody is made to hand it on.
Rewards asBound(Rewards rewards);

// Items go to the store, quantities to the character. Both tell the player when there is no room. A prize that is
// neither item nor quantity is a logged error, and refuses the list.
bool hasRoomFor(Player &player, const Rewards &rewards, Store store = Store::Bag);
bool give(Player &player, const Rewards &rewards, Store store = Store::Bag, Bag::Reason reason = Bag::GAIN);

// For what can't be won again: items that the bag has no room for are owed, and come as soon as it has.
void giveSurely(Player &player, const Rewards &rewards);
void owe(Character &character, const Rewards &items);  // he may be away

// Items to be given for something, as Bag::trade takes them; none when the player hasn't got them all.
std::vector<Item> portionsOf(Player &player, const Rewards &costs);

// What is counted instead of carried. "金币", "元宝", "绑定元宝", "绑定金币", "经验" and "经验值" are known; a feature
// adds its own points:  const Quantities quantities{{"伏魔值", addDemonPoints}};
struct Quantity {
    std::string_view name;
    void (*add)(Player &player, int amount);
    bool (*hasRoomFor)(Player &player, int amount) = nullptr;  // false, with an alert; null: always
};
using Quantities = Rows<Quantity>;

// What a day has earned and nobody has claimed is handed over at its end, or at the next login. A row says what that is
// and marks it as claimed, while the day's counters still count.
//
//     const Leftovers leftovers{{unclaimedGifts}};
struct Leftover {
    Rewards (*take)(Player &player);
};
using Leftovers = Rows<Leftover>;

}  // namespace localserver
