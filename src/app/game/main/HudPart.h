// A part of the HUD. It stands at its own corner or edge of the screen and counts from there; what it shows above the
// panels goes to the HUD's other layers.
//
// A HUD is made anew at each map entry: a part reads the client state when it is built, and outlives no map.
#pragma once

#include <string_view>

#include "app/ui/LayoutView.h"
#include "app/ui/Panels.h"
#include "engine/scene/Node.h"

class GameUILayer;

class HudPart : public engine::Node {
public:
    explicit HudPart(GameUILayer &hud) : hud_(hud) {}

protected:
    // With this point of it, from 0 to 1, at `place`.
    ui::LayoutView addLayout(std::string_view file, engine::Vec2 anchor, engine::Vec2 place = {}, int z = 0);

    // The button is the key's own: the panel grows out of it, and it carries the red dot.
    void own(const ui::LayoutView &view, std::string_view button, resmng::PanelKey key);
    void opens(const ui::LayoutView &view, std::string_view button, resmng::PanelKey key, PanelArgs args = {});
    void toggles(const ui::LayoutView &view, std::string_view button, resmng::PanelKey key);  // a second tap closes it

    GameUILayer &hud_;
};
