// What the HUD shows above the windows should hide as little of them as it can. It has a usual place, and another one
// at an edge of the screen for as long as a window lies there.
//
//     ui::stepAside(hud, *offer, {corner::BOTTOM, {0, 210}}, {corner::BOTTOM_LEFT, {180, 54}});
#pragma once

#include <functional>
#include <optional>

#include "engine/core/Types.h"

namespace engine {
class Node;
}

namespace ui {

class Hud;

struct HudPlace {
    engine::Vec2 corner;  // a point of the screen, from 0 to 1
    engine::Vec2 offset;  // from there; it shrinks with the HUD on a narrow screen

    engine::Vec2 on(const Hud &hud) const;
};

// The area of the open window that covers this point of the screen, if one does.
std::optional<engine::Rect> windowAt(const Hud &hud, engine::Vec2 point);

// The node, a child of one of the HUD's layers, has the HUD's scale and glides to wherever `place` wants it.
void keepAt(const Hud &hud, engine::Node &node, std::function<HudPlace()> place);
void stepAside(const Hud &hud, engine::Node &node, HudPlace usual, HudPlace aside);

}  // namespace ui
