/*
 * Works out what a character is from its level, job, skills and items: its powers, look and combat
 * power, what it may wear, and what the next level costs. Powers are calculated afresh from the
 * character at each call: the level gives the base, then worn pieces and the registered sources
 * are gathered in one Bonus and added. Outfitting a character goes through the same rules of slot,
 * job and gender that judge a request to wear something.
 */
#include "localserver/Growth.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "app/game/data/Artifacts.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/Recycling.h"
#include "app/game/data/SimpleItem.h"
#include "app/game/data/SkillNames.h"
#include "app/game/data/Wearing.h"
#include "localserver/Bonus.h"
#include "localserver/Content.h"
#include "localserver/Forge.h"
#include "localserver/Player.h"
#include "localserver/Soul.h"
#include "localserver/character/GodPower.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {

constexpr int FIRST_WOMENS_LOOK = 1000;
constexpr int CLOTHES = 3, FASHION_CLOTHES = 14, MEDALS = 8;  // kinds of items
constexpr int WHEEL_SKILL = 2;                                // kind of a wheel slot
constexpr int PLAIN_CLOTHES = 4, PLAIN_DRESS = 1004;
constexpr int YELLOW_NAME = 1, RED_NAME = 101;  // from these PK values on: red is who has murdered twice

// HP and MP at level 0 and for each level.
struct JobRow {
    int job, hp, hpGrowth, mp, mpGrowth;
};
constexpr JobRow JOBS[]{{CARRER_ZS, 70, 24, 20, 4}, {CARRER_FS, 50, 12, 50, 15}, {CARRER_DS, 60, 16, 40, 12}};

// An unknown job counts as the first row, so callers get a usable row in any case.
const JobRow &jobRow(int job) {
    for (const JobRow &row : JOBS)
        if (row.job == job) return row;
    return JOBS[0];
}

// The upper end gains at least as much as the lower, so a range can't turn over: adding 5 and 3
// raises both ends by 5.
void add(Range &range, int low, int high) {
    range.low += low;
    range.high += std::max(low, high);
}

// Finds an item at any position, in the bag too, which is how give looks for a free place. The
// pointer leads into character.items and must not be kept once items are added or removed.
const Item *wornAt(const Character &character, int position) {
    for (const Item &item : character.items)
        if (item.position == position) return &item;
    return nullptr;
}

// An empty slot and a type that the table lacks both give 0, which lookOf takes for nothing worn.
int resourceAt(const Character &character, int position) {
    const Item *item = wornAt(character, position);
    const data::PropItem *row = item ? data::propItem.find(item->type) : nullptr;
    return row ? row->res_id : 0;
}

// Which of the powers each part of a bonus raises.
constexpr std::pair<Range Powers::*, Range Bonus::*> RANGES[]{
    {&Powers::armour, &Bonus::armour}, {&Powers::magicArmour, &Bonus::magicArmour},
    {&Powers::attack, &Bonus::attack}, {&Powers::magic, &Bonus::magic},
    {&Powers::spirit, &Bonus::spirit}, {&Powers::reduction, &Bonus::reduction},
};
// Passive skills that raise accuracy, and what else each raises.
constexpr std::pair<int, Range Powers::*> MASTERIES[]{{SKILL_TYPE_JiChuJianShu, &Powers::attack},
                                                      {SKILL_TYPE_JinShenLiZhanFa, &Powers::spirit}};
constexpr std::pair<int Powers::*, int Bonus::*> NUMBERS[]{
    {&Powers::accuracy, &Bonus::accuracy},
    {&Powers::dodge, &Bonus::dodge},
    {&Powers::critical, &Bonus::critical},
    {&Powers::criticalDamage, &Bonus::criticalDamage},
    {&Powers::criticalGuard, &Bonus::criticalGuard},
    {&Powers::absorbed, &Bonus::absorbed},
    {&Powers::armourIgnored, &Bonus::armourIgnored},
    {&Powers::magicArmourIgnored, &Bonus::magicArmourIgnored},
    {&Powers::luck, &Bonus::luck},
};

// A share of 100 * PERCENT is the whole amount again, so 10 * PERCENT turns 200 into 220. The
// product is taken in 64 bits because it may not fit an int; the fraction is dropped.
int withShare(int amount, int share) {
    return int(amount + int64_t(amount) * share / (100 * PERCENT));
}

