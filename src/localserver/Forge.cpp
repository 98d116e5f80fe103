/*
 * Works out what strengthening, stars and prayers add to a piece of equipment, and changes its
 * level and type. Also here are the checks, payment and chance for whatever is tried on items. A
 * piece's level, its five upgrade values and the flags of its bound levels belong together, so the
 * level is changed through setStrengthening and the functions built on it. itemInBag and
 * equipmentAt hand out copies: a change to one counts only once it is put back, as reforge does.
 */
#include "localserver/Forge.h"

#include <algorithm>
#include <array>

#include "app/game/data/HolyEquipment.h"
#include "app/game/data/Prayer.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/Strengthening.h"
#include "localserver/Answers.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/Rewards.h"
#include "localserver/world/World.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr const char *FATE = "forge fate";  // of all attempts: "good" or "bad"; "" leaves them to chance

using data::PropItem;

// Strengthening raises the highest value of each attribute that a piece has.
constexpr std::pair<int PropItem::*, int Item::*> GAINS[]{{&PropItem::ac2, &Item::upgradeAc},
                                                          {&PropItem::mac2, &Item::upgradeMac},
                                                          {&PropItem::dc2, &Item::upgradeDc},
                                                          {&PropItem::mc2, &Item::upgradeMc},
                                                          {&PropItem::sc2, &Item::upgradeSc}};

// From 5 percent at the first level to 126 at the twelfth, and at least 1 a level.
int gainAt(int level, int base) {
    // At level 3 it is 3 * 12 / 2 = 18 percent: a base of 100 gains 18. A base of 10 would gain 1
    // after rounding down, and gets 3, the level. An attribute that the piece lacks stays at 0.
    const int percent = level * (level + 9) / 2;
    return base > 0 ? std::max(level, base * percent / 100) : 0;
}

// Above the flags that a client reads, a piece has one for each level that was paid with a bound crystal. That crystal
// is bound again when it is taken out.
constexpr int FIRST_BOUND_LEVEL = 1 << 16, BOUND_LEVELS = ((1 << data::HIGHEST_STRENGTHENING) - 1) * FIRST_BOUND_LEVEL;

// Level 1 has bit 16 and level 3 has bit 18. There is no flag for level 0, as the shift would be
// negative.
int boundLevelFlag(int level) {
    return FIRST_BOUND_LEVEL << (level - 1);
}

// What a hundred points of each extra attribute are worth in combat power: as much as in the table of items.
constexpr std::array WORTH_OF_PRAYERS{80, 80, 100, 100, 100, 12, 800, 25, 12, 12};

// A warrior's blade gains nothing by more magic.
bool servesItsJob(const data::PrayerKind &kind, const PropItem &type) {
    // The attack kinds follow each other in the order of the jobs: WUGONG serves job 1, the next
    // one job 2. A type that needs no job gains from all of them.
    const bool isAttack = kind.id >= data::WUGONG && kind.id <= data::DAOGONG;
    return !isAttack || !type.needjob || kind.id - data::WUGONG + 1 == type.needjob;
}

int powerOfStars(const Item &piece) {
    const data::HolyPart *part = data::getUpStarAttrPropByPos(wornPosition(piece.type));
    const size_t stars = size_t(starsOf(piece));
    // Stars count from 1 and the table from 0. No stars, or more than the table has, are worth
    // nothing.
    return part && stars > 0 && stars <= part->stars.size() ? part->stars[stars - 1].gs : 0;
}

// What lies in the bag has a position from 0 up and can stay there whatever it becomes. Only a
// worn piece has to be wearable in its new type.
bool staysWorn(const Player &player, const Item &item, int typeId) {
    return item.position >= 0 || whyNotWorn(player.me, typeId).empty();
}

const Commands commands{
    {"fate", "[good|bad]", "all that the smith tries succeeds, or fails; without a word, chance decides again",
     [](Player &player, const Words &words) -> std::string {
         player.me.setNote(FATE, textAt(words, 0));
         return "";
     }},
};

}  // namespace

std::optional<Item> itemInBag(Player &player, int position) {
    const Item *item = Bag::isInBag(position) ? player.bag.at(position) : nullptr;
    return item ? std::optional(*item) : std::nullopt;
}

// Takes worn pieces, at negative positions, as well as those in the bag, but nothing from
// ITEM_BAG_END up.
std::optional<Item> equipmentAt(Player &player, int position) {
    const Item *item = position < resmng::ITEM_BAG_END ? player.bag.at(position) : nullptr;
    return item && wornPosition(item->type) && data::propItem.find(item->type) ? std::optional(*item) : std::nullopt;
}

// The gains are worked out anew from the type's base values, never added to the old ones, so this
// may be repeated and also serves after a change of type. For an unknown type only the level is
// set.
void setStrengthening(Item &item, int level) {
    const PropItem *row = data::propItem.find(item.type);
    item.level = level;
    if (!row) return;
    for (auto [base, gain] : GAINS) item.*gain = gainAt(level, row->*base);
}

void raiseLevel(Item &item, bool withBoundCrystal) {
    setStrengthening(item, item.level + 1);
    // The level has risen already, so the flag is that of the level just paid for: from 2 to 3 it
    // marks 3.
    if (withBoundCrystal) item.flags |= boundLevelFlag(item.level);
}

