// Topping up, and the VIP levels that it leads to. Whoever counts top-ups hears of them as deed::TOPPED_UP; the
// console's "topup 1000" makes one without the payment window.
#pragma once

#include "app/game/data/Vip.h"
#include "localserver/Answers.h"

namespace localserver {

void topUp(Player &player, int ingots);  // credits them, and adds them to Character::toppedUp

int vipLevel(const Character &character);                 // 0 to 12
const data::VipLevel &vipOf(const Character &character);  // its privileges; all 0 for who is no member

constexpr std::string_view FIRST_GIFT_NOTE = "first top-up gift";  // 1: taken

}  // namespace localserver
