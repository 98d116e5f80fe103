// An entry buys one fight. Its price is taken once, at the door, and nothing of it is ever given back. But until the
// fight is won or lost, its time is up, or its player has left it, he goes in again for nothing, whatever has taken him
// out: a broken line, a killed server, midnight, or doors that have shut meanwhile.
//
// Instance::enter and Instance::remember see to it. A door that only shows itself to some, and a window that counts
// tries, must ask for it, too.
#pragma once

#include <string_view>

namespace localserver {

class Player;

// What is left of the time of a fight to which he can come back. 0: he has to pay for it.
int secondsPaid(const Player &player, std::string_view fight);
void setSecondsPaid(Player &player, std::string_view fight, int seconds);

}  // namespace localserver
