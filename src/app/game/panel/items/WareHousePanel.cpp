/*
 * Shows the warehouse and the bag side by side and moves a tapped item across. A change only
 * leaves a note through updateView; the next refresh turns it into new lists, tabs and cells, so
 * several changes in between cost one rebuild. Cell counts and purse are renewed by each refresh,
 * after the lists, because the counts are taken from them.
 */
#include "app/game/panel/items/WareHousePanel.h"

#include <utility>

#include "app/game/model/ItemMoves.h"
#include "app/game/model/ItemRef.h"
#include "app/game/panel/items/CellPurchase.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

namespace {

// Cells whose tap moves the item into that store.
auto movingInto(ItemQuery (*store)()) {
    // The store is kept as a function and asked only when the tap comes, so the move uses a fresh
    // query.
    return [store](const std::shared_ptr<NetItem> &item) {
        const auto move = [store, ref = ItemRef(*item)] {
            // The cell may still show an item that has gone meanwhile; such a tap does nothing.
            if (ref.exists()) moveItemInto(store(), ref.position);
        };
        return ui::ItemView{.item = item, .stars = true, .tapped = move};
    };
}

std::string cellsText(const ItemShelf &side, const ItemQuery &store) {
    // Used cells come first, then the capacity: 12 items in 40 cells give "12/40".
    return std::to_string(side.lists.size()) + "/" + std::to_string(store.capacity());
}

const PanelRow row = panelRow<WareHousePanel>(resmng::WARE_HOUSE_INFO);

}  // namespace

WareHousePanel::WareHousePanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_WareHouse_BG_New", "Button_CloseWareHouse"),
      stored_(view(), "ScrollView_WareHouseCell", "_WareHouse"),
      carried_(view(), "ScrollView_BagCell", "_Bag") {
    stored_.tabs.setSound(false);
    stored_.onTab([this] { updateListView(); });
    carried_.onTab([this] { updateBagListView(); });
    view().onTap("Button_AddWareHouseCell", [this] { add_cell_dialog.open(*this, CellPurchase::forWarehouse); });
    view().onTap("Button_AddBagCell", [this] { add_cell_dialog.open(*this, CellPurchase::forBag); });
    // Sets the first note; without it the refresh below would load and draw no items.
    updateView(ItemTab::Equipment);
    refresh();
}

void WareHousePanel::updateView(std::optional<ItemTab> tab) {
    // A named tab wins, then one already noted, then the current one. An item change followed by a
    // removal thus keeps the item's tab, and a removal alone still causes a rebuild.
    nextTab_ = tab.value_or(nextTab_.value_or(stored_.tab()));
}

void WareHousePanel::refresh() {
    // Taking the note also clears it, so a refresh without a change goes straight to update().
    if (const std::optional<ItemTab> tab = std::exchange(nextTab_, std::nullopt)) {
        loadItems();
        stored_.setTab(*tab);
        carried_.setTab(*tab);
        updateListView();
        updateBagListView();
    }
    update();
}

void WareHousePanel::loadItems() {
    stored_.lists = ItemLists(ItemQuery::warehouse(), ItemLists::Order::Warehouse);
    carried_.lists = ItemLists(ItemQuery::bag(), ItemLists::Order::Warehouse);
}

void WareHousePanel::updateListView() {
    stored_.draw(movingInto(ItemQuery::bag));
}

void WareHousePanel::updateBagListView() {
    carried_.draw(movingInto(ItemQuery::warehouse));
    // Each redraw sends the bag back to its top; the warehouse side isn't scrolled here.
    carried_.scroll->scrollToTop();
}

void WareHousePanel::update() {
    view().setText("Label_WareHouseCells", cellsText(stored_, ItemQuery::warehouse()));
    view().setText("Label_BagCells", cellsText(carried_, ItemQuery::bag()));
    showPurse(view());
}
