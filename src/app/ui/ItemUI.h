// An item's cell by the names that older windows know. New ones use ui::ItemCell.
#pragma once

#include "app/ui/ItemCell.h"

namespace ItemUI {

// Null for an unknown item.
inline std::shared_ptr<ui::ItemCell> getItemIcon(int typeId, bool bound = false) {
    return ui::ItemCell::make({.typeId = typeId, .bound = bound});
}

// What a cell writes for any count; "1万" from 10000.
inline std::string getNumberLabel(int64_t count) {
    return ui::countText(count, ui::CountStyle::Every);
}

}  // namespace ItemUI
