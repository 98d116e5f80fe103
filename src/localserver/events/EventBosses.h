// The monsters that come at certain hours: the three field bosses, the army of the siege, and the dragon of a new
// server's second day. They come once for each opening, also for a player who logs in after its start, or after
// the server's.
#pragma once

#include <optional>

#include "app/game/data/Activities.h"
#include "app/game/data/Bosses.h"

namespace localserver {

class Player;

// Calls them when the event has opened, and sends them away when it is over. To be asked each second.
void watchFoesOf(const Player &player, const data::Activity &activity);

// For the boss window, which leads to them, too.
bool comesAtItsHour(std::string_view boss);
std::optional<int> secondsUntil(const Player &player, const data::Boss &boss);  // 0: it is there; nothing: never again
void goToEventBoss(Player &player, const data::Boss &boss);

}  // namespace localserver
