// Topping up, and the VIP levels that it leads to. A feature that counts top-ups adds a row:
//
//     const TopUpWatchers watchers{{[](Player &player, int ingots) { addProgress(player, ingots); }}};
//
// The console's "topup 1000" tops up without the payment window.
#pragma once

#include "app/game/data/Vip.h"
#include "localserver/Answers.h"

namespace localserver {

// Credits the ingots, adds them to Character::toppedUp, and tells the watchers.
void topUp(Player &player, int ingots);

struct TopUpWatcher {
    void (*toppedUp)(Player &player, int ingots);
};
using TopUpWatchers = Rows<TopUpWatcher>;

int vipLevel(const Character &character);                 // 0 to 12
const data::VipLevel &vipOf(const Character &character);  // its privileges; all 0 for who is no member

}  // namespace localserver
