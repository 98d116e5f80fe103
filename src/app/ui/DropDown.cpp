/*
 * Hangs a menu by its top centre from a point under its button, and shifts it left when it would
 * pass the right edge of the screen.
 */
#include "app/ui/DropDown.h"

#include <algorithm>

#include "app/ui/Hud.h"
#include "engine/core/Engine.h"

namespace ui {

namespace {
constexpr float GAP = 4;  // to the button, and to the screen's edge
}

DropDown::DropDown(CloseCallback close, std::string_view layout) : FeaturePanel(std::move(close), layout) {
    if (engine::Widget *menu = view().root()) {
        menu->align({0.5, 1}, {0, 0});
        menu->setTouchable(true);
    }
}

engine::Vec2 DropDown::placeUnder(resmng::PanelKey key, const Hud &hud) {
    const engine::Widget *button = hud.buttonOf(key);
    // Without a button the menu hangs from the middle of the screen.
    if (!button) return engine::Engine::get().center();
    engine::Rect area = button->screenArea();
    return {area.center().x, area.y - GAP};
}

void DropDown::prepare() {
    engine::Widget *menu = view().root();
    if (!menu) return;
    // The distance to the right edge, divided by the scale to get the panel's own units. With room
    // for 100 and a menu 300 wide, it moves by 100 - 150 = -50; with ample room it stays at 0.
    float room = (engine::Engine::get().screen().width - GAP - position().x) / scaleX();
    menu->setPosition(std::min(room - menu->size().width / 2, 0.f), 0);
}

}  // namespace ui
