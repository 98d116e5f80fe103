// The bag: its items in three tabs beside the paper doll, the character's money, and the way to everything that can be
// done with an item (BagActions).
#pragma once

#include <map>
#include <optional>
#include <set>

#include "app/game/panel/items/ItemShelf.h"
#include "app/ui/Popup.h"

class PaperDoll;

class BagPanel : public FeaturePanel {
public:
    explicit BagPanel(CloseCallback close);

    void show() override;
    void refresh() override;  // money, cells and the doll; the grid follows updateBagView()

    // Redraws the grid once after a burst of changes, on the tab of the last one; a removal names none.
    void updateBagView(std::optional<ItemTab> tab);
    void onBodyItemChange(int position);

    // For the guides.
    engine::Widget *cellOf(int typeId) const;           // on the tab that shows; null when there is none
    engine::Node *tips() const { return tips_.get(); }  // null: none is open

private:
    void takeNewMarks();
    void markNewTab();
    void tabChosen();
    void loadItems();
    void updateListView();
    void popIn();
    ui::ItemView createBagItem(const std::shared_ptr<NetItem> &item);
    void openTips(const std::shared_ptr<NetItem> &item);
    void update();

    ItemShelf shelf_;
    PaperDoll *doll_;
    ui::LayoutView add_bag_btn{"interface/UI_AddBag_Btn"};
    std::map<int, int> newItem;  // type id by position
    std::set<int> recycledQualities_{1, 2, 3};
    ui::PopupSlot tips_{ui::PopupSlot::Replace}, dialog_;
    size_t addCells_ = 0;  // 1 while the cell that sells cells stands first
    bool first_in = true;
};
