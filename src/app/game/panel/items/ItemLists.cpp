/*
 * Shares a store's items out to three tabs by type id and sorts each tab by a key whose fields are
 * compared one after the other. The constructor does both once, so a change in the store shows up
 * only in a newly built ItemLists. Items without a definition are kept out of the tabs, because
 * the sort key reads the definition unchecked.
 */
#include "app/game/panel/items/ItemLists.h"

#include <algorithm>
#include <tuple>

#include "app/game/panel/items/ItemFacts.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"

namespace {

using Order = ItemLists::Order;

// Lower ranks stand first.
struct ColorRank {
    int color, inBag, inWarehouse;
};
constexpr ColorRank COLORS[]{
    {0xFF8A00, 0, 0}, {0xFF00FF, 1, 1}, {0xEE00EE, 1, 1}, {0x00FFFF, 2, 4},
    {0x3300FF, 3, 3}, {0x00FF00, 4, 2}, {0xFFFF00, 5, 5}, {0x000000, 5, 5},
};
// A colour outside the table comes last in the bag, with 5, but first in the warehouse, with 0.
constexpr ColorRank ANY_OTHER_COLOR{0xFFFFFF, 5, 0};

// Type ids by ten thousands: weapons, helmets, clothes, necklaces, bracelets, rings, belts, boots.
constexpr int SLOT_GROUPS[]{2, 4, 3, 7, 6, 5, 9, 10};

int colorRank(int color, Order order) {
    const auto known =
        std::find_if(std::begin(COLORS), std::end(COLORS), [=](ColorRank row) { return row.color == color; });
    const ColorRank &rank = known == std::end(COLORS) ? ANY_OTHER_COLOR : *known;
    return order == Order::Bag ? rank.inBag : rank.inWarehouse;
}

// The rank is the index in SLOT_GROUPS: 40012 gives kind 4 and so rank 1. Exact multiples of 10000
// and unlisted kinds get 8, behind the listed ones.
int slotGroup(int typeId) {
    const int kind = typeId % 10000 ? typeId / 10000 : 0;
    return int(std::find(std::begin(SLOT_GROUPS), std::end(SLOT_GROUPS), kind) - std::begin(SLOT_GROUPS));
}

// The need is negated so that higher ones come first, and widened before that so the negation
// can't overflow. Other items go by colour only in the bag.
std::tuple<int, int, int64_t, int> sortKey(const NetItem &item, Order order) {
    const NetItemDef &type = *item.m_pBaseInfo;
    if (resmng::isEquipMent(item.mTypeID))
        return {colorRank(type.mColor, order), slotGroup(item.mTypeID), -int64_t(type.mNeedParam), item.mCreateTime};
    return {order == Order::Bag ? colorRank(type.mColor, order) : 0, item.mTypeID, 0, item.mCreateTime};
}

}  // namespace

ItemTab tabOfItem(int typeId) {
    if (resmng::isEquipMent(typeId)) return ItemTab::Equipment;
    return resmng::isMedicine(typeId) ? ItemTab::Medicine : ItemTab::Other;
}

ItemLists::ItemLists(const ItemQuery &store, Order order) {
    for (const std::shared_ptr<NetItem> &item : store.items()) {
        if (definitionOf(*item)) {
            tabs_[size_t(tabOfItem(item->mTypeID))].push_back(item);
        } else {
            NetSend::addGetItemDesp(item->mTypeID);
        }
    }
    for (ItemQuery::Items &items : tabs_) {
        // Items with equal keys keep the store's order.
        std::stable_sort(items.begin(), items.end(),
                         [order](const auto &a, const auto &b) { return sortKey(*a, order) < sortKey(*b, order); });
    }
}
