/*
 * Keeps the effects of pills and books as doses in the character's record, each with its end in
 * calendar time, so that they run on without him. An item used goes through use and take to
 * addDose, which sets the times; wearOff then marks the dose that works for each effect. addGains
 * and experienceWithBooks count marked doses only. wearOff also runs each second and at the
 * greetings, and recounts the character's powers when a mark has changed.
 */
#include "localserver/Elixirs.h"

#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"

namespace localserver {
namespace {

// These numbers are sent as Status and stored in doses. ARMOUR to SPIRIT count on from 7, as 8 to
// 12, so a name put between them would shift the rest.
enum Effect {
    EXPERIENCE = 7,
    ARMOUR,
    MAGIC_ARMOUR,
    ATTACK,
    MAGIC,
    SPIRIT,
    RAINBOW = 19,
    GUILD_LORD = 37
};  // the client's statuses

constexpr int HOUR = 3600, WHOLE = 100 * PERCENT;
constexpr int LASTING = 15;  // the kind of these items
constexpr int ANTIDOTE = 10059;
constexpr int GUILD_LORDS_GAIN = 150;

// What the value means depends on the effect: points for armour and attacks, a share of WHOLE for
// experience. For the rainbow pill it only ranks the dose, as its gains are fixed.
struct Elixir {
    int item, seconds, value;
    std::vector<Effect> effects;
};
const Elixir ELIXIRS[]{
    {10163, HOUR, WHOLE, {EXPERIENCE}},
    {10164, HOUR, 2 * WHOLE, {EXPERIENCE}},
    {10165, HOUR, 4 * WHOLE, {EXPERIENCE}},
    {10116, HOUR, 20, {ATTACK}},
    {10117, HOUR, 20, {MAGIC}},
    {10118, HOUR, 20, {SPIRIT}},
    {10119, HOUR, 12, {ARMOUR}},
    {10120, HOUR, 12, {MAGIC_ARMOUR}},
    {10078, HOUR, 1, {RAINBOW}},
    {10819, HOUR / 2, 15, {ATTACK, MAGIC, SPIRIT}},
    {10820, HOUR / 2, 15, {ATTACK, MAGIC, SPIRIT, ARMOUR, MAGIC_ARMOUR}},
    {10821, HOUR / 2, 40, {ATTACK, MAGIC, SPIRIT, ARMOUR, MAGIC_ARMOUR}},
    {12016, 7 * 24 * HOUR, 60, {ATTACK, MAGIC, SPIRIT, ARMOUR, MAGIC_ARMOUR}},
};

// What is left of one strength of an effect. The strongest works first, and the weaker ones wait until it has worn off:
// each ends later than those that are stronger.
struct Dose {
    int effect = 0, value = 0;
    int64_t until = 0;  // seconds of the calendar
    // As wearOff last found it, not as the clock says: the gains thus change together with the
    // recount.
    bool works = true;
    DATA_FIELDS(effect, value, until, works)
};

struct Doses {
    static constexpr const char *KEY = "elixirs";
    std::vector<Dose> working;
    DATA_FIELDS(working)
};

// The const is cast away for kept, since addGains and others have only a const character.
std::vector<Dose> &dosesOf(const Character &me) {
    return kept<Doses>(const_cast<Character &>(me)).working;
}

// The strongest that has time left; null when there is none.
const Dose *strongest(const Player &player, int effect) {
    const Dose *found = nullptr;
    for (const Dose &dose : dosesOf(player.me))
        if (dose.effect == effect && dose.until > calendarOf(player).seconds() && (!found || dose.value > found->value))
            found = &dose;
    return found;
}

void tell(Player &player) {
    // 1,728,000 seconds; a longer rest is told as this much.
    constexpr int64_t LONGEST = 20 * 24 * HOUR;
    for (const Dose &dose : dosesOf(player.me))
        if (int64_t left = dose.until - calendarOf(player).seconds(); dose.works && left > 0)
            player.setStatus(Status(dose.effect), int(std::min(left, LONGEST)), dose.value);
}

// Compares each dose's mark with what strongest finds now. Doses that have run out stay in the
// list unmarked, and addDose uses them again when the same strength is taken.
void wearOff(Player &player) {
    bool changed = false;
    for (Dose &dose : dosesOf(player.me)) {
        const Dose *working = strongest(player, dose.effect);
        const bool works = working == &dose;
        // Stores the new mark and skips the dose if the old one was the same.
        if (std::exchange(dose.works, works) == works) continue;
        // The status is ended only when no dose of the effect is left. Otherwise the tell below
        // replaces it with the value and time of the next one.
        if (!working) player.setStatus(Status(dose.effect), 0, 0);
        changed = true;
    }
    if (!changed) return;
    tell(player);
    player.recount();
}

// It begins when the stronger ones have worn off, and the weaker ones wait for so much longer.
void addDose(Player &player, Effect effect, int value, int seconds) {
    // Example: an attack of 20 has 3600 seconds left when one of 40 is taken for 1800. The 40 ends
    // in 1800 seconds, and the 20 is moved to 5400, so that it still has its 3600 afterwards.
    // Taking the 40 again adds 1800 to both.
    std::vector<Dose> &doses = dosesOf(player.me);
    int64_t from = calendarOf(player).seconds();
    Dose *own = nullptr;
    for (Dose &dose : doses) {
        if (dose.effect != effect) continue;
        if (dose.value == value) own = &dose;
        if (dose.value >= value) from = std::max(from, dose.until);
        if (dose.value < value && dose.until > calendarOf(player).seconds()) dose.until += seconds;
    }
    // Not yet working, so that wearOff notices the change and recounts.
    if (!own) own = &doses.emplace_back(Dose{.effect = effect, .value = value, .works = false});
    own->until = from + seconds;
}

// One that is weaker in everything does nothing now, and isn't used up.
bool take(Player &player, const Elixir &elixir) {
    // Looking at the first effect is enough: in the table above, experience stands alone.
    if (elixir.effects.front() == EXPERIENCE && !canLearn(player)) return false;
    // One effect that isn't weaker is enough. Equal strength counts too, which is how a second
    // pill prolongs the first.
    const bool works = std::ranges::any_of(elixir.effects, [&](Effect effect) {
        const Dose *working = strongest(player, effect);
        return !working || working->value <= elixir.value;
    });
    if (!works) {
        player.alert("已有更强的效果");
        return false;
    }
    for (Effect effect : elixir.effects) addDose(player, effect, elixir.value, elixir.seconds);
    wearOff(player);
    // wearOff tells nothing when the same dose goes on working, but its time has grown.
    tell(player);
    return true;
}

bool use(Player &player, const Item &item) {
    for (const Elixir &elixir : ELIXIRS)
        if (elixir.item == item.type) return take(player, elixir);
    player.alert("此物品无法直接使用");
    return false;
}

// Whether there was poison is noted before the statuses are cleared, as the result depends on it.
bool cure(Player &player, const Item &) {
    bool poisoned = player.has(POISON) || player.has(WEAKNESS);
    if (!poisoned) player.alert("你没有中毒");
    for (Status status : {POISON, WEAKNESS})
        if (player.has(status)) player.setStatus(status, 0, 0);
    return poisoned;
}

// The rainbow pill's gains are those that the game parameters tell the client.
void addGains(const Character &me, Bonus &bonus) {
    for (const Dose &dose : dosesOf(me)) {
        if (!dose.works) continue;
        Range gain{dose.value, dose.value};
        if (dose.effect == ARMOUR) bonus.armour += gain;
        if (dose.effect == MAGIC_ARMOUR) bonus.magicArmour += gain;
        if (dose.effect == ATTACK) bonus.attack += gain;
        if (dose.effect == MAGIC) bonus.magic += gain;
        if (dose.effect == SPIRIT) bonus.spirit += gain;
        // Only the upper bounds rise, unlike the plain gains above, which raise both.
        if (dose.effect == GUILD_LORD) bonus.addToAttacks({0, GUILD_LORDS_GAIN * dose.value});
        if (dose.effect != RAINBOW) continue;
        bonus.addToArmours({0, 5});
        bonus.addToAttacks({0, 10});
        bonus.hpShare += 10 * PERCENT;
        bonus.mpShare += 10 * PERCENT;
    }
}

const ItemUses uses{{.type = ANTIDOTE, .use = cure}, {.kind = LASTING, .use = use}};
const BonusSources bonuses{{addGains}};
// wearOff settles what ran out while the character was away. It is silent if nothing changed, so
// tell follows to show what still works.
const Greetings greetings{{wearOff}, {tell}};
const Ticks ticks{{wearOff}};

}  // namespace

bool canLearn(const Player &player) {
    if (player.level >= HIGHEST_LEVEL) player.alert("已达到最高等级");
    return player.level < HIGHEST_LEVEL;
}

// An elixir without an item. Its value of 1 makes addGains raise the upper attacks by 150; a
// second blessing adds two more hours.
void takeGuildLordsBlessing(Player &player) {
    take(player, {0, 2 * HOUR, 1, {GUILD_LORD}});
}

// A kill worth 100 with a book of 2 * WHOLE gives 100 * 3 = 300. The product is taken in 64 bits
// and capped at the largest int.
int experienceWithBooks(const Character &me, int ofKill) {
    int more = 0;
    for (const Dose &dose : dosesOf(me))
        if (dose.effect == EXPERIENCE && dose.works) more = dose.value;
    return int(std::min<int64_t>(INT32_MAX, int64_t(ofKill) * (WHOLE + more) / WHOLE));
}

}  // namespace localserver
