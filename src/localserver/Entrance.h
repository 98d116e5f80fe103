// What a client is told when its character comes into the world, and to each map, in the order that it relies on.
#pragma once

namespace localserver {

class Player;

void tellCharacter(const Player &player);  // nothing here needs the game's screen, which the first map entry brings
void tellMap(const Player &player);

}  // namespace localserver
