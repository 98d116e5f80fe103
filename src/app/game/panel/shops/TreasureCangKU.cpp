/*
 * Shows the items of the treasure store as a grid beside the log of draws. The log is filled once,
 * when the panel is built; updateCangKuItemUI() rebuilds the grid from the item positions that
 * belong to the store. Emptying the store is a request to the server, and the grid changes at the
 * next update.
 */
#include "app/game/panel/shops/TreasureCangKU.h"

#include "app/game/panel/items/TipActions.h"
#include "app/game/panel/shops/DrawLog.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/ItemManager.h"
#include "engine/ui/ListView.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

using namespace resmng;

namespace {

constexpr int COLUMNS = 4;
constexpr float PITCH = 82;

}  // namespace

// The store is a range of positions among the player's items, not a container of its own.
ItemQuery treasureDepot() {
    return ItemQuery::range(ITEM_TREASURE_DEPOT_BEGIN, ITEM_TREASURE_DEPOT_END);
}

TreasureCangKU::TreasureCangKU(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_NewTreasureHunt_CangKu"),
      grid_(view().get("ListView_itemlist2"), COLUMNS, PITCH) {
    view().onTap("Button_PutIntoBag", moveToBagBat);
    showDrawLog(*view().get<engine::ListView>("ListView_itemlist1"), LogOrder::NewestFirst);
    // Counts the rows of the log, so it must come after showDrawLog() has filled them.
    view().setVisible("Label_nolog", view().get<engine::ListView>("ListView_itemlist1")->count() == 0);
    updateCangKuItemUI();
}

void TreasureCangKU::updateCangKuItemUI() {
    std::vector<ui::ItemView> cells;
    for (const auto &item : treasureDepot().items()) {
        // Keeps the type and position by value, so the tap doesn't depend on the loop's item. The
        // position tells the tip which piece is meant.
        auto showTip = [this, type = item->mTypeID, position = item->mPosition] {
            ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(type), position, TipTag::TREASURE_DEPOT);
        };
        cells.push_back({.item = item, .tapped = showTip});
    }
    grid_.fill(cells);
    view().setVisible("Label_empty", cells.empty());
    view().setText("Label_num", std::to_string(cells.size()) + "/" + std::to_string(ITEM_TREASURE_DEPOT_SIZE));
}

void TreasureCangKU::moveToBagBat() {
    NetSend::to_server(scriptmsg::c2s_xb_getitems);
}
