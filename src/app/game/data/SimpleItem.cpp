/*
 * Builds two indexes from the item tables at the first lookup and answers from them afterwards:
 * names to items, and item types to bonus ids. Both live until the program ends, so the pointers
 * and references handed out stay good, and the tables must not change once the indexes are built.
 */
#include "app/game/data/SimpleItem.h"

#include <unordered_map>

#include "app/game/data/PropItem.h"
#include "app/game/data/PropItemPlus.h"

namespace resmng {

namespace {

struct Indexes {
    std::unordered_map<std::string_view, SimpleItem> byName;  // keys point into tables and literals
    std::unordered_map<int, std::vector<int>> bonuses;

    Indexes() {
        // try_emplace leaves an entry that is already there, so the first row in table order keeps
        // a shared name.
        for (const data::PropItem &item : data::propItem)
            if (!item.name.empty()) byName.try_emplace(item.name, SimpleItem{item.name, item.id, item.icon_id});

        // Quantities that rewards name like items. An item of the same name goes before.
        byName.insert({{"神力值", {"神力值", 0, 612}},
                       {"伏魔值", {"伏魔值", 0, 595}},
                       {"经验值", {"经验", 19001, 19001}},
                       {"神力", {"神力值", 0, 612}},
                       {"伏魔", {"伏魔值", 0, 595}},
                       {"绑定金币", {"绑定金币", 0, 19000}}});

        for (const data::ItemPlus &item : data::itemPlus) {
            std::vector<int> &ids = bonuses[item.id];
            // Group 12 covers the ids 120 to 129; tiers without a row are left out.
            for (int id = item.group * 10; id < item.group * 10 + 10; ++id)
                if (data::propItemPlus.find(id)) ids.push_back(id);
        }
    }
};

const Indexes &indexes() {
    static const Indexes indexes;
    return indexes;
}

}  // namespace

const SimpleItem *simpleItem(std::string_view name) {
    auto found = indexes().byName.find(name);
    return found == indexes().byName.end() ? nullptr : &found->second;
}

const std::vector<int> &simpleItemPlus(int typeId) {
    // Returned by reference, so the empty list has to outlive the call.
    static const std::vector<int> NONE;
    auto found = indexes().bonuses.find(typeId);
    return found == indexes().bonuses.end() ? NONE : found->second;
}

void load_some_tbl() {
    indexes();
}

}  // namespace resmng
