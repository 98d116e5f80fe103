#include "app/game/panel/Vitality/RewardUI.h"

#include "app/game/panel/Vitality/VitalityLogic.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemCell.h"

using namespace VitalityData;

RewardUI::RewardUI(const Stage &stage, int state) : FeaturePanel([this] { remove(); }, "interface/UI_zaixianjiangli") {
    view().setText("Label_name", "活跃度奖励");
    view().setVisible("Label_67681", false);
    if (state != NOT_REACHED) view().setText("Label_1_0", state == CLAIMABLE ? "领取" : "已领取");
    view().onTap("Button_queren", [this, id = stage.id, state] { claim(id, state); });
    showItems(stage);
}

void RewardUI::showItems(const Stage &stage) {
    constexpr float PITCH = 100;
    engine::Node &tray = *view().get("ListView_2")->parent();  // the list stays empty
    engine::Vec2 place = engine::Vec2{tray.size().width / 2, tray.size().height / 2} - tray.childOrigin();
    place.x -= PITCH * float(std::ssize(stage.item) - 1) / 2;
    for (const data::Prize &prize : stage.item) {
        if (auto cell = ui::ItemCell::make({.typeId = prize.item.value, .number = prize.count}))
            tray.add(std::move(cell))->align({0.5, 0.5}, place);
        place.x += PITCH;
    }
}

void RewardUI::claim(int stage, int state) {
    if (state == NOT_REACHED) return FadeMsgPanel::show_common_msg("当前活跃度不足");
    if (state == CLAIMED) return FadeMsgPanel::show_common_msg("该奖励已成功领取");
    VitalityLogic::getReward4client(stage);
    close();
}
