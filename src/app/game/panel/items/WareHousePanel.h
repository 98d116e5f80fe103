// The player's warehouse beside the bag. A tap moves an item to the other side; both sides sell further cells.
#pragma once

#include <optional>

#include "app/game/panel/items/ItemShelf.h"
#include "app/ui/Popup.h"

class WareHousePanel : public FeaturePanel {
public:
    explicit WareHousePanel(CloseCallback close);

    void refresh() override;

    // An item has changed: with the next refresh both sides show its tab. A removal names none.
    void updateView(std::optional<ItemTab> tab);

private:
    void loadItems();
    void updateListView();
    void updateBagListView();
    void update();

    ItemShelf stored_, carried_;
    std::optional<ItemTab> nextTab_;
    ui::PopupSlot add_cell_dialog;
};
