// Times of day elsewhere: a server and its players may live in different zones.
#pragma once

#include "engine/core/Clock.h"

namespace engine {

int secondsEast(int64_t epochSeconds);  // of UTC, at that moment, where the local times of Clock.h are
LocalTime timeInZone(int64_t epochSeconds, int secondsEast);

}  // namespace engine
