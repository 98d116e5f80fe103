/*
 * Keeps as many cells in the host as there are items and lets a callback fill them. Cells are
 * reused, and positions are worked out again only when their number changes. The host owns the
 * cells and the grid holds bare pointers, so nobody else may remove them.
 */
#include "app/ui/ItemGrid.h"

#include "engine/ui/ScrollView.h"

namespace ui {

void ItemGrid::fill(size_t count, const std::function<void(int, ItemCell &)> &fill) {
    if (!host_) return;
    bool changed = cells_.size() != count;
    for (; cells_.size() > count; cells_.pop_back()) cells_.back()->remove();
    while (cells_.size() < count) cells_.push_back(host_->add(std::make_shared<ItemCell>()));
    if (changed) place();
    for (size_t i = 0; i < count; ++i) {
        // Emptied first, so a cell that the callback skips doesn't keep its old item.
        cells_[i]->clear();
        fill(int(i), *cells_[i]);
    }
}

void ItemGrid::fill(const std::vector<ItemView> &items) {
    fill(items.size(), [&](int i, ItemCell &cell) { cell.show(items[size_t(i)]); });
}

void ItemGrid::place() {
    // Rounds up: 13 cells in 6 columns make (13 + 5) / 6 = 3 lines, 222 high at a pitch of 74.
    int lines = (count() + columns_ - 1) / columns_;
    engine::Vec2 topLeft = engine::Vec2{0, host_->size().height} - host_->childOrigin();
    if (auto *scroll = dynamic_cast<engine::ScrollView *>(host_)) {
        scroll->setInnerSize({scroll->size().width, float(lines) * pitch_});
        topLeft = {0, scroll->innerSize().height};  // wherever it is scrolled to
    }
    for (int i = 0; i < count(); ++i) {
        // Cell 7 of 6 columns has its centre at 1.5 and 1.5: 111 to the right and 111 down.
        engine::Vec2 cell{float(i % columns_) + 0.5f, float(i / columns_) + 0.5f};
        cells_[size_t(i)]->setPosition(topLeft + engine::Vec2{cell.x * pitch_, -cell.y * pitch_});
    }
}

ItemCell *ItemGrid::cell(int index) const {
    return index >= 0 && index < count() ? cells_[size_t(index)] : nullptr;
}

void ItemGrid::select(int index) {
    for (int i = 0; i < count(); ++i) cells_[size_t(i)]->setSelected(i == index);
}

}  // namespace ui
