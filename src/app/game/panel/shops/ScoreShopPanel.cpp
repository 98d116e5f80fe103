/*
 * Shows the goods of one category at a time and exchanges points for them. The constructor lists
 * the first category and asks the server for the points; update() brings the balance and redraws
 * the list. Until then the balance counts as 0, so goods with a positive cost show as not
 * affordable.
 */
#include "app/game/panel/shops/ScoreShopPanel.h"

#include "app/game/data/Titles.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "native/net/Protocol.h"

namespace {

const PanelRow row = panelRow<ScoreShopPanel>(resmng::SCORE_SHOP);

}  // namespace

ScoreShopPanel::ScoreShopPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_YaBiao_JiFen", "Button_GuanBi"),
      goods_(view().get<engine::ListView>("ListView_NeiRong")) {
    for (const char *button : {"Button_ShiZhuang", "Button_QangHa"}) tabBtns_.add(view().get(button), button);
    tabBtns_.setSound(false);
    tabBtns_.onSelect([this](int) { showItemListView(ui::ScrollPlace::Top); });
    tabBtns_.select(0);
    NetSend::to_server(scriptmsg::c2s_yb_jf);
}

void ScoreShopPanel::update(int points) {
    scoreValue_ = points;
    view().setText("Label_JiFen_1", points);
    // Keeps the scroll place, since a new balance changes what is affordable but not which goods
    // are listed; a change of tab starts at the top instead.
    showItemListView(ui::ScrollPlace::Keep);
}

void ScoreShopPanel::showItemListView(ui::ScrollPlace place) {
    // The tab's index is added to the first category, so the buttons must be added in the order of
    // the category numbers.
    const int category = data::SCORE_CATE_FASHION + tabBtns_.selected();
    std::vector<ui::Goods> cells;
    for (const data::ScoreShopItem &goods : data::propScoreShopItems) {
        if (goods.category != category) continue;
        cells.push_back({.item = {.typeId = goods.itemid},
                         .name = goods.name,
                         .priceTitle = goods.desc,
                         .price = std::to_string(goods.costScore) + "积分",
                         .affordable = scoreValue_ >= goods.costScore,
                         .button = "兑换",
                         .sound = false,
                         .buy = [this, &goods] { exchange(goods.category, goods.itemid, goods.costScore); }});
    }
    goods_.show(cells, place);
}

void ScoreShopPanel::exchange(int category, int typeId, int price) const {
    // Compares with the balance at the time of the tap and spares the server a request that it
    // can't fulfil.
    if (scoreValue_ < price) return FadeMsgPanel::show_common_msg("积分不足");
    NetSend::to_server(scriptmsg::c2s_jf_exc, category, typeId);
}
