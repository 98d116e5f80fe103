// Strengthening raises equipment level by level, each with a crystal of its own grade. A crystal's row of propItem has
// its rate of success (mac) and the gold that it costs (mac2); a charm's row has the rate that it adds (ac).
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>

namespace data {

constexpr std::array CRYSTALS{10142, 10143, 10144, 10145, 10146, 10147, 10148, 10149, 10150, 10151, 10225, 10226};
constexpr int HIGHEST_STRENGTHENING = int(CRYSTALS.size());
constexpr int BOUND_FIRST_CRYSTAL = 10264;  // serves like the first
constexpr int WEAKEST_CHARM = 10152, HALF_CHARM = 10160, STRONGEST_CHARM = 10161;

// The crystal that takes a piece to this level; 0: there is no such level.
constexpr int crystalFor(int level) {
    return level >= 1 && level <= HIGHEST_STRENGTHENING ? CRYSTALS[size_t(level - 1)] : 0;
}

constexpr bool isCharm(int typeId) {
    return typeId >= WEAKEST_CHARM && typeId <= STRONGEST_CHARM;
}

// Gold, doubled with each level: for moving the level to another piece, and for taking the crystals out again.
constexpr int64_t doubledByLevel(int64_t first, int level) {
    return level < 1 ? 0 : first << (std::min(level, 32) - 1);
}
constexpr int64_t fusionCost(int level) {
    return doubledByLevel(6250, level);
}
constexpr int64_t separationCost(int level) {
    return doubledByLevel(1000, level);
}

}  // namespace data
