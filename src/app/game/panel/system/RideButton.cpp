#include "app/game/panel/system/RideButton.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "engine/ui/Button.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

namespace {

constexpr engine::Vec2 PLACE{-96, 8};

const HudPartRow row = hudPartRow<RideButton>(corner::RIGHT);

// A walk goes on once the character's new figure has come.
void drive() {
    NetSend::to_server(scriptmsg::c2s_horseDrive);
    role().m_state = resmng::AVATAR_ACTION_IDLE;
    info().tmpAutoMoveFlag = std::exchange(role().m_bAutoMove, false);
}

}  // namespace

RideButton::RideButton(GameUILayer &hud)
    : HudPart(hud), driveBtn_(addLayout("interface/UI_Main_Ride", {0.5, 0.5}, PLACE).root()) {
    ui::onTap(driveBtn_, drive);
    refresh();
}

void RideButton::refresh() {
    auto *button = dynamic_cast<engine::Button *>(driveBtn_);
    if (!button) return;
    button->setActive(info().horseInfo.dftHorse > 0);
    button->setNormal(info().horseInfo.driveState == 1 ? "#sysbtn_xiama.png" : "#sysbtn_shangma.png");
}
