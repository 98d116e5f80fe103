/*
 * Shows an item, its name and a count in one place of a layout. show() comes first and wipes the
 * count; showCount() or showNeed() then write it anew.
 */
#include "app/game/panel/forging/ForgeSlot.h"

#include "app/game/data/Strengthening.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "native/items/NetItem.h"
#include "native/shared/SharedValues.h"

using engine::Label;
using engine::Layout;

ForgeSlot::ForgeSlot(const ui::LayoutView &view, std::string_view slot, std::string_view caption,
                     std::function<void()> tapped)
    : cell_(&ui::cellIn(*view.get(slot))),
      count_(cell_->add(std::make_shared<Label>(), 2)),
      view_(view.root()),
      caption_(caption),
      emptyText_(caption.empty() ? "" : view.get<Label>(caption)->text()),
      tapped_(std::move(tapped)) {
    // Puts the count 3 inside the cell's lower right corner.
    constexpr float EDGE = ui::ItemCell::SIZE / 2 - 3;
    count_->setName("Label_count");
    count_->setStyle({.size = 17, .bold = true});
    count_->setOutline(1.5f, {0, 0, 0, 230});
    count_->align({1, 0}, {EDGE, -EDGE});
}

void ForgeSlot::show(ui::ItemView item) const {
    if (tapped_) item.tapped = tapped_;
    cell_->show(item);
    count_->setText("");
    // The type is asked of the cell, since the view may have been given an item instead of a type.
    if (!caption_.empty()) ui::showItemName(view_, caption_, cell_->typeId(), emptyText_);
}

void ForgeSlot::showCount(const std::string &text, bool enough) const {
    count_->setText(text);
    count_->setColor(Layout::color(enough ? "good" : "bad"));
}

// 3 of 5 is coloured as bad, 5 of 5 as good.
void ForgeSlot::showNeed(int64_t have, int64_t need) const {
    showCount(std::to_string(have) + "/" + std::to_string(need), have >= need);
}

// One crystal type counts as bound even without the flag.
bool isBound(const NetItem &item) {
    return (item.mItemFlags & resmng::ITEM_FLAG_BIND) != 0 || item.mTypeID == data::BOUND_FIRST_CRYSTAL;
}
