/*
 * Takes one strengthened piece, shows what its separation costs and sends the request. A flag set
 * on sending makes the next update let go of the piece, while a separate test watches the bag for
 * the result.
 */
#include "app/game/panel/forging/SeparationTab.h"

#include "app/game/data/Strengthening.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "native/role/GameRole.h"

SeparationTab::SeparationTab(SmelterPanel &window)
    : SmelterTab(window, "interface/UI_Smelter_MysStoneSep", BAG_ONLY),
      slot_(view(), "ImageView_1818_1_0_1", "Label_1823_1_0_1", dropping(piece_)) {
    ui::onPay(view(), "Button_StoneSepOpera", [this] { sendSep(); });
    offerRules("Button_StoneSepBrief", "smelter_separate");
}

bool SeparationTab::takes(const NetItem &item) const {
    return item.mLevel > 0;
}

void SeparationTab::pick(const ItemEntry &item) {
    // Without this, the update after an earlier request would drop the piece picked since.
    sent_ = false;
    toggle(piece_, *item);
}

void SeparationTab::update() {
    if (std::exchange(sent_, false)) piece_ = {};
}

void SeparationTab::redraw() {
    const int64_t cost = piece_.exists() ? data::separationCost(piece_.level) : 0;
    slot_.show({.item = piece_.get(), .stars = true});
    showCost("Label_SepCostGold", cost, role().mGameMoney);
    // Replaces the bare number, so it has to come after showCost.
    view().setText("Label_SepCostGold", std::to_string(cost) + "金币");
}

void SeparationTab::sendSep() {
    if (!piece_.exists()) return FadeMsgPanel::show_common_msg("材料不足");
    sent_ = true;
    NetSend::equipSeparate(piece_.position, piece_.typeId);
    runBar("LoadingBar_StoneSepSuccessRate");
    // The piece is captured by value, because update may empty piece_ before the result is in.
    // Success is the same type in the same place at level 0.
    awaitResult([piece = piece_](const NetItem &item) {
        return item.mPosition == piece.position && item.mTypeID == piece.typeId && item.mLevel == 0;
    });
}
