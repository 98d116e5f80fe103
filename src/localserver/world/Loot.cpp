/*
 * Rolls what a monster leaves when it dies, and finds equipment by level or by the words of a
 * line. lootOf() rolls for gold, a potion, gear and the monster's own drops independently, so a
 * monster may leave several things or nothing. The lists of types hold pointers into
 * data::propItem, not copies.
 */
#include "localserver/world/Loot.h"

#include <algorithm>

#include "app/game/data/PropItem.h"
#include "app/game/data/Recycling.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Growth.h"
#include "localserver/world/World.h"

namespace localserver {

namespace {

// Potions by the level from which monsters carry them.
struct Potion {
    int level, health, mana;
};
// Must stay in rising order of level: lootOf() searches from the back for the first row that fits,
// so level 30 gets the row of 25.
constexpr Potion POTIONS[]{{1, 10045, 10048}, {12, 10046, 10049}, {25, 10047, 10050}, {40, 10051, 10052}};

// The finer, the rarer.
const data::PropItem *equipmentFor(int level, World &world) {
    const ItemTypes fitting = gearAt(level);
    if (fitting.empty()) return nullptr;
    // The lower shape of two draws wins, so the finest type has to come out of both.
    const data::PropItem *first = world.anyOf(fitting), *second = world.anyOf(fitting);
    return first->shape <= second->shape ? first : second;
}

template <class Test>
ItemTypes typesWhere(Test test) {
    ItemTypes types;
    for (const data::PropItem &item : data::propItem)
        if (test(item)) types.push_back(&item);
    return types;
}

}  // namespace

ItemTypes gearAt(int level) {
    return typesWhere([level](const data::PropItem &item) {
        // For level 30 this is gear that needs level 21 to 32.
        return isOrdinaryGear(item) && item.needlevel <= level + 2 && item.needlevel > level - 10;
    });
}

ItemTypes promisedBy(std::string_view line) {
    constexpr std::string_view SUIT = "套装", AND = "、";
    const bool isSuit = line.ends_with(SUIT);
    if (isSuit) line.remove_suffix(SUIT.size());
    std::vector<std::string_view> words;
    while (!line.empty()) {
        words.push_back(line.substr(0, line.find(AND)));
        // Sizes are in bytes. The last word has no separator behind it, and the minimum keeps the
        // cut within the line. An empty line gives no words and so no types.
        line.remove_prefix(std::min(line.size(), words.back().size() + AND.size()));
    }
    return typesWhere([&](const data::PropItem &item) {
        if (isSuit && !isOrdinaryGear(item) && !item.zslevel) return false;
        return std::ranges::any_of(words, [&](std::string_view word) { return item.name.starts_with(word); });
    });
}

bool isBoss(const MonsterRow &monster) {
    return monster.strength >= 10;
}

std::vector<Stack> lootOf(const MonsterRow &monster, World &world) {
    std::vector<Stack> loot;
    const bool boss = isBoss(monster);
    if (world.chance(boss ? 100 : 60)) {
        // Level 20 at strength 1 makes 65, so 32 to 65 pieces are left. Item 0 in a stack stands
        // for gold.
        int gold = (5 + 3 * monster.level) * monster.strength;
        loot.push_back({0, world.random.between(gold / 2, gold)});
    }

    auto potion = std::find_if(std::rbegin(POTIONS), std::rend(POTIONS),
                               [&](const Potion &potion) { return potion.level <= monster.level; });
    if (potion != std::rend(POTIONS) && world.chance(boss ? 100 : 20))
        loot.push_back({world.chance(60) ? potion->health : potion->mana, boss ? 10 : 1});

    // A row may name another level for its gear; 0 means the monster's own.
    const int gearLevel = monster.gear ? monster.gear : monster.level;
    for (int i = 0; i < (boss ? 4 : 1); ++i)
        if (const data::PropItem *item = world.chance(boss ? 80 : 7) ? equipmentFor(gearLevel, world) : nullptr)
            loot.push_back({item->id, 1});

    for (const data::NamedPrize &drop : monster.drops) {
        const resmng::SimpleItem *item = world.chance(monster.luck) ? resmng::simpleItem(drop.name) : nullptr;
        // Names that lead to no item are passed over, and gold under its item number becomes 0 as
        // above.
        if (item && item->type_id) loot.push_back({item->type_id == GOLD_ITEM ? 0 : item->type_id, drop.count});
    }
    return loot;
}

}  // namespace localserver
