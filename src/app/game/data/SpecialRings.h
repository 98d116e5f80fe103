// Special rings: eight kinds of six levels. A type id reads 503KL, with the kind K from 0 and the level L from 1.
#pragma once

#include "app/game/data/DataTable.h"
#include "app/game/data/References.h"

namespace data {

constexpr int RING_KINDS = 8, HIGHEST_RING_LEVEL = 6;
constexpr int CORUNDUM = 10450;  // each attempt to raise a ring uses one up

constexpr int ringType(int kind, int level) {
    return 50300 + 10 * kind + level;
}
constexpr int ringKind(int typeId) {
    return typeId / 10 % 10;
}
constexpr int ringLevel(int typeId) {
    return typeId % 10;
}
constexpr bool isRingOfLevels(int typeId) {
    return typeId >= ringType(0, 1) && typeId <= ringType(RING_KINDS - 1, HIGHEST_RING_LEVEL);
}

// What it takes to leave a level.
struct RingLevel {
    int id = 0;
    int need_money = 0;  // gold that is not bound
    int prob = 0;        // of success, percent
    DATA_FIELDS(id, need_money, prob)
};
inline const DataTable<RingLevel> ringLevels{"ringLevels"};

// What a crystal adds to that rate; 0 for other items.
constexpr int ringCrystalBonus(int typeId) {
    constexpr int FIRST_CRYSTAL = 10451, BONUS[]{10, 30, 50};
    return typeId >= FIRST_CRYSTAL && typeId < FIRST_CRYSTAL + int(std::size(BONUS)) ? BONUS[typeId - FIRST_CRYSTAL]
                                                                                     : 0;
}

// So many of a material make one of the next, or a ring.
struct RingRecipe {
    ItemId id, target;
    int need_num = 0;
    int need_money = 100'000, prob = 100;
    DATA_FIELDS(id, target, need_num, need_money, prob)
};
inline const DataTable<RingRecipe> ringRecipes{"ringRecipes"};

// A ring as the catalogue presents it.
struct RingEntry {
    int id = 0;  // from 1; not in the order of the kinds
    ItemName name;
    std::string desc;
    std::string boss;  // drops it
    int gettype = 0;   // under which number it is claimed for nothing; 0: it can't be
    std::string getdesc;
    DATA_FIELDS(id, name, desc, boss, gettype, getdesc)

    std::string howtoget() const { return "击败" + boss + "BOSS有几率掉落"; }
};
inline const DataTable<RingEntry> ringCatalogue{"ringCatalogue"};

}  // namespace data
