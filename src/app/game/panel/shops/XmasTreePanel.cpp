/*
 * Shows the tree's three gift boxes and the prize for the whole server. The constructor sets up
 * the boxes, counts those in the bag through refresh and asks the server for the tree's state. The
 * stage, progress and prize are filled separately, by updateInfo. Opening a box only sends its
 * grade and the way of paying, so the counts change at a later refresh.
 */
#include "app/game/panel/shops/XmasTreePanel.h"

#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

namespace {

struct GiftBox {
    int grade;
    // Common, for example, leads to ImageView_CommonImg, Button_CommonUse and Button_CommonBuy.
    std::string name;  // in those of its widgets
    int item, price;
};
const GiftBox BOXES[]{{1, "Common", data::GIFT_ITEM_1, data::GIFT_VCOIN_1},
                      {2, "Exquisite", data::GIFT_ITEM_2, data::GIFT_VCOIN_2},
                      {3, "Gorgeous", data::GIFT_ITEM_3, data::GIFT_VCOIN_3}};
// These numbers go to the server as they are, so they can't be renumbered here alone.
enum Way { FROM_BAG = 1, FOR_INGOTS = 2 };

void onOpenGift(int grade, Way way) {
    NetSend::to_server(scriptmsg::c2s_xmastree_open, grade, way);
}

const PanelRow row = panelRow<XmasTreePanel>(resmng::XMAS_TREE);

}  // namespace

XmasTreePanel::XmasTreePanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Xmastree") {
    view().onQuietTap("Button_closebot", [this] { this->close(); });
    view().onTap("Button_1156489", getServerPrize);
    for (const GiftBox &box : BOXES) {
        ui::cellIn(*view().get("ImageView_" + box.name + "Img")).show({.typeId = box.item});
        view().part("ImageView_" + box.name).setText("Label_name", ui::itemName(box.item));
        view().setText("Button_" + box.name + "Buy", std::to_string(box.price) + "元宝代购");
        // Both handlers keep a reference to the box rather than a copy, which holds because BOXES
        // lives as long as the program.
        ui::onPay(view(), "Button_" + box.name + "Use", [&box] { onOpenGift(box.grade, FROM_BAG); });
        ui::onPay(view(), "Button_" + box.name + "Buy", [&box] { onOpenGift(box.grade, FOR_INGOTS); });
    }
    refresh();
    // The bag is known locally, but the stage and the ornaments have to be asked for.
    NetSend::to_server(scriptmsg::c2s_xmastree_info);
}

void XmasTreePanel::refresh() {
    for (const GiftBox &box : BOXES) {
        const int64_t held = ItemQuery::bag().ofType(box.item).count();
        view().part("ImageView_" + box.name).setText("Label_held", "拥有：" + std::to_string(held));
    }
}

// After the last stage that one stays on view.
void XmasTreePanel::updateInfo(int stagesDone, int ornaments) {
    const int stages = int(data::propServerGift.size());
    const bool left = stagesDone >= 0 && stagesDone < stages;
    // The count of finished stages is also the index of the current one. With 4 stages, 1 done
    // shows row 1, while 4 done shows row 3 with the button off. The table needs at least one row.
    const data::ServerGift &stage = data::propServerGift.rows()[size_t(left ? stagesDone : stages - 1)];
    view().setActive("Button_1156489", left);
    view().setVisible("Label_1156526", !left);
    view().setText("Label_ScheduleNum", std::to_string(ornaments) + "/" + std::to_string(stage.need));
    view().setPercent("LoadingBar_ornaments", ornaments, stage.need);
    // The prize row is rebuilt only when the need differs from the last one shown, so the need is
    // what tells one stage from the next.
    if (std::exchange(serverPrizeNeed, stage.need) != stage.need) createServerPrize(stage);
}

void XmasTreePanel::createServerPrize(const data::ServerGift &stage) {
    view().setText("Label_1156484", "饰品数量达到" + std::to_string(stage.need) + "后，全服" +
                                        std::to_string(data::SERVER_PRIZE_LV_LIMIT) + "级以上玩家可领取");
    engine::Widget *row = view().get("Label_1156484_0");
    // Takes out the former stage's prizes, which would otherwise stay in the row beside the new
    // ones.
    row->removeAllChildren();
    for (const data::Prize &prize : stage.item) row->add(ItemManager::getCommontItemView(shops::viewOf(prize)));
}

void XmasTreePanel::getServerPrize() {
    // A level equal to the limit is enough. Below it the player is told at once and nothing is
    // sent.
    if (role().mLevel >= data::SERVER_PRIZE_LV_LIMIT) return NetSend::to_server(scriptmsg::c2s_xmastree_serverprize);
    FadeMsgPanel::show_common_msg("您的等级不足" + std::to_string(data::SERVER_PRIZE_LV_LIMIT) + "级,无法领取奖励");
}
