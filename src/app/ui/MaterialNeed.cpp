/*
 * Looks up the widgets of one material once, then fills them on each `show`; it doesn't own them,
 * so the layout has to outlive it.
 */
#include "app/ui/MaterialNeed.h"

#include "app/ui/Amounts.h"
#include "app/ui/ItemCell.h"
#include "engine/ui/CheckBox.h"

namespace ui {

MaterialNeed::MaterialNeed(const LayoutView &view, const Names &names)
    : slot_(view.get(names.slot)),
      count_(view.get<engine::Label>(names.count)),
      cost_(view.get<engine::Label>(names.cost)),
      autoBuy_(view.get<engine::CheckBox>(names.autoBuy)) {}

void MaterialNeed::show(const Need &need) const {
    if (slot_) cellIn(*slot_).show({.typeId = need.typeId});
    needLabel(count_, need.have, need.need);
    // Only the shortage costs: 5 of 8 at 20 makes 60, and a surplus makes 0.
    int64_t ingots = std::max<int64_t>(need.need - need.have, 0) * need.price;
    if (cost_) cost_->setText("消耗" + std::to_string(ingots) + "元宝");
}

bool MaterialNeed::autoBuy() const {
    return autoBuy_ && autoBuy_->selected();
}

}  // namespace ui
