/*
 * Draws the depot's items and moves them to the bag, both in the order that items() gives. Each
 * call asks the depot anew, so nothing but the grid is kept between calls.
 */
#include "app/game/panel/shops/TreasureWareHousePanel.h"

#include "app/game/model/ItemMoves.h"
#include "app/game/panel/items/TipActions.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/panel/shops/TreasureCangKU.h"
#include "app/ui/FadeMsgPanel.h"

namespace {

constexpr int COLUMNS = 4;
constexpr float PITCH = 82;

}  // namespace

TreasureWareHousePanel::TreasureWareHousePanel(engine::Widget *scrollView) : grid_(scrollView, COLUMNS, PITCH) {}

ItemQuery::Items TreasureWareHousePanel::items() {
    ItemQuery::Items items = treasureDepot().items();
    // Items with the same time keep the depot's own order, so the sort adds no shuffling among
    // them.
    std::stable_sort(items.begin(), items.end(), [](auto &a, auto &b) { return a->mCreateTime < b->mCreateTime; });
    return items;
}

// Cells that are new pop in.
void TreasureWareHousePanel::updateListView() {
    const ItemQuery::Items shown = items();
    // Has to be read before fill changes it: with 5 cells before and 7 items now, cells 5 and 6
    // pop in.
    const int before = grid_.count();
    grid_.fill(shown.size(), [&](int i, ui::ItemCell &cell) {
        cell.show({.item = shown[size_t(i)], .tip = TipTag::DEPOT});
        if (i >= before) shops::popIn(cell, i);
    });
}

void TreasureWareHousePanel::moveToBagBat(int cellsNeeded) {
    if (ItemQuery::bag().freeCells() < cellsNeeded) return FadeMsgPanel::show_common_msg("背包空间不足");
    // Walks one sorted snapshot while the depot empties, and stops at the first item that can't be
    // moved.
    for (const auto &item : items())
        if (!moveItemInto(ItemQuery::bag(), item->mPosition)) return;
}
