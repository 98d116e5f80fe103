// The current map as a small picture with marks. Picture points count right and up from its lower left corner.
#pragma once

#include <optional>

#include "engine/scene/Node.h"

class MiniMapPanel : public engine::Node {
public:
    enum Kind { World = 0, Hud = 1 };  // the HUD's also marks monsters and what lies on the ground
    explicit MiniMapPanel(Kind kind) {}

    void update_mini_npc() {}                                               // marks that don't move
    void update_npc_marks() {}                                              // those that do
    std::optional<engine::Vec2> convert_to_newPoint() const { return {}; }  // the main character, scaled
    float get_scale() const { return 1; }
    engine::Size get_content_size() const { return {}; }  // unscaled
};
