// What an item is: its name, what it needs and what it does.
//
// The context tells what the tip offers to do with it; 6 is to look at it only.
#pragma once

#include <memory>

#include "app/ui/Popup.h"

struct NetItem;

class ItemTipsPanel : public ui::Popup {
public:
    // `position` is the item's in the main character's map; 0 also for items that the character doesn't own.
    explicit ItemTipsPanel(std::shared_ptr<NetItem> item, int position = 0, int context = 6);

    const std::shared_ptr<NetItem> net_item;
    const int pos, tag;
    std::function<void()> duihuan_callback, destroy_callback;  // after it was exchanged or destroyed here
};
