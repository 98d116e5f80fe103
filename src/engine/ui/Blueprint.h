// What a layout file's tree says, read and checked once: building it again costs no reading.
#pragma once

#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "engine/ui/Box.h"

namespace engine {

struct Blueprint {
    std::function<std::shared_ptr<Widget>()> make;  // empty when the node could not be read
    std::function<void(Widget &)> common;           // what every kind has
    BoxItem item;
    Vec2 position;
    int z = 0, tag = Node::NO_TAG;
    std::vector<Blueprint> children;
};

// `where` names the file in the mistakes.
Blueprint readBlueprint(const nlohmann::json &node, const std::string &where, std::vector<std::string> &mistakes,
                        int depth = 0);

}  // namespace engine
