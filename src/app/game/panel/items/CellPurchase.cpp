/*
 * Builds the count dialogs for buying bag and warehouse cells, each with its own limit, price and
 * send function. The number of bag cells bought is not stored but derived from the bag's present
 * capacity.
 */
#include "app/game/panel/items/CellPurchase.h"

#include "app/game/data/BagCells.h"
#include "app/game/model/GameParam.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/CountDialog.h"
#include "app/ui/FadeMsgPanel.h"

using namespace resmng;

std::shared_ptr<engine::Node> CellPurchase::forBag() {
    const int bought = boughtBagCells();
    if (bought >= data::MOST_BOUGHT_CELLS) {
        FadeMsgPanel::show_common_msg("背包可增加的格子数已到达上限，不能能继续增加。");
        return nullptr;
    }
    // Bag cells are priced by their running number: with 4 bought, a count of 3 prices cells 5 to
    // 7. The price reads the bought number anew each time, while the maximum is fixed when the
    // dialog is made.
    return std::make_shared<ui::CountDialog>(ui::CountDialog::Question{
        .title = "请确定要扩增的背包格子数量",
        .minimum = 0,
        .maximum = data::MOST_BOUGHT_CELLS - bought,
        .tooMany = "超过背包格子限制",
        .price = [](int count) { return data::getGoldByUseNum(boughtBagCells() + 1, boughtBagCells() + count); },
        .accept = NetSend::addBagCell,
        .credit = ItemQuery::bag().ofType(data::CELL_SCROLL).count() * data::CELL_SCROLL_WORTH,
    });
}

std::shared_ptr<engine::Node> CellPurchase::forWarehouse() {
    // Here the price per cell is flat; widening to 64 bits before multiplying keeps it from
    // overflowing.
    return std::make_shared<ui::CountDialog>(ui::CountDialog::Question{
        .title = "请确定要扩增的仓库格子数量",
        .minimum = 0,
        .maximum = ITEM_DEPOT_SIZE,
        .tooMany = "超过仓库格子限制",
        .price = [](int count) { return int64_t(count) * gameParam(AddDepotPrice); },
        .accept = NetSend::addWareHouseCell,
    });
}

int CellPurchase::boughtBagCells() {
    return ItemQuery::bag().capacity() - ITEM_BAG_SIZE;
}

int CellPurchase::nextBagCellPrice() {
    return data::getGoldByUseNum(boughtBagCells() + 1, boughtBagCells() + 1);
}
