// The six ways to more combat power: their steps, and how far the character has come for his level.
#pragma once

#include <cstdint>

namespace engine {
class ListView;
}

namespace guide {

enum class Growth : uint8_t { Treasure, GodPower, Soul, Wings, Equipment, Artifacts };

bool isRated(Growth growth);    // equipment and artifacts are not
double scoreOf(Growth growth);  // per cent of what is expected, also above 100; 100 where nothing is
bool hasLockedStep(Growth growth);

// One row a step, with the way to its window or the level from which it is open.
void addGrowthSteps(engine::ListView &list, Growth growth);

}  // namespace guide
