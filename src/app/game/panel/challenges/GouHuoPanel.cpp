/*
 * Lists the wines of one constant table, a row for each, and turns taps into requests to buy,
 * merge or drink. The constructor fills the rows once with names, captions and handlers; refresh
 * then rewrites only what changes with the player's bag and level. Merging and drinking look up
 * the stock at the moment of the tap, so they don't rely on the numbers on display. The counter
 * comes separately, through showCounter, when the panel is opened or addressed again.
 */
#include "app/game/panel/challenges/GouHuoPanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/CountDialog.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "engine/ui/Layout.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

struct Wine {
    int typeId, factor;
    const char *description;
};
// The order matters: a row's merge button uses up the wine one entry before it, and refresh pairs
// rows with entries by index.
constexpr Wine WINES[]{
    {10139, 1, "每瓶酒可以获得60次经验奖励"},
    {10284, 2, "5瓶杜康酒可以合成一瓶杜康酒(5年)"},
    {10285, 4, "5瓶杜康酒(5年)可以合成一瓶杜康酒(10年)"},
    {10286, 8, "5瓶杜康酒(10年)可以合成一瓶杜康酒(20年)"},
};
// The level and the five bottles also stand as plain text in the captions and descriptions, which
// must change along with these numbers.
constexpr int LEVEL = 40, HIGHEST_COUNTED_LEVEL = 80, BOTTLES_A_MERGE = 5, PRICE = 10, SECONDS_A_SIP = 6;

// Levels above 80 count as 80. Level 50 with factor 2 gives 50 * 50 * 64 * 2 / 10 = 32000, which
// refresh divides by 6 to show 5333. Dividing last loses the least to rounding, and the largest
// product, 3276800, fits an int.
int getExpPerSecond(int factor) {
    int level = std::clamp(role().mLevel, 0, HIGHEST_COUNTED_LEVEL);
    return level * level * 64 * factor / 10;
}

// One bottle, from whichever stack comes first.
void drink(int typeId) {
    OwnedItems stock = getItemNumByID(typeId);
    // This check must come before front(), which needs at least one stack.
    if (stock.number <= 0) return FadeMsgPanel::show_common_msg("物品数量不足");
    NetSend::useItem(stock.items.front()->mPosition, typeId);
}

void merge(int typeId) {
    OwnedItems stock = getItemNumByID(typeId);
    if (stock.number < BOTTLES_A_MERGE) return FadeMsgPanel::show_common_msg("物品数量不足！");
    std::string positions;
    // All stacks are named, not just enough for five bottles, and each goes in front of the
    // earlier ones: positions 3 and 7 become "7,3,", with a comma at the end.
    for (const auto &stack : stock.items) positions.insert(0, std::to_string(stack->mPosition) + ",");
    NetSend::to_server(scriptmsg::c2s_item_merge, typeId, 0, positions);
}

// What the fire's keeper has said: its code, and the counter.
void showCounter(FeaturePanel &panel, const PanelArgs &npcAndText) {
    static_cast<GouHuoPanel &>(panel).update(Fields(npcAndText.text(1), ",").text(1));
}

const PanelRow row = panelRow<GouHuoPanel>(GOUHUO_INFO, {.opened = showCounter, .again = showCounter});

}  // namespace

GouHuoPanel::GouHuoPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_drink"),
      list_item_(view().get<engine::ListView>("ListView_316865"), ui::LayoutView("interface/UI_drink2").root()) {
    view().onQuietTap("Button_closebot", [this] { this->close(); });
    // The rows must exist before refresh, which loops over as many as the list holds.
    list_item_.fill(std::size(WINES), [this](int i, const ui::LayoutView &row) { fillRow(size_t(i), row); });
    refresh();
}

void GouHuoPanel::fillRow(size_t grade, const ui::LayoutView &row) {
    const Wine &wine = WINES[grade];
    if (const data::PropItem *item = data::propItem.find(wine.typeId)) {
        ui::cellIn(*row.get("ImageView_316874")).show({.typeId = wine.typeId});
        row.root()->setName(item->name);
        row.setText("Label_316875", item->name);
        row.setText("Label_316885", wine.description);
    }
    row.setText("Label_316879", grade ? "合成" : "购买");
    // The first row has no lower wine to merge and opens the purchase instead; row 2 merges
    // bottles of entry 1 into its own wine.
    ui::onPay(row, "Button_316878", [this, grade] { grade ? merge(WINES[grade - 1].typeId) : addBuyDialog(); });
    // Holding the wine by reference is sound because the table lives as long as the program.
    ui::onPay(row, "Button_316876", [&wine] { drink(wine.typeId); });
}

void GouHuoPanel::refresh() {
    const bool mayDrink = role().mLevel >= LEVEL;
    for (int i = 0; i < list_item_.count(); ++i) {
        const ui::LayoutView row = list_item_.row(i);
        row.setText("Label_316881", getItemNumByID(WINES[i].typeId).number);
        row.setText("Label_331251", mayDrink ? "每次经验:" : "需要40级");
        row.setColor("Label_331251", engine::Layout::color(mayDrink ? "good" : "bad"));
        row.setVisible("Label_331252", mayDrink);
        row.setText("Label_331252", getExpPerSecond(WINES[i].factor) / SECONDS_A_SIP);
    }
}

void GouHuoPanel::update(const std::string &counter) {
    view().setText("Label_316884", counter);
}

void GouHuoPanel::addBuyDialog() {
    add_dialog_.open(*this, [] {
        return std::make_shared<ui::CountDialog>(ui::CountDialog::Question{
            .title = "购买的杜康酒数量(优先扣绑定元宝)",
            .price = [](int count) { return int64_t(count) * PRICE; },
            .accept = [](int count) { NetSend::to_server(scriptmsg::c2s_buy_dukangjiu, count); },
            .staysOpen = true});
    });
}
