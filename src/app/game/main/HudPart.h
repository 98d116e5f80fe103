// A part of the HUD. It stands at its own corner or edge of the screen and counts from there; what it shows above the
// panels goes to the HUD's other layers.
//
// A HUD is made anew at each map entry: a part reads the client state when it is built, and outlives no map. Its own
// source file enters it, and others find it by hudPart<ItemOffers>():
//
//     const HudPartRow row = hudPartRow<ItemOffers>(corner::BOTTOM_RIGHT);
#pragma once

#include <string_view>

#include "app/ui/Hud.h"
#include "app/ui/LayoutView.h"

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

    ui::Hud &layers() const;  // the same as hud_, for parts that need nothing of the other parts

    GameUILayer &hud_;
};

// Points of the screen, from 0 to 1.
namespace corner {
constexpr engine::Vec2 TOP_LEFT{0, 1}, TOP{0.5, 1}, TOP_RIGHT{1, 1}, LEFT{0, 0.5}, CENTER{0.5, 0.5}, RIGHT{1, 0.5},
    BOTTOM_LEFT{0, 0}, BOTTOM{0.5, 0}, BOTTOM_RIGHT{1, 0};
}

// Parts that enter themselves are built after those that GameUILayer names.
struct HudPartRow {
    std::shared_ptr<HudPart> (*make)(GameUILayer &hud);
    engine::Vec2 corner;
    int z;

    static std::vector<HudPartRow> &all();
};

template <class Part>
HudPartRow hudPartRow(engine::Vec2 corner, int z = 0) {
    auto make = [](GameUILayer &hud) -> std::shared_ptr<HudPart> { return std::make_shared<Part>(hud); };
    return HudPartRow::all().emplace_back(HudPartRow{make, corner, z});
}
