// What the eye would stumble over: a text that is cut by its own box or by a list, a text that leaves its window, a
// button that lies beside the screen, a window that is wider than it.
#pragma once

#include <string>

namespace engine {

class Node;

// Of all that is seen below `root` and stands still; one line each, "" when all is well.
std::string misfitsBelow(const Node &root);

}  // namespace engine
