// Painting is most of what a test without a window costs. Where nobody will look, every picture can be a blank: it has
// the size and the foot of the real one, and everything else happens as always.
#pragma once

#include <atomic>

#include "engine/graphics/Image.h"

namespace engine {

inline std::atomic<bool> paintsBlanks = false;

inline Image blank(int width = 4, int height = 4) {
    return Image(width, height, 0xffffffff);
}

}  // namespace engine