// Strengthening and prayers are added to the upper end: armour of 2 to 5 with 3 from strengthening
// and 1 from prayers counts as 2 to 9. A type without a row adds nothing, not even its power.
void addWorn(const Item &worn, Bonus &bonus) {
    const data::PropItem *item = data::propItem.find(worn.type);
    if (!item) return;
    add(bonus.armour, item->ac, item->ac2 + worn.upgradeAc + worn.prayerAc);
    add(bonus.magicArmour, item->mac, item->mac2 + worn.upgradeMac + worn.prayerMac);
    add(bonus.attack, item->dc, item->dc2 + worn.upgradeDc + worn.prayerDc);
    add(bonus.magic, item->mc, item->mc2 + worn.upgradeMc + worn.prayerMc);
    add(bonus.spirit, item->sc, item->sc2 + worn.upgradeSc + worn.prayerSc);
    bonus.accuracy += item->hit + worn.accuracy;
    bonus.dodge += item->dge;
    // The mean of both columns: 10 and 20 give 15 * PERCENT.
    bonus.absorbed += (item->xishou_prob + item->xishou_pres) * PERCENT / 2;  // one share serves both kinds of blow
    bonus.luck += item->luck - item->curse + worn.luck;
    bonus.critical += worn.critical;
    bonus.criticalDamage += worn.criticalDamage;
    bonus.criticalGuard += worn.criticalDefence;
    bonus.hp += item->max_hp + worn.hp;
    bonus.mp += item->max_mp;
    bonus.hpShare += item->max_hp_pres * PERCENT;
    bonus.mpShare += item->max_mp_pres * PERCENT;
    bonus.power += powerOf(worn);
}

Bonus bonusOf(const Character &character) {
    Bonus bonus;
    for (const Item &item : character.items)
        if (isAtWork(item)) addWorn(item, bonus);
    // The sources come after the worn pieces and add to the same bonus, so whatever they put into
    // its power counts in combatPower as well.
    for (const BonusSource &source : BonusSources::all()) source.add(character, bonus);
    return bonus;
}

// Takes the first free position from the start of the bag and puts the whole count there as one
// item. A name that the tables lack gives nothing.
void give(Character &character, std::string_view name, int count) {
    int position = ITEM_BAG_BEGIN;
    while (wornAt(character, position)) ++position;
    const SimpleItem *item = simpleItem(name);
    if (!item) return;
    character.items.push_back(makeItem(item->type_id, count));
    character.items.back().position = position;
}

void supplyNewcomer(Character &character) {
    give(character, "金创药(小)", 10);
    give(character, "魔力药(小)", 10);
    give(character, "回城石", 1);
    give(character, "九转还魂丹", 1);
}

// Potions come in three grades: one below level 10, one from 10 to 39, and one from 40 on.
void supply(Character &character) {
    bool beginner = character.level < 10, veteran = character.level >= 40;
    give(character, beginner ? "金创药(小)" : veteran ? "特级金创药" : "金创药(大)", 50);
    give(character, beginner ? "魔力药(小)" : veteran ? "特级魔力药" : "魔力药(大)", 50);
    // These lie on the skill wheel.
    give(character, "强效太阳水", 20);
    if (veteran) give(character, "超级太阳水", 10);
    give(character, "回城石", 1);
    give(character, "回城卷", 5);
    give(character, "随机传送卷", 10);
    give(character, "九转还魂丹", 3);
}

}  // namespace

// The events of high levels give millions.
int experienceFactor(int level) {
    constexpr int MAIN_LINE = 35;
    const int beyond = std::max(0, level - MAIN_LINE);
    // Whole numbers only, so the rise begins late: level 36 still has factor 1, level 37 has 2 and
    // level 45 has 26.
    return 1 + beyond * beyond / 4;
}

int experienceFor(int level) {
    // Level 1 costs 7 * 11 * 1 = 77, level 40 costs 85 * 167 * 7 = 99,365. At level 120 it is
    // about 216 million, which still fits an int.
    return (5 + 2 * level) * (7 + 4 * level) * experienceFactor(level);
}

