// Chooses what to offer in a trade, from the unbound items of the bag. The selection is the trade window's and outlasts
// the picker; each confirmation offers all of it that still lies where it was chosen.
#pragma once

#include <map>

#include "app/game/model/ItemRef.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

class TradePicker : public ui::Popup {
public:
    using Selection = std::map<int, ItemRef>;  // by position

    TradePicker(Selection &selection, size_t most);

private:
    void list(ui::ScrollPlace place);
    void createSelectTradeItem(const std::shared_ptr<NetItem> &item, const ui::LayoutView &row);
    void offer();

    Selection &selection_;
    size_t most_;
    ui::TabGroup tabs_;
    ui::RowList rows_;
};
