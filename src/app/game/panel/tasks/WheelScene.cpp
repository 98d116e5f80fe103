/*
 * Provides the building blocks from which guide scenes about the controls are put together. darken
 * puts the scene on the stage and registers the clearing up; the helpers for pages and flying
 * nodes add their own through atEnd, so that an early end also leaves the controls in order.
 * Touches reach a scene through the HUD's single guide_call_back, which onTouch replaces with the
 * next step.
 */
#include "app/game/panel/tasks/WheelScene.h"

#include <utility>

#include "app/game/main/BottomSkillLayer.h"
#include "app/game/panel/tasks/GuideState.h"
#include "app/ui/Hud.h"
#include "app/ui/LayoutView.h"
#include "app/ui/OpenPanels.h"
#include "engine/scene/ScreenWatch.h"

using namespace engine;

namespace guide {

namespace {

constexpr int DIMMER = 998, SCENE = 1001, ABOVE_MESSAGES = 51, BUBBLE = 11;  // depths
constexpr int DIMMER_OPACITY = 200;
constexpr float SEED = 0.1f, OVERSHOOT = 0.1f;
constexpr double FLIGHT = 0.5, LIGHT_TIME = 2;

}  // namespace

WheelScene::WheelScene(ui::Hud &hud) : Guide(hud), wheel_(*hud.part<BottomSkillLayer>()) {}

bool WheelScene::mayStart() const {
    return hud_.bg_layer_->visible() && !hud_.panels->window();
}

// The controls' own layer comes to the front, and the dimmer stands in it: only so can a control be lit.
void WheelScene::darken() {
    raise(*hud_.bg_layer_, ABOVE_MESSAGES);
    // LIT is 999 and the dimmer 998, so the wheel stands just in front of it, and the scene at
    // 1001 before both.
    raise(wheel_, LIT);
    wheel_.setVisible(true);
    auto dimmer = resmng::createAcolorlayer({0, 0, 0}, DIMMER_OPACITY, true);
    hud_.bg_layer_->addChild(dimmer, DIMMER);
    hud_.bg_layer_->addChild(shared(), SCENE);
    atEnd([this, dimmer] {
        showIcon();
        dimmer->remove();
        // The callback belongs to this scene and must not outlive it.
        hud_.guide_call_back = nullptr;
    });
}

void WheelScene::addPassingLight() {
    addLight(*this)->run(sequence({delay(LIGHT_TIME), removeSelf()}));
}

void WheelScene::showPage(int page) {
    atEnd([this] { wheel_.turnBack(); });
    wheel_.lookAt(page);
}

void WheelScene::onTouch(std::function<void()> step) {
    hud_.guide_call_back = std::move(step);
}

void WheelScene::endAfterTouch() {
    // The end is run as an action, not on the spot, so the dimmer is still there while the touch
    // is being handled.
    run(call([this] { end(); }));
}

void WheelScene::popAndFly(Node &node, std::function<Vec2()> target, double wait, std::function<void()> done) {
    float scale = hud_.global_ui_scale_;
    node.setScale(SEED);
    ActionHandle growth = node.run(sequence({scaleTo(0.1, scale + OVERSHOOT), scaleTo(0.2, scale)}));
    atEnd([node = node.shared(), growth, this] {
        // If the scene ends during the growth, the node is stopped and set to its full size
        // instead of staying half grown.
        node->stop(growth);
        node->setScale(hud_.global_ui_scale_);
    });
    // The wait runs beside the growth, which takes 0.3 seconds; a shorter wait lets the node fly
    // while it still grows.
    run(sequence({delay(wait), call([this, &node, target = std::move(target), done = std::move(done)] {
                      auto fly = [&node, from = node.position(), target](Node &, float share) {
                          // The start is fixed when the flight begins, but the target is asked at
                          // each step. Halfway from (0, 0) to (100, 40) the node is at (50, 20);
                          // if the target moves, the rest of the path bends towards it.
                          node.setPosition(from + (target() - from) * share);
                      };
                      run(sequence({tween(FLIGHT, 0, 1, fly), call(done)}));
                  })}));
}

void WheelScene::showBubble(std::string_view text, Vec2 corner, Vec2 offset) {
    if (bubble_) bubble_->remove();
    ui::LayoutView view("interface/UI_Guide_Bubble");
    view.setText("Label_bubble", text);
    bubble_ = add(view.take(), BUBBLE);
    bubble_->setAnchor({0.5, 0.5});
    pinToScreen(*bubble_, corner, offset);
}

void WheelScene::hideIconIn(Widget &slot) {
    if (slot.children().empty()) return;
    // Only the first child is hidden, and it is held by a shared pointer so that showIcon can
    // reach it even if the slot has dropped it.
    hiddenIcon_ = slot.children().front();
    hiddenIcon_->setVisible(false);
}

void WheelScene::showIcon() {
    // The exchange forgets the icon, so a second call, such as the one at the end of the scene,
    // does nothing.
    if (auto icon = std::exchange(hiddenIcon_, nullptr)) icon->setVisible(true);
}

Widget &WheelScene::onWheel(std::string_view name) const {
    auto *widget = wheel_.find<Widget>(name);
    // A missing widget throws here, with its name, so callers can use the reference unchecked.
    if (!widget) throw std::logic_error("the skill wheel has no " + std::string(name));
    return *widget;
}

std::vector<Widget *> WheelScene::pageArrows() const {
    return {&onWheel("ImageView_lift"), &onWheel("ImageView_right")};
}

void WheelScene::showSlots(bool shown) const {
    onWheel("Panel_skillboard").setVisible(shown);
    for (Widget *arrow : pageArrows()) arrow->setVisible(shown);
}

}  // namespace guide
