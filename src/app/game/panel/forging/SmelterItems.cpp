/*
 * Builds the item lists of the smelter and tests type ids against fixed ranges. The four list
 * functions share one path: a query over worn or bag items goes through sortedBy with a key, and
 * the smallest key comes first, so an id is negated where the higher one should lead. Nothing is
 * cached; each call runs its query anew.
 */
#include "app/game/panel/forging/SmelterItems.h"

#include <algorithm>

#include "app/game/data/Composing.h"
#include "app/game/data/Strengthening.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/resmng/ItemKinds.h"
#include "native/items/NetItemDef.h"

namespace forging {

namespace {

using Items = ItemQuery::Items;

// Type ids by their ten thousands: weapons, hats, clothes, necklaces, gloves, rings, belts, boots, wings, fashion.
constexpr int SLOT_GROUPS[]{2, 4, 3, 7, 6, 5, 9, 10, 12, 13, 14, 15};

// The place of the id's ten thousands in SLOT_GROUPS: 40012 gives 4, which stands at 1. An
// unlisted group gives 12, the length of the table, and so sorts last.
int slotGroup(const NetItem &item) {
    return int(std::ranges::find(SLOT_GROUPS, item.mTypeID / 10000) - SLOT_GROUPS);
}

// The lower rank comes first. An item without a definition, or with a colour outside the table,
// counts as white and stands between ranks 0 and 2.
int colorRank(const NetItem &item) {
    constexpr int WHITE = 1;
    constexpr std::pair<int, int> RANKS[]{{0xEE00EE, 0}, {0xFF00FF, 0}, {0x00FF00, 2},
                                          {0x00FFFF, 3}, {0x3300FF, 4}, {0xFF8A00, 6}};
    const std::shared_ptr<NetItemDef> def = makeItemDefByID(item.mTypeID);
    for (auto [color, rank] : RANKS)
        if (def && def->mColor == color) return rank;
    return WHITE;
}

template <class Key>
Items sortedBy(const ItemQuery &query, Key key) {
    Items items = query.items();
    std::ranges::stable_sort(items, {}, [&key](const auto &item) { return key(*item); });
    return items;
}

}  // namespace

Items getEquipOnRole() {
    return sortedBy(ItemQuery::worn(), [](const NetItem &item) { return std::pair(slotGroup(item), -item.mTypeID); });
}

Items getEquipOnBag() {
    return sortedBy(ItemQuery::bag().ofKind(resmng::isEquipMent),
                    [](const NetItem &item) { return std::tuple(slotGroup(item), colorRank(item), -item.mTypeID); });
}

Items getGodFigure() {
    return sortedBy(ItemQuery::bag().ofKind(data::isCharm),
                    [](const NetItem &item) { return std::pair(item.mTypeID, item.mCreateTime); });
}

Items getMergeItems(int kind) {
    const auto isOfKind = [kind](const NetItem &item) {
        const data::MergeItem *recipe = data::MERGE_ITEM_INFO.find(item.mTypeID);
        const data::MergeLimit *highest = data::MERGE_ITEM_MAX.find(item.mTypeID);
        return (recipe && recipe->tag == kind) || (highest && highest->tag == kind);
    };
    return sortedBy(ItemQuery::bag().where(isOfKind), [](const NetItem &item) { return -item.mTypeID; });
}

// The charms ascend by type id, then by creation time, so the last one has the highest id.
int getAutoBuyFigureByLevel(int level) {
    constexpr int LAST_EASY_LEVEL = 5;
    const Items charms = getGodFigure();
    if (!charms.empty()) return charms.back()->mTypeID;
    return level <= LAST_EASY_LEVEL ? data::HALF_CHARM : data::STRONGEST_CHARM;
}

bool isFashionEquip(int typeId) {
    return typeId > 130001 && typeId < 159999;
}

bool isHunQiOrXunZhang(int typeId) {
    return (typeId >= 110011 && typeId <= 110022) || (typeId >= 80001 && typeId <= 80012);
}

}  // namespace forging
