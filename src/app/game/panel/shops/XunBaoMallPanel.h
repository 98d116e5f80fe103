// The mall for the points that paid rolls and draws earn; on its own, or inside the dice board. A row may be an
// upgrade, which takes a piece from the bag as well.
#pragma once

#include <vector>

#include "app/game/data/Lotteries.h"
#include "app/ui/GoodsList.h"
#include "app/ui/Popup.h"
#include "app/ui/TabGroup.h"

class XunBaoMallPanel : public FeaturePanel {
public:
    explicit XunBaoMallPanel(CloseCallback close);
    XunBaoMallPanel(CloseCallback close, const data::PointsMall &mall);

    void refresh() override { updateJiFen(); }
    void updateJiFen();

private:
    std::vector<int> rowsOfCategory() const;  // their ids: places in the table, from 1
    void list(ui::ScrollPlace place);
    void buy(int id);
    void upgrade(int id, const data::PointsExchange &row);

    const data::PointsMall &mall_;
    ui::TabGroup categories_;
    ui::GoodsList goods_;
    ui::PopupSlot upgrade_;
};
