// What all work on equipment has in common.
//
//     Item sword = *player.bag.at(position);
//     setStrengthening(sword, sword.level + 1);
//     player.bag.put(sword);
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "app/game/data/Parting.h"
#include "localserver/Character.h"

namespace localserver {

class Player;
struct Reward;

// Copies of what lies at a position; nothing when a request may not name it.
std::optional<Item> itemInBag(Player &player, int position);
std::optional<Item> equipmentAt(Player &player, int position);  // worn or in the bag

bool mayPartWith(const Player &player, data::Parting way, const Item &item);  // tells the player why not

void setStrengthening(Item &item, int level);        // with what the level adds to a piece of its type
void raiseLevel(Item &item, bool withBoundCrystal);  // by one
void moveLevel(Item &from, Item &to);
void takeLevelOff(Item &item);
std::vector<Reward> crystalsIn(const Item &item);             // one for each level, bound if that one was
constexpr int STAR_SHIFT = 4, STAR_BITS = 0xF << STAR_SHIFT;  // of Item::flags
int starsOf(const Item &item);                                // of holy equipment
int powerOf(const Item &piece);                               // its combat power: whatever compares pieces asks here
int addedPower(const Item &piece);  // the part of it that strengthening, prayers and stars have added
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
