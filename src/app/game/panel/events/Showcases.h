// What the events' windows show beside lists of rewards. Item tips belong to the `window`.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/ui/ItemCell.h"
#include "app/ui/LayoutView.h"

namespace showcase {

// An item to look at, in a layout's slot; the slot is hidden when there is no such item.
void fillSlot(engine::Node &window, engine::Widget &slot, ui::ItemView item, bool sparkles = false);
// Opens its tip, or only closes the one that is open.
void showItemDetail(engine::Node &window, const ui::ItemView &item);

// A file of "interface/big_pucture/". Null, with a line in the log, for a name that is no plain name of a picture.
std::shared_ptr<engine::Widget> poster(std::string_view fileName);
bool isPictureName(std::string_view fileName);

std::shared_ptr<engine::Widget> strengthenedWeapons(engine::Node &window, const std::vector<std::string> &names);
std::shared_ptr<engine::Widget> robberChief(engine::Node &window, const std::vector<std::string> &drops);

// A monster at the lower middle of `stage`, that walks and strikes by turns.
void addRestlessFigure(engine::Widget &stage, int look);

}  // namespace showcase
