// Three tabs over a scrolling grid of items: the bag, and each side of the warehouse.
#pragma once

#include <functional>
#include <string>

#include "app/game/panel/items/ItemLists.h"
#include "app/ui/ItemGrid.h"
#include "app/ui/LayoutView.h"
#include "app/ui/TabGroup.h"
#include "engine/ui/ScrollView.h"

class ItemShelf {
public:
    static constexpr int COLUMNS = 4;
    static constexpr float CELL_SCALE = 1.2f;

    // The tab buttons are "Button_EquipItem", "Button_MedicineItem" and "Button_OtherItem" with `suffix`.
    ItemShelf(const ui::LayoutView &view, std::string_view scrollView, const std::string &suffix = {});

    // `chosen` is called for each tap on a tab, also on the one that shows.
    void onTab(std::function<void()> chosen) { chosen_ = std::move(chosen); }
    void setTab(ItemTab tab);  // without that call
    ItemTab tab() const { return ItemTab(tabs.selected()); }

    // Draws the tab's items behind `reserved` empty cells, and fills the view up with empty places.
    void draw(const std::function<ui::ItemView(const std::shared_ptr<NetItem> &)> &viewOf, size_t reserved = 0);
    const ItemQuery::Items &shown() const { return lists[tab()]; }
    int firstCellInView() const;

    ItemLists lists;
    ui::TabGroup tabs;
    engine::ScrollView *const scroll;
    ui::ItemGrid grid;

private:
    std::function<void()> chosen_;
};

void showPurse(const ui::LayoutView &view);  // the four kinds of money, in the labels that both windows have
