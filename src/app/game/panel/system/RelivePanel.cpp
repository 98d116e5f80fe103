/*
 * Offers two ways back to life and turns the choice into a request to the server. make() yields no
 * panel on maps that decide for the dead, and otherwise passes on whether revival on the spot is
 * allowed. Going home sends the request and closes; revival on the spot first checks that
 * permission, then canPay(). Nothing is deducted here.
 */
#include "app/game/panel/system/RelivePanel.h"

#include "app/game/data/Revival.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "app/ui/Paying.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"

using namespace resmng;

namespace {

std::shared_ptr<FeaturePanel> make(FeaturePanel::CloseCallback close, const PanelArgs &args) {
    if (data::decidesForTheDead(info().getNetMap().mMap_ID)) return nullptr;
    return std::make_shared<RelivePanel>(std::move(close), args.num(0, 1) != 0);
}

// Short messages, such as who it was, appear below it.
engine::Vec2 place(const ui::Hud &hud) {
    return {hud.size().width / 2, hud.size().height / 2 + 45};
}

const PanelRow row = panelRow<RelivePanel>(RELIVE_INFO, {.make = make, .place = place});

}  // namespace

RelivePanel::RelivePanel(CloseCallback close, bool onTheSpot)
    : FeaturePanel(std::move(close), "interface/UI_Main_Relive"), onTheSpot_(onTheSpot) {
    view().setText("Label_relive_cancel", cReliveBackToHome);
    view().setText("Label_relive_confirm", cReliveOnTheSpot);
    view().setText("Label_relive_tips", "消耗还魂丹或100元宝  ");
    // The VIP level and the number of free revivals are read once, while the panel is built.
    view().setText("Label_relive_VIPtips", info().current_vip_level > 0
                                               ? "剩余免费复活" + std::to_string(info().left_relive_time) + "次"
                                               : "成为VIP可增加免费复活次数");
    view().onTap("Button_cancel", [this] { goHome(); });
    ui::onPay(view(), "Button_confirm", [this] { reliveHere(); });
}

void RelivePanel::goHome() {
    NetSend::addRelive(TAG_RELIVE_BACK_TO_HOME);
    close();
}

// The panel stays until the server says that the character lives.
void RelivePanel::reliveHere() const {
    // The map's ban is checked first, since no payment lifts it.
    if (!onTheSpot_) return FadeMsgPanel::show_common_msg("此地图禁止原地复活!");
    if (!canPay()) return FadeMsgPanel::show_common_msg(unSlotReliveTip);
    NetSend::addRelive(TAG_RELIVE_ON_THE_SPOT);
}

bool RelivePanel::canPay() {
    // One of the three is enough. A VIP passes whatever left_relive_time says, so the request goes
    // out even when the label shows 0.
    return info().current_vip_level > 0 || role().mVCoin >= data::REVIVAL_PRICE || role().hasReliveDrug();
}
