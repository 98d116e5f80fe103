// The screen is always 640 high, but its width follows the window. What is placed by it says so here, and stands right
// after every change:
//
//     pinToScreen(*backButton, {0, 1}, {20, -20});                           // in the upper left corner
//     followScreen(*bar, [bar](Size screen) { bar->setSize({screen.width, 20}); });
#pragma once

#include <functional>

#include "engine/core/Types.h"

namespace engine {

class Node;

// Calls `place` now, and whenever the screen has changed while the node lives.
void followScreen(Node &node, std::function<void(Size screen)> place);

// From now on the node moves along with a point of the screen (0 to 1), wherever it has gone meanwhile.
void moveWithScreen(Node &node, Vec2 point = {0.5, 0.5});
// The same, and puts it `offset` away from that point. Its parent counts from the screen's lower left corner.
void pinToScreen(Node &node, Vec2 point, Vec2 offset = {});
void centerOnScreen(Node &node);
void coverScreen(Node &node);  // is always as large as it

}  // namespace engine
