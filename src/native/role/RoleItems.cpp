/*
 * Looks up, stores and counts items by position; the map's sorted keys let the bag be treated as a
 * range.
 */
#include "native/role/RoleItems.h"

#include <algorithm>

std::shared_ptr<NetItem> RoleItems::at(int position) const {
    auto found = items_.find(position);
    return found == items_.end() ? nullptr : found->second;
}

void RoleItems::insert(int position, std::shared_ptr<NetItem> item) {
    // A null is dropped, so findInBag can dereference what it meets.
    if (item) items_[position] = std::move(item);
}

bool RoleItems::bagFull(int cells) const {
    auto begin = items_.lower_bound(resmng::ITEM_BAG_BEGIN);
    auto end = items_.lower_bound(std::clamp(cells, resmng::ITEM_BAG_BEGIN, resmng::ITEM_BAG_END));
    return std::distance(begin, end) >= cells;
}
