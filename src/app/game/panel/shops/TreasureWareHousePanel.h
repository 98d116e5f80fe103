// The treasure depot as a grid of four columns in a scroll view, oldest items first.
#pragma once

#include "app/game/model/ItemQuery.h"
#include "app/ui/ItemGrid.h"

class TreasureWareHousePanel {
public:
    explicit TreasureWareHousePanel(engine::Widget *scrollView);

    void updateListView();
    // Moves as much as fits; with fewer free cells than `cellsNeeded` it tells the player and moves nothing.
    void moveToBagBat(int cellsNeeded);
    void moveToBagBat() { moveToBagBat(int(items().size())); }  // all or nothing

private:
    static ItemQuery::Items items();

    ui::ItemGrid grid_;
};
