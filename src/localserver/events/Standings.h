// Who leads in the contests of events. Of two who have the same score, the one who had it first is ahead, so a race
// is a contest in which all score alike.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace localserver {

class Player;

void setScore(Player &player, const std::string &contest, int64_t score = 1);  // never lowers it
void withdraw(Player &player, const std::string &contest);

// The contest has paid a prize: from now on nobody moves up when somebody ahead of him is deleted.
void settle(const Player &player, const std::string &contest);

// So many names; "" for a place that nobody has.
std::vector<std::string> leadersOf(const Player &player, const std::string &contest, size_t places = 3);

}  // namespace localserver
