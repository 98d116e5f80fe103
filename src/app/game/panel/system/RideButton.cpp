/*
 * Sends the ride request and draws the button from horseInfo. An automatic walk is suspended
 * meanwhile: drive() moves the intent from m_bAutoMove to tmpAutoMoveFlag, and walkOn() moves it
 * back. walkOn() can be called from outside or by the timer that drive() starts.
 */
#include "app/game/panel/system/RideButton.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Later.h"
#include "engine/ui/Button.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

namespace {

constexpr engine::Vec2 PLACE{-96, 8};
constexpr double LONGEST_HALT = 1;
constexpr int HALTING = 1;

const HudPartRow row = hudPartRow<RideButton>(corner::RIGHT);

}  // namespace

RideButton::RideButton(GameUILayer &hud)
    : HudPart(hud), driveBtn_(addLayout("interface/UI_Main_Ride", {0.5, 0.5}, PLACE).root()) {
    ui::onTap(driveBtn_, [this] { drive(); });
    refresh();
}

// A walk waits for his new figure, but not for long: where nobody may ride none comes.
void RideButton::drive() {
    NetSend::to_server(scriptmsg::c2s_horseDrive);
    role().m_state = resmng::AVATAR_ACTION_IDLE;
    // A character who was not walking automatically has nothing to resume.
    if (!std::exchange(role().m_bAutoMove, false)) return;
    info().tmpAutoMoveFlag = true;
    ui::later(*this, LONGEST_HALT, walkOn, HALTING);
}

// Unless he has been stopped meanwhile.
void RideButton::walkOn() {
    const bool hasTarget = role().m_bCrossAutoMove || role().m_nTargetX >= 0;
    // The flag is cleared even without a target, so when both the new figure and the timer call
    // this, the second call changes nothing.
    if (std::exchange(info().tmpAutoMoveFlag, false) && hasTarget) role().m_bAutoMove = true;
}

void RideButton::refresh() {
    auto *button = dynamic_cast<engine::Button *>(driveBtn_);
    if (!button) return;
    button->setActive(info().horseInfo.dftHorse > 0);
    button->setNormal(info().horseInfo.driveState == 1 ? "#sysbtn_xiama.png" : "#sysbtn_shangma.png");
}
