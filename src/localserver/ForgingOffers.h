// Offers of the smith that an event switches on for a character. A bonus of 0, or an empty text, ends them.
#pragma once

#include <string>

namespace localserver {

class Player;

void setForgingEvent(Player &player, int bonusPercent, const std::string &text);  // strengthening succeeds more often
void setArtifactDiscount(Player &player, const std::string &text);

}  // namespace localserver
