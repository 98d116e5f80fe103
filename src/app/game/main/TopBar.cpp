/*
 * Fills the bar with buttons that open or toggle panels, and shows those of events by flags from
 * the server's data. Parts that need the bar's place give a reason through setAway; the bar slides
 * out with the first reason and returns when the last one ends. The button for top-ups serves two
 * panels in turn, so its key, picture, action and badge are always set together in showCharge.
 */
#include "app/game/main/TopBar.h"

#include "app/game/main/GameUILayer.h"
#include "app/game/model/LimitedSaleState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/ShopDots.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/Badge.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr engine::Vec2 PLACE{-184, -2};
constexpr float WAY_OUT = 650;
constexpr double SLIDE = 0.2;
constexpr int SLIDING = 1;

}  // namespace

TopBar::TopBar(GameUILayer &hud) : HudPart(hud), view_(addLayout("interface/UI_Main_SysButton1", {1, 1}, PLACE)) {
    for (auto [button, key] : {std::pair{"Button_jiang", GIFT_INFO_BTN},
                               {"Button_xinqu", ACTIVITY_ALL_BUTTON},
                               {"Button_tiaozhan", SYS_BTN_CLG},
                               {"Button_shenqi", SHENQITIANBING},
                               {"Button_huodong", HUODONG},
                               {"Button_leiji", LEI_JI_XIAO_FEI}})
        toggles(view_, button, key);
    opens(view_, "Button_liveness", VITALILY);
    own(view_, "Button_xunbao", TREASURE_INFO);  // never seen: it only bears that key's dot
    opens(view_, "Button_qibao", QIBAO);
    opens(view_, "Button_xianshi", LIMITBUY);
    view_.setActive("Button_qibao", IS_DOWNLOAD);
    refreshLimitBuyBtn();
    updateFirstCharge();
    addHuoDong();
    addLeiJiXiaoFei();
}

// Reasons are bits. Target and then Boss give 2 and 6: the bar leaves at 2 and doesn't move at 6.
// When Target ends, 4 remains and it stays away; only 0 brings it back. Followers hear of each
// change, also of those that move nothing.
void TopBar::setAway(Reason reason, bool away) {
    int before = std::exchange(reasons_, away ? reasons_ | reason : reasons_ & ~reason);
    if (before == reasons_) return;
    for (const auto &follower : followers_) follower();
    if (!view_ || (before != 0) == (reasons_ != 0)) return;
    // A slide that is still under way would compete with the new one when reasons change quickly.
    view_.root()->stopByTag(SLIDING);
    view_.root()->run(engine::moveTo(SLIDE, PLACE + engine::Vec2{reasons_ ? WAY_OUT : 0, 0}), SLIDING);
}

// --- what a top-up brings: once the first one's gift, afterwards one a day

void TopBar::updateFirstCharge() {
    // Before the first top-up the daily numbers don't matter. Afterwards, with claimable and
    // claimed, (1, 1) shows the daily button with a badge, (0, 0) shows it without one, and (0, 1)
    // hides it.
    auto [claimable, claimed] = info().daily_reward_info;
    view_.setActive("Button_chong", true);
    if (role().mVFirstCharge <= 0) {
        showCharge(FIRST_CHARGE_INFO, "#sys2btn_shouchong1.png", getFirstChargeStatus() || first_charge_N_icon_tag);
    } else if (claimable > 0 || claimed <= 0) {
        showCharge(DAILY_FIRST_CHARGE, "#sys2btn_richong1.png", claimable > 0);
    } else {
        view_.setActive("Button_chong", false);
    }
}

void TopBar::pointAtFirstCharge() {
    first_charge_N_icon_tag = true;
    updateFirstCharge();
}

void TopBar::showCharge(PanelKey key, const char *picture, bool waits) {
    // Both keys are taken off the list before the button is registered under one of them;
    // otherwise it would still be found under the offer that has passed.
    for (PanelKey one : {FIRST_CHARGE_INFO, DAILY_FIRST_CHARGE}) hud_.btn_list.erase(one);
    own(view_, "Button_chong", key);
    view_.onTap("Button_chong", [this, key] {
        hud_.openPanel(key);
        // Only a tap ends the pointing. The badge is then judged anew and may stay, if a gift is
        // waiting.
        if (std::exchange(first_charge_N_icon_tag, false)) updateFirstCharge();
    });
    view_.setPicture("Button_chong", picture);
    ui::setBadge(view_.get("Button_chong"), waits, &ui::RING);
}

// --- events that the server opens

void TopBar::refreshLimitBuyBtn() {
    view_.setActive("Button_xianshi", stateOf<LimitedSaleState>().LimitBuyIsOpen > 0);
}

void TopBar::addHuoDong() {
    view_.setActive("Button_huodong", info().is_open_huo_dong);
}

void TopBar::addLeiJiXiaoFei() {
    view_.setActive("Button_leiji", info().is_open_leiji_xiao_fei);
}
