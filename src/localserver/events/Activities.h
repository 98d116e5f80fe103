// The events with opening hours, data::propActivity, as the features that take part in them see them.
#pragma once

#include <optional>

#include "app/game/data/Activities.h"
#include "localserver/Rewards.h"

namespace localserver {

bool isRunning(const Player &player, data::Activity::Id event);
int secondsUntil(const Player &player, const data::Activity &event);  // 0: it runs
// The minute of the day at which it has opened; nothing while it doesn't run.
std::optional<int> openingOf(const Player &player, const data::Activity &event);
// By its hours and its level; refuses with an alert.
bool admits(const Player &player, const data::Activity &event);
bool admits(const Player &player, data::Activity::Id event);

Rewards prizesOf(data::Activity::Id event);  // one of each that the calendar promises

}  // namespace localserver
