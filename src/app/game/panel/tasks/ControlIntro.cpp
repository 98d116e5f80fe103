/*
 * Plays the introduction of the stick and the wheel: both fly to their corners at the same time,
 * then a touch leads from the stick's bubble to the wheel's, and another ends the scene. Each step
 * hands the next one on as a callback.
 */
#include "app/game/panel/tasks/ControlIntro.h"

#include "app/game/main/BottomSkillLayer.h"
#include "app/game/main/ControlPanel.h"
#include "app/ui/Hud.h"
#include "engine/core/Engine.h"

using engine::Vec2;

namespace guide {

namespace {

// Of the parts' own corners, so that they appear side by side.
constexpr Vec2 STICK_START{-240, -130}, WHEEL_START{240, -80};
constexpr Vec2 STICK_BUBBLE{330, 220}, WHEEL_BUBBLE{-300, 220};
constexpr double BEFORE_FLIGHT = 1;

Vec2 placeOf(Vec2 corner) {
    engine::Size screen = engine::Engine::get().screen();
    return {screen.width * corner.x, screen.height * corner.y};
}

}  // namespace

void ControlIntro::start() {
    ControlPanel &stick = *hud_.part<ControlPanel>();
    // Read before raise() changes it, because explainStick() puts the stick back to this depth
    // ahead of the guide's end.
    int depthOfStick = stick.z();
    darken();
    raise(stick, LIT);
    stick.setVisible(true);
    showSlots(false);
    flyIn(stick, corner::BOTTOM_LEFT, STICK_START, [] {});
    flyIn(wheel_, corner::BOTTOM_RIGHT, WHEEL_START, [this, depthOfStick] { explainStick(depthOfStick); });
}

void ControlIntro::flyIn(engine::Node &part, Vec2 corner, Vec2 fromMiddle, std::function<void()> done) {
    // Noted before the part moves, so that it lands in its corner even if the guide ends in
    // mid-flight.
    atEnd([&part, corner] { part.setPosition(placeOf(corner)); });
    part.setPosition(engine::Engine::get().center() + fromMiddle);
    popAndFly(
        part, [corner] { return placeOf(corner); }, BEFORE_FLIGHT, std::move(done));
}

void ControlIntro::explainStick(int depthOfStick) {
    showBubble("按住并移动摇杆，\n控制角色行走！", corner::BOTTOM_LEFT, STICK_BUBBLE);
    onTouch([this, depthOfStick] {
        hud_.part<ControlPanel>()->setZ(depthOfStick);
        explainWheel();
    });
}

void ControlIntro::explainWheel() {
    showBubble("点击可自动寻找\n并攻击怪物!", corner::BOTTOM_RIGHT, WHEEL_BUBBLE);
    onTouch([this] { endAfterTouch(); });
}

}  // namespace guide
