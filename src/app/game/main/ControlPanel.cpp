/*
 * Turns one finger on the stick into the touches by which the role walks. A press brings the panel
 * under the finger, each move sets direction and knob, and the end of the touch or of the panel
 * puts both back to rest. finger_ holds the touch in charge from hold to release.
 */
#include "app/game/main/ControlPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "engine/ui/Widget.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

using engine::TouchPhase;
using engine::Vec2;

namespace {

constexpr Vec2 REST{140, 125};
constexpr float RUN_RADIUS = 83, DEAD_ZONE = 30;  // of the knob, from its middle
constexpr float TARGET_FACTOR = 900;              // the character walks towards a point that it never reaches
constexpr int STEP_DISTANCE = 50;
constexpr float SMALL = 0.7f;
constexpr int FAINT = 150;

}  // namespace

ControlPanel::ControlPanel(GameUILayer &hud) : HudPart(hud) {
    ui::LayoutView view = addLayout("interface/UI_Main_WalkArea", {0.5, 0.5}, REST);
    if (!view) return;
    panel_walkarea_ = view.root();
    panel_area_ = view.get("Panel_area");
    knob_ = view.get("Button_walkarea");
    knobRest_ = knob_->position();
    panel_walkarea_->onTouch([this](const engine::Touch &touch) { touched(touch); });
    look(false);
}

void ControlPanel::touched(const engine::Touch &touch) {
    // A second finger while one holds the stick fails the first test, has another id and is
    // ignored.
    if (touch.phase == TouchPhase::Began && finger_ == NO_FINGER) {
        finger_ = touch.id;
        hold(touch.start);
    } else if (touch.id != finger_) {
        return;
    } else if (touch.phase == TouchPhase::Moved) {
        steer(touch.current);
    } else if (touch.phase != TouchPhase::Began) {
        release();
    }
}

void ControlPanel::hold(Vec2 finger) {
    panel_walkarea_->setPosition(ownPoint(finger));
    look(true);
    role().m_bIsInControlPanel = true;
    role().touchScreenBegin(role().getSceenPosition());
}

void ControlPanel::steer(Vec2 finger) {
    Vec2 way = panel_area_->ownPoint(finger) - knobRest_;
    float length = way.length();
    // The knob stops at the rim, the direction stays: 166 points away are halved to 83.
    if (length > RUN_RADIUS) way = way * (RUN_RADIUS / length);
    knob_->setPosition(knobRest_ + way);

    // In the middle it rests, and the finger may stay.
    role().m_bIsInControlPanel = length >= DEAD_ZONE;
    if (length < DEAD_ZONE) return role().touchScreenEnded();
    GameData::m_distance = STEP_DISTANCE;
    // A push of 40 points to the right aims 36000 points to the right of the character.
    role().touchScreenMoved(role().getSceenPosition() + way * TARGET_FACTOR);
}

void ControlPanel::release() {
    finger_ = NO_FINGER;
    knob_->setPosition(knobRest_);
    panel_walkarea_->setPosition(REST);
    look(false);
    role().touchScreenEnded();
    role().m_bIsInControlPanel = false;
}

void ControlPanel::look(bool held) {
    panel_area_->setScale(held ? 1 : SMALL);
    panel_area_->setOpacity(held ? 255 : FAINT);
}

void ControlPanel::onExit() {
    // Leaving with the finger still down must end the walk too, or the role would keep its last
    // target.
    if (finger_ != NO_FINGER) release();
}
