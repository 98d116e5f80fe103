// How large the first window opens, in pixels.
#pragma once

#include <utility>

namespace engine {

using WindowSize = std::pair<int, int>;  // width, height

// Where the desktop leaves this much room: the usual size, larger on a fine screen, smaller on a small one.
WindowSize firstWindowIn(WindowSize room);

WindowSize firstWindow();  // on this machine's screen

}  // namespace engine
