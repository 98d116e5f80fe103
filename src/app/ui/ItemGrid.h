// Item cells in lines, from the top left: a bag, a depot, a row of prizes. A scrolling host grows with them.
//
//     grid_ = ui::ItemGrid(view().get("ScrollView_bag"), 6);
//     grid_.fill(items.size(), [&](int i, ui::ItemCell &cell) { cell.show({.item = items[i]}); });
#pragma once

#include <functional>
#include <vector>

#include "app/ui/ItemCell.h"

namespace ui {

class ItemGrid {
public:
    static constexpr float PITCH = 74;

    ItemGrid() = default;
    ItemGrid(engine::Widget *host, int columns, float pitch = PITCH) : host_(host), columns_(columns), pitch_(pitch) {}

    // Keeps the cells that are there; those that `fill` doesn't show are empty places.
    void fill(size_t count, const std::function<void(int index, ItemCell &cell)> &fill);
    void fill(const std::vector<ItemView> &items);
    int count() const { return int(cells_.size()); }
    ItemCell *cell(int index) const;  // null when there is none
    void select(int index);           // exactly this one; -1: none

private:
    void place();

    engine::Widget *host_ = nullptr;
    int columns_ = 1;
    float pitch_ = PITCH;
    std::vector<ItemCell *> cells_;
};

}  // namespace ui
