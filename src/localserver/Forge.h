// What all work on equipment has in common.
//
//     Item sword = *player.bag.at(position);
//     setStrengthening(sword, sword.level + 1);
//     player.bag.put(sword);
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "localserver/Character.h"

namespace localserver {

class Player;

// Copies of what lies at a position; nothing when a request may not name it.
std::optional<Item> itemInBag(Player &player, int position);
std::optional<Item> equipmentAt(Player &player, int position);  // worn or in the bag

void setStrengthening(Item &item, int level);  // with what the level adds to a piece of its type
bool isBound(const Item &item);
bool isAtWork(const Item &item);   // worn, and not broken
int Item::*prayerValue(int kind);  // where a piece keeps a kind of data::GoodProps

// Makes a piece one of another type, which keeps its strengthening, its prayers and its gems. A worn one that the
// character can't wear any longer goes into the bag.
void reforge(Player &player, Item item, int typeId);
bool hasRoomToReforge(Player &player, const Item &item, int typeId);  // tells the player when there is not

bool holds(Player &player, int typeId, int count);    // in the bag; tells the player when not
bool payWithAnyGold(Player &player, int64_t amount);  // the bound gold first; false, with an alert, for too little
bool succeeds(Player &player, int percent);

std::vector<int> numbersOf(std::string_view text, char separator);  // of a request's list; -1 for what is no number

}  // namespace localserver
