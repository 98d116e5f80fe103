/*
 * Makes the moving signs that show the player where to tap, and holds them back above certain role
 * levels.
 */
#include "app/game/panel/tasks/GuideMarkers.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Hud.h"
#include "native/role/GameRole.h"

namespace guide {

namespace {

constexpr int LAST_LEVEL_WITH_ARROW = 40, LAST_LEVEL_WITH_MARKER = 32;
constexpr ui::FrameEffect MARKER{"dialog", "button%02d.png", 1, 9, 0.15};
constexpr float BOB = 20, SWORD_TILT = 45, HALF_SWORD = 56;
constexpr double BOB_TIME = 0.3;
constexpr int ABOVE_LABEL = 10;

}  // namespace

engine::Action bobbing() {
    return engine::repeatForever(
        engine::sequence({engine::moveBy(BOB_TIME, {BOB, 0}), engine::moveBy(BOB_TIME, {-BOB, 0})}));
}

std::shared_ptr<engine::Node> pointer(bool toTheLeft) {
    auto tip = std::make_shared<engine::Node>();
    auto *sword = tip->add(std::make_shared<engine::Sprite>("#guide_sword.png"));
    sword->setRotation(toTheLeft ? SWORD_TILT + 180 : SWORD_TILT);
    // The node's origin is the spot pointed at, half a sword from the sprite's middle. Pointing
    // right, the sprite swings from -76 to -56 and touches the spot at the end; pointing left, it
    // starts there at 56 and draws back to 76.
    sword->setPosition(toTheLeft ? HALF_SWORD : -HALF_SWORD - BOB, 0);
    sword->run(bobbing());
    return tip;
}

std::shared_ptr<engine::Node> getTaskArrowAnim() {
    // Above level 40 there is no arrow, so callers must be ready for null.
    if (role().mLevel > LAST_LEVEL_WITH_ARROW) return nullptr;
    auto arrow = std::make_shared<engine::Sprite>("interface/big_pucture/dianjizheli.png");
    arrow->setName("Image_taskarrow");
    arrow->setAnchor({0, 0.5});
    arrow->run(bobbing());
    return arrow;
}

void markAnswer(engine::Widget &button) {
    if (role().mLevel > LAST_LEVEL_WITH_MARKER) return;
    button.add(MARKER.looping(), ABOVE_LABEL)->setName("Image_marker");
    // The tracker's arrow gives way to the marker, so that two signs don't compete.
    if (auto *tracker = hudPart<MainTaskPanel>()) tracker->hide_task_arrow();
    info().hide_task_action = true;
}

}  // namespace guide
