// The six contests of a new server's first week, as the client state has them.
#pragma once

#include "app/game/panel/events/RewardTier.h"

namespace sprint {

enum Contest : int { TOP_UP = 1, SPENDING, STRENGTHENING, SOUL, GOD_POWER, FAME };

RewardTiers tiers(Contest contest);
std::string status(Contest contest);
int claimable(Contest contest);

}  // namespace sprint
