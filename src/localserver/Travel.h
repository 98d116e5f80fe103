// Brings a player where a window's button leads. The client closes its windows there, and begins the talk.
#pragma once

#include <string>

#include "localserver/world/Ground.h"

namespace localserver {

class Player;

// `whom` is a townsman who stands there, or a monster that is hunted there.
void travel(Player &player, const std::string &map, Tile tile, const std::string &whom = {});

}  // namespace localserver
