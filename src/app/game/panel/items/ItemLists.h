// The items of the bag or the warehouse, shared out to the three tabs that both windows have, and put in order.
#pragma once

#include <array>

#include "app/game/model/ItemQuery.h"

enum class ItemTab : uint8_t { Equipment, Medicine, Other };
ItemTab tabOfItem(int typeId);

class ItemLists {
public:
    // The bag puts the most precious things first. The warehouse has an older order of its own.
    enum class Order : uint8_t { Bag, Warehouse };

    ItemLists() = default;
    ItemLists(const ItemQuery &store, Order order);

    const ItemQuery::Items &operator[](ItemTab tab) const { return tabs_[size_t(tab)]; }
    size_t size() const { return tabs_[0].size() + tabs_[1].size() + tabs_[2].size(); }

private:
    std::array<ItemQuery::Items, 3> tabs_;
};
