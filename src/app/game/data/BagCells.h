// What further cells of the bag cost.
#pragma once

#include <algorithm>
#include <array>

#include "native/shared/SharedValues.h"

namespace data {

constexpr int MOST_BOUGHT_CELLS = resmng::ITEM_BAG_END - resmng::ITEM_BAG_SIZE;

// In ingots; the first bought cell first.
constexpr std::array<int, MOST_BOUGHT_CELLS> CELL_PRICES{5,    10,   20,   30,   40,   50,   60,   70,   80,   90,
                                                         100,  200,  300,  400,  500,  600,  700,  800,  900,  1000,
                                                         1000, 1000, 1000, 1000, 1000, 1000, 1000, 1000, 1000, 1000};

constexpr int CELL_SCROLL = 10870, CELL_SCROLL_WORTH = 10;  // an item that counts as so many ingots

// The bought cells from number `first` to number `last`, counted from 1.
constexpr int getGoldByUseNum(int first, int last) {
    int price = 0;
    for (int cell = std::max(first, 1); cell <= std::min(last, MOST_BOUGHT_CELLS); ++cell)
        price += CELL_PRICES[size_t(cell - 1)];
    return price;
}

}  // namespace data
