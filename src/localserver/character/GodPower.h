// God power and the demon-subduing points that buy it. Points are a prize like any other: give(player, {{"伏魔值",
// 500}}).
#pragma once

#include <cstdint>

namespace localserver {

class Player;
struct Character;

int godPowerOf(const Character &character);  // 0 to 12
int demonPoints(const Character &character);
void gainDemonPoints(Player &player, int64_t amount);
bool payDemonPoints(Player &player, int64_t amount);  // false, with an alert: it has not enough

}  // namespace localserver
