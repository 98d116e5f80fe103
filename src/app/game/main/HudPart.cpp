/*
 * Binds layouts and their buttons to the HUD: a loaded layout becomes a child of the part, and its
 * buttons are entered under panel keys before their taps are wired to open or close those panels.
 */
#include "app/game/main/HudPart.h"

#include <cstdint>
#include <memory>

#include "app/game/main/GameUILayer.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/scene/TapSense.h"

using resmng::PanelKey;

ui::LayoutView HudPart::addLayout(std::string_view file, engine::Vec2 anchor, engine::Vec2 place, int z) {
    ui::LayoutView view(file);
    if (!view) return view;
    view.root()->align(anchor, place);
    add(view.take(), z);
    return view;
}

void HudPart::own(const ui::LayoutView &view, std::string_view button, PanelKey key) {
    if (engine::Widget *widget = view.get(button)) hud_.btn_list[key] = widget;
}

void HudPart::opens(const ui::LayoutView &view, std::string_view button, PanelKey key, PanelArgs args) {
    own(view, button, key);
    view.onTap(button, [this, key, args = std::move(args)] { hud_.openPanel(key, args); });
}

void HudPart::toggles(const ui::LayoutView &view, std::string_view button, PanelKey key) {
    own(view, button, key);
    // Copies of the handler share the opening time. It starts so far back that the first tap
    // passes, and closing leaves it alone, so the next tap can open again at once.
    view.onTap(button, [this, key, openedAt = std::make_shared<int64_t>(INT32_MIN)] {
        // The second tap of a double tap doesn't close what the first one has opened.
        if (engine::TapSense::get().touchedAt() - *openedAt < engine::TapSense::DOUBLE_TAP) return;
        if (hud_.removeLayerTbl(key)) return;
        *openedAt = engine::Engine::get().clock().monotonicMs();
        hud_.openPanel(key);
    });
}

ui::Hud &HudPart::layers() const {
    return hud_;
}

std::vector<HudPartRow> &HudPartRow::all() {
    // Built at the first call, so rows entered during static initialisation find it in whatever
    // order the source files come.
    static std::vector<HudPartRow> rows;
    return rows;
}
