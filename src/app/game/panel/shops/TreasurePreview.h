// What the boxes of the treasure hunt may give, a tab a box.
#pragma once

#include "app/ui/ItemGrid.h"
#include "app/ui/Popup.h"
#include "app/ui/TabGroup.h"

class TreasurePreview : public ui::Popup {
public:
    explicit TreasurePreview(int box);

private:
    ui::TabGroup tabs_;
    ui::ItemGrid grid_;
};
