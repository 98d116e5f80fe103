// The cards that open the members' shop and maps for some days, and bring flights without limit to members, too.
#pragma once

namespace localserver {

class Player;

bool hasTrialMembership(const Player &player);
bool mayUseMemberServices(const Player &player);  // by a VIP level, or by such a card

}  // namespace localserver
