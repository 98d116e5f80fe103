// Who rules the royal city. His statue stands in Ostmar; his throne is taken in the war for the palace.
#pragma once

#include <string>

namespace localserver {

class Player;
class World;

const std::string &lordOfCity(World &world);  // "": nobody
bool isOfRulingGuild(const Player &player);
int favourOfLord(const Player &player);  // yesterday's worships less its despises
void crown(const Player &player);

}  // namespace localserver
