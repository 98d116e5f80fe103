// Finds items by what texts, rewards and shop lists call them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace resmng {

struct SimpleItem {
    std::string Name;
    int type_id = 0;  // 0 for quantities that are no item, such as bound gold: an icon without a tip
    int icon_id = 0;
};

// The item with this display name, or null. Where several share a name, the one with the lowest type id.
const SimpleItem *simpleItem(std::string_view name);

// The bonus ids of an item type, ascending.
const std::vector<int> &simpleItemPlus(int typeId);

// Builds both indexes now instead of at their first use; the loading screen calls it.
void load_some_tbl();

}  // namespace resmng
