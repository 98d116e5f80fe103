// The events that come every year, by data::eventDates.
#pragma once

#include <string_view>

namespace localserver {

class Player;

bool isInSeason(const Player &player, std::string_view dates);

}  // namespace localserver
