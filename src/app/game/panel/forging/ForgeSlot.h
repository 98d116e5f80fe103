// A place on the forge: an item with its name below it, or an empty frame with the word that the layout gave it.
//
//     ForgeSlot crystal_{view(), "ImageView_1818_1", "Label_1823_1", [this] { dropCrystal(); }};
//     crystal_.show({.typeId = type});
//     crystal_.showCount(std::to_string(held), held > 0);
#pragma once

#include "app/ui/ItemCell.h"
#include "app/ui/ItemName.h"
#include "app/ui/LayoutView.h"

namespace engine {
class Label;
}

class ForgeSlot {
public:
    // Without `tapped`, a tap shows the item's tip. The caption may be left out.
    ForgeSlot(const ui::LayoutView &view, std::string_view slot, std::string_view caption = {},
              std::function<void()> tapped = nullptr);

    void show(ui::ItemView item) const;                          // one without a type empties the place
    void showCount(const std::string &text, bool enough) const;  // until the next show()
    void showNeed(int64_t have, int64_t need) const;             // "3/5"

private:
    ui::ItemCell *cell_;
    engine::Label *count_;
    ui::LayoutView view_;
    std::string caption_, emptyText_;
    std::function<void()> tapped_;
};

bool isBound(const NetItem &item);
