/*
 * Turns touches on the scene into walking, with a warning first while the character acts by
 * itself. A new finger goes through warns(), then to the ghosts; if handleTouches declines it and
 * no control panel is in use, its id is kept in steers_. Later phases are compared with that id,
 * so a second finger neither turns nor stops the character.
 */
#include "app/game/main/SceneTouch.h"

#include "app/game/main/AutoSigns.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/TargetHeads.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/scene/Touch.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"

using engine::Touch;
using engine::TouchPhase;
using namespace resmng;

namespace {

constexpr int64_t TAPS_BELONG_TOGETHER = 2;  // seconds

// Lists that a touch beside them closes.
constexpr PanelKey LISTS[]{BUFF_INFO, ACTIVITY_ALL_BUTTON, SYS_BTN_CLG, SHENQITIANBING};

// By what the character does by itself: a tap may only warn. Null while the player steers.
constexpr const char *WARNINGS[]{nullptr, "再次点击场景退出自动寻路", "再次点击场景退出自动打怪"};

}  // namespace

SceneTouch::SceneTouch(GameUILayer &hud) : HudPart(hud) {
    listen([](const Touch &) { return true; },
           [this](const Touch &touch) {
               if (touch.phase == TouchPhase::Began) TouchBeganEvent(touch);
               if (touch.phase == TouchPhase::Cancelled) hud_.targets->closeMenu();
               if (touch.phase == TouchPhase::Began || touch.id != steers_) return;
               if (touch.phase == TouchPhase::Moved) return role().touchScreenMoved(touch.current);
               // Any phase but Began and Moved gets here, Cancelled too, so a steering finger that
               // the system takes away also ends the walk.
               steers_ = NOBODY;
               role().touchScreenEnded();
           });
}

// A finger that touches the ground while another one holds the stick changes no way.
void SceneTouch::TouchBeganEvent(const Touch &touch) {
    if (!warns()) {
        if (!role().m_bIsInControlPanel) role().stopAutoOperation();
        if (!info().getGhostManager().handleTouches(touch.start) && !role().m_bIsInControlPanel) {
            steers_ = touch.id;
            role().touchScreenBegin(touch.start);
        }
    }
    closeLists();
}

// The first tap counts 1 and warns, the second counts 2 and passes. Taps at seconds 100 and 102
// belong together, since a gap of 2 is not above the limit; at 103 the count would start anew and
// warn again.
bool SceneTouch::warns() {
    int64_t now = engine::Engine::get().clock().epochSeconds();
    if (now - std::exchange(last_touch_screen, now) > TAPS_BELONG_TOGETHER) click_count = 0;
    // The result is an index: it must stay within 0 to 2, in the order of WARNINGS.
    const char *warning = WARNINGS[AutoSigns::checkAutoAction()];
    if (warning && ++click_count < 2) {
        FadeMsgPanel::show_common_msg(warning);
        return true;
    }
    click_count = 0;
    return false;
}

void SceneTouch::closeLists() {
    for (PanelKey list : LISTS) hud_.removeLayerTbl(list);
}
