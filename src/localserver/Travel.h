// Brings a player somewhere: the one way for all that is neither a step, nor a portal, nor an instance. There his
// client ends whatever he was about, closes its windows, and begins the talk.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "localserver/world/Ground.h"

namespace localserver {

class Map;
class Player;

bool mayTravel(const Player &player);  // false, with an alert: dead, or in an instance
// Whether his client may name any place there: behind other doors somebody asks for something.
bool isWithinReach(const Player &player, const std::string &map);

// A flight that he has asked for. It costs half of an escort's wages, and what `pay` takes when all else is well. No
// tile: where one arrives on that map. `whom` is a townsman who stands there, or a monster that is hunted there.
// False: he has not flown. Who is there already doesn't, and so a second tap on a slow line costs nothing.
bool travel(Player &player, const std::string &map, std::optional<Tile> tile = {}, const std::string &whom = {},
            const std::function<bool()> &pay = nullptr);

// Unasked and at no cost: by a townsman's door, a scroll or a friend. False: he was there already.
bool bring(Player &player, const std::string &map, std::optional<Tile> tile = {}, const std::string &whom = {});

// The place itself, or one beside it where neither he nor a townsman hides the other.
Tile placeInSight(const Map &map, Tile wanted);

}  // namespace localserver
