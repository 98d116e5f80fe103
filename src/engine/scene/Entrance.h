// Rows, cards or cells that come in one after another.
#pragma once

#include <string>
#include <vector>

#include "engine/core/Types.h"

namespace engine {

class Node;

struct Entrance {
    Vec2 from;              // slides in from here, relative to its place; {0, 0}: pops up where it is
    double step = 0.07;     // seconds from one to the next
    double seconds = 0.15;  // of the movement
    double wait = 0;        // before the first one
    std::string part;       // the child that moves within its row; "": the row itself
};

// Hides all of them at once. Lists and boxes keep their places meanwhile.
void enterStaggered(const std::vector<Node *> &rows, const Entrance &entrance);

}  // namespace engine
