/*
 * Lists damaged equipment with the cost of its repair and passes repair requests to the shop
 * counter. Choosing a tab takes a snapshot of the damaged pieces into listed_; refresh() redraws
 * that snapshot without searching again. A repaired piece therefore stays in view, with its price
 * replaced by a note.
 */
#include "app/game/panel/shops/RepairWindow.h"

#include "app/game/data/ShopPrices.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemQuery.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "native/items/NetItemDef.h"

namespace {

// 0: there is nothing to repair.
int64_t costOf(const NetItem &item) {
    std::shared_ptr<NetItemDef> def = makeItemDefByID(item.mTypeID);
    const data::Durability durability{item.mDuration, item.mDuraMax};
    return def && durability.isWornDown() ? data::repairCost(def->mPrice, durability) : 0;
}

}  // namespace

RepairWindow::RepairWindow(const ShopCounter &counter)
    : Popup("interface/UI_Shop_Repair", Outside::Nothing, "Button_closerepair"),
      counter_(counter),
      rows_(view().get<engine::ListView>("ListView_repairlist"),
            ui::LayoutView("interface/UI_Shop_OperateList").root()) {
    rows_.setEmptyText("没有需要修理的装备");
    for (const char *button : {"Button_equipped", "Button_bag"}) tabs_.add(view().get(button), button);
    tabs_.setRepeat(true);
    tabs_.onSelect([this](int) {
        // The one place where the snapshot is taken. Were refresh() to do it, rows would vanish
        // under the player's finger as pieces are repaired.
        listed_ = wornDown();
        refresh();
        rows_.list()->scrollToTop();
    });
    tabs_.select(0);
    ui::onPay(view(), "Button_repairall", [this] {
        // Searches afresh instead of using listed_, which can still hold pieces that have been
        // repaired since the tab was chosen.
        for (const ItemRef &ref : wornDown()) repair(ref);
    });
}

std::vector<ItemRef> RepairWindow::wornDown() const {
    const ItemQuery pieces = tabs_.selected() == 0 ? ItemQuery::worn() : ItemQuery::bag().ofKind(resmng::isEquipMent);
    std::vector<ItemRef> refs;
    for (const auto &item : pieces.items())
        if (costOf(*item) > 0) refs.emplace_back(*item);
    return refs;
}

void RepairWindow::refresh() {
    // Pieces that are gone must leave before the rows are filled, since fillRow() uses the item
    // behind each ref without a null check.
    std::erase_if(listed_, [](const ItemRef &ref) { return !ref.exists(); });
    rows_.fill(listed_.size(), [this](int i, const ui::LayoutView &row) { fillRow(row, listed_[size_t(i)]); });
}

void RepairWindow::fillRow(const ui::LayoutView &row, const ItemRef &ref) {
    const std::shared_ptr<NetItem> item = ref.get();
    // Worked out anew at each redraw: once it falls to 0, the row reads as repaired and loses its
    // button.
    const int64_t cost = costOf(*item);
    ui::cellIn(*row.get("ImageView_iconboard")).show({.item = item});
    ui::showItemName(row, "Label_itemname", ref.typeId);
    row.setText("Label_price", cost > 0 ? std::to_string(cost) + "金币" : "已修复");
    ui::onPay(row, "Button_fix", [this, ref] { repair(ref); });
    row.setActive("Button_fix", cost > 0);
}

void RepairWindow::repair(const ItemRef &ref) const {
    if (std::shared_ptr<NetItem> item = ref.get()) counter_.repairItem(*item);
}
