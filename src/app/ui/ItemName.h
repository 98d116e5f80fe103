// An item's name in a label, in the colour of its quality.
//
//     ui::showItemName(row, "Label_ItemName", gem, "未镶嵌");
#pragma once

#include <string>
#include <string_view>

#include "app/ui/LayoutView.h"

namespace ui {

std::string itemName(int typeId);  // "" for 0 and for an unknown type
// In place of no item it shows `none`, dimly.
void showItemName(const LayoutView &view, std::string_view label, int typeId, std::string_view none = {});

}  // namespace ui
