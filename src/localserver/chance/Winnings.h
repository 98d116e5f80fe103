// What the games of chance share: drawing a prize, the treasure depot that takes the winnings, and the points that paid
// draws earn.
#pragma once

#include <vector>

#include "app/game/data/Prizes.h"
#include "localserver/Answers.h"

namespace localserver {

using Prizes = std::vector<data::Prize>;

int roll(const Player &player, int low, int high);                                        // both included
size_t drawByWeight(const Player &player, const std::vector<data::WeightedPrize> &rows);  // its place, from 0
Prizes summed(const Prizes &prizes);  // each type once, in the order of its first appearance

bool hasDepotRoomFor(Player &player, const Prizes &prizes);  // tells the player when there is not
// Items go to the depot, money and experience straight to the player. Each prize becomes a line of his log.
void stow(Player &player, const Prizes &prizes);

// Into the bag, which has room, without the notice that would tell the prize before its wheel has stopped.
void giveSilently(Player &player, const data::Prize &prize);

void addTreasurePoints(Player &player, int points);

}  // namespace localserver