void moveLevel(Item &from, Item &to) {
    setStrengthening(to, from.level);
    to.flags |= from.flags & BOUND_LEVELS;
    // Last, because it wipes the level and the flags that were just copied.
    takeLevelOff(from);
}

void takeLevelOff(Item &item) {
    setStrengthening(item, 0);
    item.flags &= ~BOUND_LEVELS;
}

// One crystal for each level: a piece of level 3 whose second level was paid with a bound one
// gives three, the second of them bound. It ends early at a level that has no crystal.
Rewards crystalsIn(const Item &item) {
    Rewards crystals;
    for (int level = 1; level <= item.level && data::crystalFor(level); ++level)
        crystals.push_back({data::crystalFor(level), 1, (item.flags & boundLevelFlag(level)) != 0});
    return crystals;
}

int starsOf(const Item &item) {
    return (item.flags & STAR_BITS) >> STAR_SHIFT;
}

int powerOf(const Item &piece) {
    const PropItem *row = data::propItem.find(piece.type);
    return row ? row->fight + addedPower(piece) : 0;
}

// With a fight of 200 at level 3 the level adds 36. An armour prayer of 5 counts 5 * 80 = 400,
// which adds 4, and the stars come on top. The prayers are summed before the division by 100, so
// that small ones count together.
int addedPower(const Item &piece) {
    const PropItem *row = data::propItem.find(piece.type);
    if (!row || !wornPosition(piece.type)) return 0;
    int prayers = 0;
    for (const data::PrayerKind &kind : data::GoodProps)
        if (servesItsJob(kind, *row)) prayers += piece.*prayerValue(kind.id) * WORTH_OF_PRAYERS.at(size_t(kind.id - 1));
    return gainAt(piece.level, row->fight) + prayers / 100 + powerOfStars(piece);
}

// This crystal is bound by its type, even without the flag.
bool isBound(const Item &item) {
    return (item.flags & resmng::ITEM_FLAG_BIND) != 0 || item.type == data::BOUND_FIRST_CRYSTAL;
}

bool isAtWork(const Item &item) {
    return item.position < 0 && item.state == 0;
}

bool mayPartWith(const Player &player, data::Parting way, const Item &item) {
    const std::string refusal = data::whyKept(way, item.type, item.level);
    if (!refusal.empty()) player.alert(refusal);
    return refusal.empty();
}

// Kinds count from 1, in the same order as WORTH_OF_PRAYERS; one outside 1 to 10 throws.
int Item::*prayerValue(int kind) {
    constexpr std::array VALUES{
        &Item::prayerAc, &Item::prayerMac, &Item::prayerDc, &Item::prayerMc,       &Item::prayerSc,
        &Item::hp,       &Item::accuracy,  &Item::critical, &Item::criticalDamage, &Item::criticalDefence};
    return VALUES.at(size_t(kind - 1));
}

// The piece keeps its level, and gets the durability of a new one. If the character can't wear the
// new type, it goes from his body to the bag, so hasRoomToReforge should be asked first.
void reforge(Player &player, Item item, int typeId) {
    const bool stays = staysWorn(player, item, typeId);
    item.type = typeId;
    if (player.bag.givesBound()) item.flags |= resmng::ITEM_FLAG_BIND;
    item.durability = item.mostDurability = makeItem(typeId).mostDurability;
    // After the type has changed, since the gains come from the base values of the new one.
    setStrengthening(item, item.level);
    if (stays) return player.bag.put(item);
    player.bag.take(item.position);
    player.bag.give(item);
}

bool hasRoomToReforge(Player &player, const Item &item, int typeId) {
    return staysWorn(player, item, typeId) || player.bag.hasRoomFor(typeId, 1);
}

// Only checks and alerts; taking the material is left to the caller.
bool holds(Player &player, int typeId, int count) {
    if (player.bag.count(typeId) >= count) return true;
    const PropItem *row = data::propItem.find(typeId);
    player.alert((row ? row->name : "材料") + "不足");
    return false;
}

bool payWithAnyGold(Player &player, int64_t amount) {
    const int64_t bound = std::min<int64_t>(player.me.boundGold, amount);
    // Bound gold is used up first, but the plain gold is asked for before it: at a price of 100
    // with 30 bound, 70 plain are paid and then the 30. If the 70 are refused, the bound gold
    // hasn't been touched.
    if (amount > bound && !player.pay(GOLD, amount - bound)) return false;
    return bound == 0 || player.pay(BOUND_GOLD, bound);
}

bool succeeds(Player &player, int percent) {
    // A note set by the "fate" command overrules chance; any word but "good" means failure.
    if (const std::string fate = player.me.note(FATE); !fate.empty()) return fate == "good";
    return player.map->world.chance(percent);
}

std::vector<int> numbersOf(std::string_view text, char separator) {
    std::vector<int> numbers;
    while (!text.empty()) {
        // Without a further separator, find returns npos and the rest of the text is the last
        // number. An empty part between two separators still gets an entry, so places keep their
        // meaning, but a separator at the very end adds none.
        const size_t end = std::min(text.find(separator), text.size());
        numbers.push_back(numberIn(text.substr(0, end), 0, -1));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return numbers;
}

}  // namespace localserver
