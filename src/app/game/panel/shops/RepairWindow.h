// Has worn-down equipment repaired by the shop that it stands in. A piece keeps its row until a tab is chosen again.
#pragma once

#include <vector>

#include "app/game/model/ItemRef.h"
#include "app/game/panel/shops/ShopCounter.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

class RepairWindow : public ui::Popup {
public:
    explicit RepairWindow(const ShopCounter &counter);

    void refresh() override;

private:
    std::vector<ItemRef> wornDown() const;  // of this tab
    void fillRow(const ui::LayoutView &row, const ItemRef &ref);
    void repair(const ItemRef &ref) const;

    const ShopCounter &counter_;
    ui::TabGroup tabs_;
    ui::RowList rows_;
    std::vector<ItemRef> listed_;
};
