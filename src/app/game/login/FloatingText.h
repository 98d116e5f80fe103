// A line that rises over a screen and goes by itself: the server has refused or done something.
#pragma once

#include <string_view>

namespace engine {
class Node;
}

void showFloatingText(engine::Node &screen, std::string_view text);
