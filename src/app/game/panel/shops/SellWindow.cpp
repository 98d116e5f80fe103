/*
 * Lists the bag's goods by tab, collects what the player ticks and offers it to the shop counter.
 * Ticks live in sell_item_info_list_, apart from the rows, so they survive a redraw. On a sale
 * they move to offered_, which keeps them off the list while the server works; a timer then
 * empties it, and whatever is still in the bag shows again. Rare goods need a confirmation first.
 */
#include "app/game/panel/shops/SellWindow.h"

#include <utility>

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/panel/items/Worth.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/ui/CheckBox.h"
#include "native/items/NetItemDef.h"

using namespace resmng;

namespace {

constexpr int WHITE = 0xFFFFFF, GREEN = 0x00FF00;
// Order of the list by the colour in the item definition, lowest rank first. Two colours share
// rank 1; a colour that is missing here, or an item without a definition, gets LAST_RANK.
constexpr std::pair<int, int> RANK_OF_COLOR[]{{0xFF8A00, 0}, {0xFF00FF, 1}, {0xEE00EE, 1},
                                              {0x00FFFF, 2}, {0x3300FF, 3}, {GREEN, 4}};
constexpr int LAST_RANK = 5;
constexpr double TIME_TO_ANSWER = 2;
constexpr int AWAITING_ANSWER = 1;

int rankOf(const NetItem &item) {
    std::shared_ptr<NetItemDef> def = makeItemDefByID(item.mTypeID);
    for (auto [color, rank] : RANK_OF_COLOR)
        if (def && def->mColor == color) return rank;
    return LAST_RANK;
}

// Merchants ask about cyan things, too.
bool isPrecious(const ItemRef &item) {
    const std::shared_ptr<NetItem> live = item.get();
    const data::PropItem *row = data::propItem.find(item.typeId);
    const bool plain = !row || Quality2color(row->shape) == WHITE || Quality2color(row->shape) == GREEN;
    return !plain || (live && !reasonToKeep(data::Parting::Sale, *live).empty());
}

bool holds(const std::vector<ItemRef> &items, const NetItem &item) {
    return std::find(items.begin(), items.end(), ItemRef(item)) != items.end();
}

}  // namespace

SellWindow::SellWindow(const ShopCounter &counter)
    : Popup("interface/UI_Shop_Sell", Outside::Nothing, "Button_closesell"),
      counter_(counter),
      rows_(view().get<engine::ListView>("ListView_repairlist"), ui::LayoutView("interface/UI_Shop_SellList").root()) {
    rows_.setEmptyText("没有可出售的物品");
    for (const char *button : {"Button_equip", "Button_others"}) tabs_.add(view().get(button), button);
    tabs_.setRepeat(true);
    tabs_.onSelect([this](int) {
        // Ticks don't carry over to another tab, so a sale concerns goods of the tab in view, and
        // askAndSell() can word its question by that tab.
        sell_item_info_list_.clear();
        refresh();
        rows_.list()->scrollToTop();
    });
    tabs_.select(0);

    ui::onPay(view(), "Button_sell", [this] { askAndSell(); });
    view().onTap("Button_selectall", [this] {
        std::string refusal;
        // Ticks whatever may be sold and passes over the rest. However many pieces are refused,
        // one message appears, with the last reason found.
        for (const auto &item : forSale())
            if (const std::string why = tick(ItemRef(*item), true); !why.empty()) refusal = why;
        if (!refusal.empty()) FadeMsgPanel::show_common_msg(refusal);
        refresh();
    });
}

std::vector<std::shared_ptr<NetItem>> SellWindow::forSale() const {
    const bool equipment = tabs_.selected() == 0;
    auto listed = [&](const NetItem &item) {
        // Wings are left out of both tabs, and so are pieces already offered, which could
        // otherwise be ticked and sent a second time.
        return isEquipMent(item.mTypeID) == equipment && !isWing(item.mTypeID) && !holds(offered_, item);
    };
    ItemQuery::Items items = ItemQuery::bag().where(listed).items();
    std::stable_sort(items.begin(), items.end(), [](const auto &a, const auto &b) {
        // Compares rank first, then type, then time of creation: pieces of one type stand
        // together, oldest first. A 0x00FFFF item (rank 2) comes before a green one (rank 4),
        // whatever their types.
        return std::tuple(rankOf(*a), a->mTypeID, a->mCreateTime) < std::tuple(rankOf(*b), b->mTypeID, b->mCreateTime);
    });
    return items;
}

