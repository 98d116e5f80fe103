// The monsters that come at certain hours: the three field bosses, the army of the siege, and the dragon of a new
// server's second day. They come once for each opening, also for a player who logs in after its start, or after
// the server's.
#pragma once

#include "app/game/data/Activities.h"

namespace localserver {

class Player;

// Calls them when the event has opened, and sends them away when it is over. To be asked each second.
void watchFoesOf(const Player &player, const data::Activity &activity);

}  // namespace localserver
