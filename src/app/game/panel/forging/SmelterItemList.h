// The list at the left of a forging window: one of the player's items a row, of which any number are marked as chosen.
#pragma once

#include "app/game/panel/forging/ForgePage.h"
#include "app/ui/RowList.h"

struct SmelterItemCell {
    ItemEntry item;
    std::string caption = {};  // of the value below the name; without one the name stands alone
    int64_t value = 0;
    int64_t number = 0;  // on the icon, instead of the item's own count
    int gained = 0;      // combat power, which tells equal pieces apart; 0 isn't shown

    static SmelterItemCell plain(const ItemEntry &item);  // equipment has its strengthening as the value
};

class SmelterItemList {
public:
    // A tap on a row gives its item as it is now, and does nothing when that has gone. One on the icon shows the tip,
    // too.
    using Tapped = std::function<void(const ItemEntry &item)>;
    SmelterItemList(engine::ListView *list, Tapped tapped);

    void fill(std::vector<SmelterItemCell> cells, ui::ScrollPlace place = ui::ScrollPlace::Keep);
    using Test = std::function<bool(const NetItem &)>;
    void mark(const Test &isChosen, const Test &isMaterial = nullptr) const;  // a material is chosen too, in green
    void blink() const;                                                       // the list is another one now
    void setEmptyText(std::string_view text) { rows_.setEmptyText(text); }

private:
    void showCell(const SmelterItemCell &cell, const ui::LayoutView &row);
    void tapped(const ItemEntry &listed) const;

    ui::RowList rows_;
    std::vector<SmelterItemCell> cells_;
    Tapped tapped_;
};
