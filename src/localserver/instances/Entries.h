// An entry buys one fight. Its price is taken once, at the door, and nothing of it is ever given back. But until the
// fight is won or lost, its time is up, or its player has left it, he goes in again for nothing, whatever has taken him
// out: a broken line, a killed server, midnight, or doors that have shut meanwhile.
//
// Instance::enter and Instance::remember see to it. A door that only shows itself to some, and a window that counts
// tries, must ask for it, too.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace localserver {

class Player;

bool hasEntry(const Player &player, std::string_view fight);  // one that is still good
// What is left of the fight's time. 0: it has no limit. None: he has no entry.
std::optional<int> secondsPaid(const Player &player, std::string_view fight);
void keepEntry(Player &player, std::string_view fight, int seconds);
void useUpEntry(Player &player, std::string_view fight);

// How many of today's are behind him: a fight to which he can come back is one more try.
int triesUsed(const Player &player, std::string_view key, const std::vector<std::string> &fights);

}  // namespace localserver
