/*
 * Answers questions about the main character's items by walking the role's map, ordered by
 * position, from begin_ up to end_. The factories choose range and capacity, where() adds a test
 * to a copy, and items() applies the tests; first() and count() build on it. freePositions() looks
 * at the cells alone and ignores the tests. Without a main character the lists are empty.
 */
#include "app/game/model/ItemQuery.h"

#include <algorithm>
#include <climits>

#include "native/role/GameRole.h"
#include "native/world/GameData.h"

using namespace resmng;

namespace {

// The server's word for it, within what the range can hold.
int boughtCells(int GameRole::*bought, int most) {
    const std::shared_ptr<GameRole> owner = GameData::mainRole();
    // The clamp keeps capacity inside the range, so that no free cell is offered behind its end.
    return owner ? std::clamp((*owner).*bought, 0, most) : 0;
}

}  // namespace

ItemQuery ItemQuery::bag() {
    const int bought = boughtCells(&GameRole::mBagSlotAdd, ITEM_BAG_END - ITEM_BAG_SIZE);
    // The range covers the unbought cells too: an item there is still found, but the cell isn't
    // offered as free.
    return {ITEM_BAG_BEGIN, ITEM_BAG_END, ITEM_BAG_SIZE + bought};
}

ItemQuery ItemQuery::worn() {
    // Worn items have positions below 0. A capacity of 0 keeps freePositions() from offering any
    // of them.
    return {INT_MIN, 0, 0};
}

ItemQuery ItemQuery::wornAndBag() {
    return {INT_MIN, ITEM_BAG_END, 0};
}

ItemQuery ItemQuery::warehouse() {
    const int bought = boughtCells(&GameRole::mDepotSlotAdd, ITEM_XUANJING_BEGIN - ITEM_DEPOT_END);
    // Unlike the bag's, this range itself ends with the bought cells.
    return range(ITEM_DEPOT_BEGIN, ITEM_DEPOT_END + bought);
}

ItemQuery ItemQuery::range(int begin, int end) {
    return {begin, end, end - begin};
}

ItemQuery ItemQuery::where(Test test) const {
    ItemQuery narrowed = *this;
    narrowed.tests_.push_back(std::move(test));
    return narrowed;
}

ItemQuery ItemQuery::ofType(int typeId) const {
    return ofTypes(typeId, typeId);
}

ItemQuery ItemQuery::ofTypes(int first, int last) const {
    return where([=](const NetItem &item) { return item.mTypeID >= first && item.mTypeID <= last; });
}

ItemQuery ItemQuery::ofKind(bool (*isOfKind)(int)) const {
    return where([=](const NetItem &item) { return isOfKind(item.mTypeID); });
}

ItemQuery::Items ItemQuery::items() const {
    Items found;
    const std::shared_ptr<GameRole> owner = GameData::mainRole();
    if (!owner) return found;
    const RoleItems::Items &all = owner->getNetItemMap();
    for (auto entry = all.lower_bound(begin_); entry != all.end() && entry->first < end_; ++entry) {
        const NetItem &item = *entry->second;
        if (std::all_of(tests_.begin(), tests_.end(), [&](const Test &test) { return test(item); }))
            found.push_back(entry->second);
    }
    return found;
}

std::shared_ptr<NetItem> ItemQuery::first() const {
    const Items found = items();
    return found.empty() ? nullptr : found.front();
}

int64_t ItemQuery::count() const {
    int64_t pieces = 0;
    // Stacks of 20 and 5 count as 25, where stacks() says 2.
    for (const auto &item : items()) pieces += item->mNumber;
    return pieces;
}

std::vector<int> ItemQuery::freePositions() const {
    std::vector<int> positions;
    const std::shared_ptr<GameRole> owner = GameData::mainRole();
    for (int cell = 0; owner && cell < capacity_; ++cell)
        if (!owner->getNetItem(begin_ + cell)) positions.push_back(begin_ + cell);
    return positions;
}

int ItemQuery::freeCells() const {
    return int(freePositions().size());
}
