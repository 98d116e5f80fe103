/*
 * Copies the main character's values from role() into the widgets of one layout. Each update
 * method reads the present values itself, so callers only tell that something changed, and the
 * order of calls doesn't matter. The portrait is also checked by a timer, which compares what is
 * worn with what was last drawn.
 */
#include "app/game/main/PlayerHead.h"

#include "app/game/main/GameUILayer.h"
#include "app/game/model/Portraits.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {
constexpr double LOOK_AGAIN = 0.5;  // seconds: many messages change what is worn
}

PlayerHead::PlayerHead(GameUILayer &hud) : HudPart(hud), view_(addLayout("interface/UI_Main_SelfInfo", {0, 1})) {
    opens(view_, "Button_callsys", MAIN_BUTTON_INFO);
    opens(view_, "Button_vip", VIP_INFO);
    opens(view_, "Button_recharge", BOTTOM_PAY_INFO);
    toggles(view_, "Button_bufflist", BUFF_INFO);
    updateNameInfo();
    updateLevelInfo();
    updateHPMPInfo();
    updateVipIcon();
    updateUIGS();
    // The lamp is green until a level is reported.
    updateNetWorkdPing(1);
    run(engine::every(LOOK_AGAIN, [this] {
        if (WornLook::of(role()) != look_) updatePortrait();
    }));
}

void PlayerHead::updateNameInfo() {
    view_.setText("Label_username", role().mName);
    updatePortrait();
}

void PlayerHead::updatePortrait() {
    // The look is stored before drawing, so the timer compares with what is on screen. Without a
    // look, the portrait follows from job and gender.
    look_ = WornLook::of(role());
    view_.setPicture("Button_callsys", "#" + (look_ ? look_->head() : portraitOf(role().mJob, role().mGender)));
    if (look_) look_->remember(info().seed_name_, role().mName);
}

void PlayerHead::updateLevelInfo() {
    view_.setText("Label_lvinfo", role().mLevel);
}

void PlayerHead::updateHPMPInfo() {
    view_.setText("Label_hp", role().mHp);
    view_.setText("Label_maxhp", role().mMaxHp);
    view_.setPercent("LoadingBar_hpbar", role().mHp, role().mMaxHp);
    view_.setText("Label_mp", role().mMp);
    view_.setText("Label_maxmp", role().mMaxMp);
    view_.setPercent("LoadingBar_mpbar", role().mMp, role().mMaxMp);
}

void PlayerHead::updateVipIcon() {
    view_.setPicture("ImageView_RedDiamond", "#" + getVipSmallIconName());
}

void PlayerHead::updateUIGS() {
    view_.setText("Label_power", role().mGS);
}

void PlayerHead::updateNetWorkdPing(int level) {
    view_.setVisible("ImageView_green", level == 1);
    view_.setVisible("ImageView_yellow", level == 2);
    // Anything other than 1 and 2, such as 0 or 3, is red, so exactly one lamp is lit.
    view_.setVisible("ImageView_red", level != 1 && level != 2);
}
