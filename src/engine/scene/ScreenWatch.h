// The screen is always 640 high, but its width follows the window. What is placed by it says so here, and stands right
// after every change:
//
//     pinToScreen(*backButton, {0, 1}, {20, -20});                           // in the upper left corner
//     followScreen(*sky, [sky](Size screen) { sky->setSize(screen); });
#pragma once

#include <functional>

#include "engine/core/Types.h"

namespace engine {

class Node;

// Calls `place` now, and whenever the screen has changed while the node lives.
void followScreen(Node &node, std::function<void(Size screen)> place);

// Puts the node `offset` away from a point of the screen (0 to 1), and moves it along with that point from then on,
// wherever it has gone meanwhile. Its parent counts from the screen's lower left corner.
void pinToScreen(Node &node, Vec2 point, Vec2 offset = {});

}  // namespace engine
