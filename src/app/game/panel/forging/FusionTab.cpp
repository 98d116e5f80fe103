/*
 * Pairs a strengthened piece, the giver, with an unstrengthened one, the heir, and asks the server
 * to fuse them. pick() sorts a tapped piece by its level, redraw() forgets pieces that are gone,
 * and fuse() sends the two places and waits for the heir to change.
 */
#include "app/game/panel/forging/FusionTab.h"

#include "app/game/data/Strengthening.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/SmelterPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/OwnedItems.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "engine/ui/CheckBox.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

FusionTab::FusionTab(SmelterPanel &window)
    : SmelterTab(window, "interface/UI_Smelter_EquipMix"),
      giverSlot_(view(), "ImageView_1818_1_0_0", "Label_1823_1_0_0", dropping(giver_)),
      heirSlot_(view(), "ImageView_1818_0_0_0", "Label_1823_0_0_0", dropping(heir_)) {
    auto *offersFusion = view().get<engine::CheckBox>("CheckBox_AutoBuy_1");
    // The box mirrors a shared setting, which outlives this tab.
    offersFusion->setSelected(resmng::is_show_ronghe_view);
    offersFusion->onChange([](bool on) { resmng::is_show_ronghe_view = on; });
    ui::onPay(view(), "Button_EquipMixOpera", [this] { fuse(); });
    offerRules("Button_EquipMixBrief", "smelter_fuse");
}

void FusionTab::pick(const ItemEntry &item) {
    // A piece at level 5 becomes the giver, one at 0 the heir, so one tap can't fill both places.
    toggle(item->mLevel > 0 ? giver_ : heir_, *item);
}

bool FusionTab::isPicked(const NetItem &item) const {
    return giver_ == ItemRef(item) || heir_ == ItemRef(item);
}

void FusionTab::redraw() {
    for (ItemRef *choice : {&giver_, &heir_})
        if (!choice->exists()) *choice = {};
    giverSlot_.show({.item = giver_.get(), .stars = true});
    heirSlot_.show({.item = heir_.get()});
    // The cost follows from the giver's level but is shown only with an heir chosen. Bound gold
    // isn't counted here, unlike in composing.
    showCost("Label_MixCostGold", heir_.exists() ? data::fusionCost(giver_.level) : 0, role().mGameMoney);
}

void FusionTab::fuse() {
    if (!window_.takeStroke()) return;
    if (!giver_.exists()) return FadeMsgPanel::show_common_msg("请选择已经强化的装备");
    if (!heir_.exists()) return FadeMsgPanel::show_common_msg("请选择未强化的装备");
    NetSend::to_server(scriptmsg::c2s_ronglu_ronghe, giver_.position, heir_.position, "0");
    runBar("LoadingBar_MixFalldownRate");
    // The heir is copied, as the choice may change before the answer. It was picked at level 0, so
    // the same type in the same place with a level above 0 is the result.
    awaitResult([heir = heir_](const NetItem &item) {
        return item.mPosition == heir.position && item.mTypeID == heir.typeId && item.mLevel > 0;
    });
}
