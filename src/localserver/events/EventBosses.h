// The monsters that come at certain hours: the three field bosses, the army of the siege, and the dragon of a new
// server's second day. They come once for each opening, also for a player who logs in after its start.
#pragma once

#include "app/game/data/Activities.h"

namespace localserver {

class Player;

void callFoesOf(const Player &player, const data::Activity &activity);  // unless it has none, or they are there

}  // namespace localserver
