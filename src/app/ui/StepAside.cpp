/*
 * Places nodes at a share of the screen plus an offset, and looks again every 0.05 seconds whether
 * that place has changed. stepAside() gives keepAt() a rule that picks the second place while a
 * visible window covers the first.
 */
#include "app/ui/StepAside.h"

#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Engine.h"

using engine::Vec2;

namespace ui {

namespace {

constexpr double LOOK_AGAIN = 0.05, GLIDE = 0.1;  // seconds
constexpr int GLIDING = 7260;

}  // namespace

Vec2 HudPlace::on(const Hud &hud) const {
    const engine::Size screen = engine::Engine::get().screen();
    // Only the offset is scaled: corner x 0.5 on a screen 1000 wide, with offset 100 and scale
    // 0.8, gives 500 + 80 = 580.
    return Vec2{corner.x * screen.width, corner.y * screen.height} + offset * hud.global_ui_scale_;
}

std::optional<engine::Rect> windowAt(const Hud &hud, Vec2 point) {
    for (resmng::PanelKey key : hud.panels->keys()) {
        const FeaturePanel &panel = *hud.panels->get(key);
        const engine::Widget *window = panel.view().root();
        if (window && panel.visible() && window->screenArea().contains(point)) return window->screenArea();
    }
    return std::nullopt;
}

void keepAt(const Hud &hud, engine::Node &node, std::function<HudPlace()> place) {
    node.setScale(hud.global_ui_scale_);
    node.setPosition(place().on(hud));
    // Holds the HUD by reference, so the HUD must outlive this action.
    auto follow = [&hud, &node, place = std::move(place), goal = node.position()]() mutable {
        const Vec2 wanted = place().on(hud);
        // Compares with the last goal and not with the node's position, or each look during a
        // glide would start it again.
        if (wanted == std::exchange(goal, wanted)) return;
        node.setScale(hud.global_ui_scale_);
        // The tag stops just the old glide; the repeated look runs without it and goes on.
        node.stopByTag(GLIDING);
        node.run(engine::moveTo(GLIDE, goal), GLIDING);
    };
    node.run(engine::every(LOOK_AGAIN, std::move(follow)));
}

void stepAside(const Hud &hud, engine::Node &node, HudPlace usual, HudPlace aside) {
    // Tests the usual place even while the node is aside, so it returns once the window has gone.
    keepAt(hud, node, [&hud, usual, aside] { return windowAt(hud, usual.on(hud)) ? aside : usual; });
}

}  // namespace ui