void SellWindow::refresh() {
    // Ticks on items that have left the bag go first, so that neither the totals nor a later sale
    // counts them.
    std::erase_if(sell_item_info_list_, [](const ItemRef &item) { return !item.exists(); });
    const ItemQuery::Items items = forSale();
    rows_.fill(items.size(), [&](int i, const ui::LayoutView &row) { fillRow(row, items[size_t(i)]); });
    showTotals();
}

void SellWindow::fillRow(const ui::LayoutView &row, const std::shared_ptr<NetItem> &item) {
    std::shared_ptr<NetItemDef> def = makeItemDefByID(item->mTypeID);
    ui::cellIn(*row.get("ImageView_iconboard")).show({.item = item, .tip = 0});
    row.setText("Label_itemname", def ? def->mName : "正在获取...");
    row.setColor("Label_itemname", ui::qualityColor(def ? def->mColor : WHITE));
    row.setText("Label_sellmoney", merchantsPriceOf(*item));
    row.setText("Label_kind", priceKindName(item->mItemFlags & ITEM_FLAG_BIND ? PRICE_BOUND_GOLD : PRICE_GOLD));

    auto *box = row.get<engine::CheckBox>("CheckBox_11461");
    box->setSelected(holds(sell_item_info_list_, *item));
    // Keeps a ref and not the item, since the box can be tapped long after the row was filled. A
    // refused tick is taken back in the box as well, which would otherwise differ from the list.
    // Only the totals are redrawn, as the rows stay the same.
    box->onChange([this, box, ref = ItemRef(*item)](bool ticked) {
        const std::string refusal = tick(ref, ticked);
        if (!refusal.empty()) {
            box->setSelected(false);
            FadeMsgPanel::show_common_msg(refusal);
        }
        showTotals();
    });
}

std::string SellWindow::tick(const ItemRef &item, bool ticked) {
    // Removing the item before adding it keeps it in the list at most once, even if "select all"
    // meets a piece that is already ticked. Unticking ends here and gives no refusal.
    std::erase(sell_item_info_list_, item);
    const std::string refusal = ticked ? data::whyKept(data::Parting::Sale, item.typeId, item.level) : "";
    if (ticked && refusal.empty()) sell_item_info_list_.push_back(item);
    return refusal;
}

void SellWindow::showTotals() {
    int64_t gold = 0, boundGold = 0;
    for (const ItemRef &ref : sell_item_info_list_) {
        if (std::shared_ptr<NetItem> item = ref.get())
            (item->mItemFlags & ITEM_FLAG_BIND ? boundGold : gold) += merchantsPriceOf(*item);
    }
    view().setText("Label_iteynumber", gold);
    view().setText("Label_bindmoney", boundGold);
}

void SellWindow::askAndSell() {
    // Without a shop header the counter sends nothing, yet sell() would still clear the ticks and
    // hide the items.
    if (!counter_.npc_info_) return;
    if (sell_item_info_list_.empty()) return FadeMsgPanel::show_common_msg("请选择要出售的物品");
    // One precious piece among the ticked ones is enough for the question; with none the sale goes
    // through at once.
    if (std::none_of(sell_item_info_list_.begin(), sell_item_info_list_.end(), isPrecious)) return sell();
    const bool equipment = tabs_.selected() == 0;
    ui::confirmThen(*this, equipment ? "有可回收或稀有品质装备，确认出售吗？" : "有稀有物品，确认出售吗？",
                    [this] { sell(); });
}

// What the shop refuses comes back into the list.
void SellWindow::sell() {
    // The exchange empties the tick list before the loop, so the refresh() below finds no ticks
    // and shows totals of 0.
    for (const ItemRef &ref : std::exchange(sell_item_info_list_, {})) {
        if (std::shared_ptr<NetItem> item = ref.get()) counter_.sellItem(*item);
        offered_.push_back(ref);
    }
    refresh();
    auto relist = [this] {
        offered_.clear();
        refresh();
    };
    // Nothing here waits for a reply: after the delay, goods that were sold are gone from the bag,
    // and those that weren't are listed again, unticked.
    ui::later(*this, TIME_TO_ANSWER, relist, AWAITING_ANSWER);
}
