// Counts of what the engine holds and of what it has done, by which tests find what was left behind and benchmarks find
// work that nobody asked for. Main thread only.
#pragma once

#include <cstdint>

namespace engine {

struct Census {
    // Alive now.
    int64_t nodes = 0, timers = 0;
    // Since the start.
    int64_t arrangements = 0;  // of a box's children
    int64_t textsSet = 0;      // given to a widget, changed or not
    int64_t textsAsked = 0;    // for their size or their glyphs
};

inline Census census;

}  // namespace engine
