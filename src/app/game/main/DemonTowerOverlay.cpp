/*
 * Fills the shared instance HUD for a floor of the tower. onEnterSYT stores the numbers of the
 * floor, then sets up time, reward and buttons; later calls show kills and tokens against those
 * stored numbers. The button to the next floor ends in climb, which asks for that floor or offers
 * tokens for sale.
 */
#include "app/game/main/DemonTowerOverlay.h"

#include "app/game/data/SimpleItem.h"
#include "app/game/main/InstanceHead.h"
#include "app/game/main/InstanceOverlay.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Amounts.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Question.h"
#include "native/shared/TowerHeights.h"
#include "native/world/NetMap.h"

using std::to_string;

namespace {

constexpr int FLOOR_TIME = 300;  // seconds, for whoever is told of none
const std::string TOP_FLOOR = "锁妖塔" + to_string(resmng::DEMON_FLOORS) + "层";

const HudPartRow row = hudPartRow<DemonTowerOverlay>(corner::TOP_RIGHT);

}  // namespace

void DemonTowerOverlay::onEnterSYT(const resmng::Fields &floor) {
    // Must be set before updateSYT is called below, which does nothing until a floor was entered.
    is_in_SYT = true;
    info().zhan_yao_ling = floor.num(1);
    need_zhan_yao_ling = floor.num(2);
    mon_name_in_syt = floor.text(3);
    mon_num_in_syt = floor.num(4);
    exp_in_next_syt = floor.num(5);

    hudPart<InstanceHead>()->startCopyTime(floor.num(6, FLOOR_TIME), true);
    hudPart<InstanceHead>()->addRewardList({{"经验值", floor.num(0)}});
    addSYTbtn();
    updateSYT(mon_num_in_syt);
}

void DemonTowerOverlay::addSYTbtn() {
    InstanceOverlay &overlay = *hudPart<InstanceOverlay>();
    overlay.onHideTop([] { NetSend::getGiftReward("onExitSYT"); }, InstanceOverlay::UNFINISHED);
    const bool onTop = info().getNetMap().mName == TOP_FLOOR;
    // The top floor has no way up, so the button here and the count of tokens below are left out.
    if (!onTop) overlay.addButton("Button_next", [this] { climb(); });

    const resmng::SimpleItem *token = resmng::simpleItem("斩妖令");
    overlay.view().setVisible("Panel_tokens", true);
    overlay.view().setText("Label_tokensTitle", onTop ? "已是最高层" : "下层需要");
    overlay.view().setVisible("Panel_tokenCount", token && !onTop);
    if (token) overlay.view().setPicture("ImageView_token", "#" + ItemManager::iconName(token->icon_id));
    updateZhanYaoLing();
}

void DemonTowerOverlay::updateSYT(int monstersLeft) {
    if (!is_in_SYT) return;
    bool cleared = monstersLeft <= 0;
    // Of 20 monsters with 5 left this reads 15 / 20. The subtraction is done in 64 bits so that a
    // large negative rest cannot overflow it.
    std::string kills =
        "  ( " + to_string(int64_t(mon_num_in_syt) - monstersLeft) + " / " + to_string(mon_num_in_syt) + " )";
    hudPart<InstanceOverlay>()->showGoal("{color='#00ff00'}" + mon_name_in_syt + "@@" +
                                         (cleared ? "{color='#00ff00'}" : "{color='#ff6d56'}") + kills);
    hudPart<InstanceOverlay>()->setFinished(cleared);
    hudPart<InstanceHead>()->changeSingleTaskColor(cleared);
}

void DemonTowerOverlay::updateZhanYaoLing() {
    auto *tokens = hudPart<InstanceOverlay>()->view().get<engine::Label>("Label_tokens");
    ui::needLabel(tokens, info().zhan_yao_ling, need_zhan_yao_ling);
}

void DemonTowerOverlay::climb() {
    // Holding exactly the needed number is enough. Below it nothing is sent; the player is asked,
    // and agreeing opens the shop.
    if (need_zhan_yao_ling <= info().zhan_yao_ling) return NetSend::getGiftReward("onGoToNextSYT");
    ui::confirmThen(*this, "通关下一层可获得" + to_string(exp_in_next_syt) + "经验，您要购买斩妖令吗？",
                    [] { openPanel(resmng::MALL_INFO, "斩妖令大包"); });
}
