/*
 * Checks references against the item table, by type id, display name or icon, and accepts 0 and ""
 * before any lookup.
 */
#include "app/game/data/References.h"

#include <unordered_set>

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"

namespace data {

bool ItemId::exists() const {
    return value == 0 || propItem.find(value);
}

bool ItemName::exists() const {
    return empty() || resmng::simpleItem(*this);
}

bool IconId::exists() const {
    // Collected once, at the first call; later checks cost one lookup, not a pass over the items.
    static const std::unordered_set<int> ICONS = [] {
        std::unordered_set<int> icons;
        for (const PropItem &item : propItem) icons.insert(item.icon_id);
        return icons;
    }();
    return value == 0 || ICONS.count(value);
}

}  // namespace data
