// The events with opening hours, data::propActivity, as the features that take part in them see them.
#pragma once

#include "app/game/data/Activities.h"
#include "localserver/Rewards.h"

namespace localserver {

bool isRunning(const Player &player, data::Activity::Id event);
bool admits(const Player &player, data::Activity::Id event);  // by its hours and its level; refuses with an alert

Rewards prizesOf(data::Activity::Id event);  // one of each that the calendar promises

}  // namespace localserver