Powers powersOf(const Character &character) {
    const JobRow &job = jobRow(character.job);
    int level = character.level;
    Powers powers;
    powers.maxHp = job.hp + job.hpGrowth * level;
    powers.maxMp = job.mp + job.mpGrowth * level;
    // At level 50 this makes armour 0 to 10, attack 26 to 53, accuracy 17 and dodge 10, before
    // skills and bonuses.
    powers.armour = powers.magicArmour = {0, level / 5};
    powers.attack = powers.magic = powers.spirit = {1 + level / 2, 3 + level};
    powers.accuracy = 5 + level / 4;
    powers.dodge = 2 + level / 6;

    for (const LearntSkill &skill : character.skills) {
        for (auto [mastery, power] : MASTERIES) {
            if (skill.id != mastery) continue;
            powers.accuracy += int(std::lround(numbersOfSkill(skill.id, skill.level).at(0)));
            // A mastery at level 3 adds 3 to the lower end and 6 to the upper.
            add(powers.*power, skill.level, 2 * skill.level);
        }
    }

    Bonus bonus = bonusOf(character);
    // Fixed points go in before the share, so the share raises them too: 1000 of its own, 200 from
    // equipment and a share of 10 * PERCENT make 1320.
    powers.maxHp = withShare(powers.maxHp + bonus.hp, bonus.hpShare);
    powers.maxMp = withShare(powers.maxMp + bonus.mp, bonus.mpShare);
    for (auto [own, gained] : RANGES) powers.*own += bonus.*gained;
    for (auto [own, gained] : NUMBERS) powers.*own += bonus.*gained;
    return powers;
}

Look lookOf(const Character &character) {
    Look look{.cloth = resourceAt(character, ITEM_CLOTH_POSITION),
              .weapon = resourceAt(character, ITEM_WEAPON_POSITION),
              .cloak = resourceAt(character, ITEM_CLOAK_POSITION),
              .fashionCloth = resourceAt(character, ITEM_FASHION_CLOTH_POSITION),
              .fashionWeapon = resourceAt(character, ITEM_FASHION_WEAPON_POSITION),
              .lightCloak = resourceAt(character, ITEM_LIGHT_CLOAK_POSITION),
              .rebirths = rebirthsOf(character)};
    // Only the ordinary clothes have a plain substitute; the other parts stay 0 when nothing is
    // worn. The sources run afterwards and may still replace it.
    if (!look.cloth) look.cloth = character.gender == SEX_FEMALE ? PLAIN_DRESS : PLAIN_CLOTHES;
    for (const LookSource &source : LookSources::all()) source.dress(character, look);
    return look;
}

int combatPower(const Character &character) {
    return character.level * 20 + bonusOf(character).power;
}

int rebirthsOf(const Character &character) {
    return character.number(REBIRTHS_NOTE);
}

int pkValueOf(const Character &character) {
    return character.number(PK_VALUE_NOTE);
}

int pkStateOf(const Character &character) {
    int value = pkValueOf(character);
    // Each threshold that is reached adds one: 0 gives state 0, values from 1 to 100 give 1, and
    // 101 or more give 2.
    return (value >= YELLOW_NAME) + (value >= RED_NAME);
}

// Worn positions are negative and two apart, which leaves the number below each for a second
// piece: type 123,456 belongs at -24. The two ranges of special rings must be asked first, or the
// general rule would send them to -10.
int wornPosition(int typeId) {
    if (typeId > 50200 && typeId < 50300) return ITEM_FASHION_WEDDING_RING_POSITION;
    if (typeId > 50300 && typeId < 50400) return ITEM_FASHION_SPECIAL_RING_POSITION;
    return typeId > 20000 && typeId < 220000 ? -2 * (typeId / 10000) : 0;
}

bool fitsSlot(int typeId, int position) {
    int first = wornPosition(typeId);
    bool twice = first == ITEM_RING1_POSITION || first == ITEM_GLOVE1_POSITION || first == ITEM_PAULDRON1_POSITION;
    // The second slot of a pair lies one below the first, so -15 would go with -14. A type that
    // can't be worn has first 0 and fits nowhere, not even position 0.
    return first && (position == first || (twice && position == first - 1));
}

// A needjob of 0 suits all jobs; other values count from 1, beginning at CARRER_ZS. Gender matters
// for clothes alone and is read from the picture: a res_id of 1000 or more is for women.
bool fits(const Character &character, const data::PropItem &item) {
    const int kind = item.id / 10000;
    const bool clothes = kind == CLOTHES || kind == FASHION_CLOTHES;
    return (!item.needjob || item.needjob == character.job - CARRER_ZS + 1) &&
           (!clothes || (item.res_id >= FIRST_WOMENS_LOOK) == (character.gender == SEX_FEMALE));
}

std::string whyNotWorn(const Character &character, int typeId) {
    const data::PropItem *item = data::propItem.find(typeId);
    if (!item || !wornPosition(typeId)) return "此物品无法穿戴";
    if (!fits(character, *item)) return "职业或性别不符，无法穿戴";
    return data::whyNotWorn(typeId,
                            {character.level, rebirthsOf(character), godPowerOf(character), soulLevel(character)});
}

