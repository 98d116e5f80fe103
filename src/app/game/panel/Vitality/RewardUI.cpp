/*
 * Lists the prizes of one stage in a popup and answers its button by the state the popup was
 * opened with. That state is captured once: points or claims that arrive later don't change what
 * this popup says or does. Only a claimable stage leads to a request, after which the popup closes
 * without waiting for the reply.
 */
#include "app/game/panel/Vitality/RewardUI.h"

#include "app/game/panel/Vitality/VitalityLogic.h"
#include "app/game/panel/rewards/RewardGoodsPanel.h"
#include "app/ui/Backdrop.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/ui/ListView.h"

using namespace VitalityData;

RewardUI::RewardUI(const Stage &stage, int state) : FeaturePanel([this] { remove(); }, "interface/UI_zaixianjiangli") {
    ui::darkenBehind(*this);
    view().setText("Label_name", "活跃度奖励");
    view().setVisible("Label_67681", false);
    // For a stage that isn't reached the button keeps the text of the layout.
    if (state != NOT_REACHED) view().setText("Label_1_0", state == CLAIMABLE ? "领取" : "已领取");
    view().onTap("Button_queren", [this, id = stage.id, state] { claim(id, state); });
    showItems(stage);
}

void RewardUI::showItems(const Stage &stage) {
    std::vector<Gift> items;
    for (const data::Prize &prize : stage.item) items.push_back({prize.item.value, prize.count});
    auto *list = view().get<engine::ListView>("ListView_2");
    list->append(std::make_shared<RewardGoodsPanel>(list->size(), items));
}

void RewardUI::claim(int stage, int state) {
    if (state == NOT_REACHED) return FadeMsgPanel::show_common_msg("当前活跃度不足");
    if (state == CLAIMED) return FadeMsgPanel::show_common_msg("该奖励已成功领取");
    VitalityLogic::getReward4client(stage);
    close();
}