bool isOrdinaryGear(const data::PropItem &item) {
    // Each kind spans 10,000 ids in two blocks of 5000, and only the first 200 numbers of a block
    // qualify: 40,123 and 45,123 pass this test, 40,250 does not.
    int kind = item.id / 10000, number = item.id % 5000;
    if (kind < 2 || kind > 10 || kind == MEDALS || number >= 200 || item.lasttime || item.zslevel) return false;
    // These are had for points.
    if (data::isPointGear(item.id) || data::artifactOfType(item.id).chain) return false;
    // Compared by name, so all types that share the name of a target are left out.
    return std::ranges::none_of(data::pointGear, [&](const data::PointGear &gear) { return gear.target == item.name; });
}

// An unknown type still makes an item, but its durability stays at the default.
Item makeItem(int typeId, int count) {
    Item item;
    item.type = typeId;
    item.count = count;
    if (const data::PropItem *row = data::propItem.find(typeId)) item.durability = item.mostDurability = row->duramax;
    return item;
}

// Meant for a character that wears nothing yet: pieces are appended without a look at whether
// their slot is taken.
void equip(Character &character) {
    // The best of each kind that it could wear for some levels already: the next find is often a better one.
    int used = character.level > 12 ? character.level - 3 : character.level;
    std::map<int, const data::PropItem *> best;
    for (const data::PropItem &item : data::propItem) {
        if (item.needlevel > used || !fits(character, item) || !isOrdinaryGear(item)) continue;
        // The lookup creates a null entry for a new slot, which the next line fills at once, so
        // best holds no null pointers. Of two pieces with equal fight the earlier row stays.
        const data::PropItem *&known = best[wornPosition(item.id)];
        if (!known || item.fight > known->fight) known = &item;
    }
    const bool newcomer = character.level == 1;  // the first tasks bring the rest
    for (auto [position, item] : best) {
        if (newcomer && position != ITEM_WEAPON_POSITION && position != ITEM_CLOTH_POSITION) continue;
        // Kinds worn in pairs get two separate items of the same type; for the others fitsSlot
        // refuses the second slot.
        for (int slot : {position, position - 1}) {
            if (!fitsSlot(item->id, slot)) continue;
            character.items.push_back(makeItem(item->id));
            character.items.back().position = slot;
        }
    }

    newcomer ? supplyNewcomer(character) : supply(character);
    // Level 50 starts with 1,250,000 gold and, below, 5000 ingots.
    character.gold = 500 * character.level * character.level;
    character.boundGold = 1000;
    character.ingots = 100 * character.level;
    character.boundIngots = 200;

    for (const LearntSkill &skill : learnSkills(character)) {
        int slot = skills.find(skill.id)->slot;
        // A new skill replaces whatever lay in its slot of the wheel. One with slot 0 is learnt
        // but not placed.
        std::erase_if(character.wheel, [slot](const WheelSlot &other) { return other.slot == slot; });
        if (slot) character.wheel.push_back({slot, WHEEL_SKILL, skill.id});
    }
    // Items and skills must be in place by now, or the character would start with less than its
    // full HP and MP.
    Powers powers = powersOf(character);
    character.hp = powers.maxHp;
    character.mp = powers.maxMp;
}

// May be called again at any level, since known skills are skipped. A row with job 0 is for all
// jobs; a new skill starts at level 1.
std::vector<LearntSkill> learnSkills(Character &character) {
    std::vector<LearntSkill> fresh;
    for (const SkillRow &row : skills) {
        bool known = std::any_of(character.skills.begin(), character.skills.end(),
                                 [&row](const LearntSkill &skill) { return skill.id == row.id; });
        if (known || (row.job && row.job != character.job) || row.level > character.level) continue;
        fresh.push_back({row.id, 1, 0, 0});
        character.skills.push_back(fresh.back());
    }
    return fresh;
}

// The level must be from 0 to TOP_SKILL_LEVEL - 1, as it indexes USES. A skill learnt at level 10
// leaves its level 2 after 800 uses and at character level 18.
SkillStep nextStep(const SkillRow &skill, int level) {
    constexpr int USES[TOP_SKILL_LEVEL]{50, 200, 800}, LEVELS_A_STEP = 4;
    return {USES[level], skill.level + LEVELS_A_STEP * level};
}

bool hasLevel(const Player &player, int level) {
    if (player.level < level) player.alert("需要等级达到" + std::to_string(level) + "级");
    return player.level >= level;
}

}  // namespace localserver
