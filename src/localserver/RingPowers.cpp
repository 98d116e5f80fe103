/*
 * Works out what special rings do to a blow, from the level of the ring in the one ring slot of
 * attacker or victim. damageByRings() settles the damage, reviveByRing() may raise a fallen
 * player, and afterBlow() heals the attacker and may paralyse the victim. The percentages all come
 * from percentOf(), which gives 0 without the fitting ring, so the steps need no check of their
 * own.
 */
#include "localserver/RingPowers.h"

#include <algorithm>

#include "app/game/data/SpecialRings.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Player.h"
#include "localserver/StoredTimes.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

// Percent: at the first level, and more for each further one.
struct Strength {
    Ring ring;
    int first, further;
};
// A level 3 paralysis ring, for instance, has a chance of 10 + 2 * 2 = 14 percent.
constexpr Strength PARALYSING{Ring::Paralysis, 10, 2}, SOFTENING{Ring::Defence, 5, 3}, GUARDING{Ring::Guardian, 25, 5},
    HARDENING{Ring::Might, 5, 3}, HEALING{Ring::Leech, 5, 2};

constexpr int PARALYSED_SECONDS = 3;
// Indexed by level - 1: a first level ring rests 10 minutes, a sixth level one 3.
constexpr int REVIVAL_REST_MINUTES[data::HIGHEST_RING_LEVEL]{10, 8, 6, 5, 4, 3};

struct Revival {
    static constexpr const char *KEY = "ring revival";
    int64_t readyAt = 0;  // seconds
    DATA_FIELDS(readyAt)
};

int percentOf(const Fighter &wearer, const Strength &strength) {
    const int level = levelOfWorn(wearer, strength.ring);
    return level > 0 ? strength.first + strength.further * (level - 1) : 0;
}

int shareOf(int damage, const Fighter &wearer, const Strength &strength) {
    // Multiplied in 64 bits, then rounded towards zero: 5 percent of 90 is 4, and of 10 nothing.
    return int(int64_t(damage) * percentOf(wearer, strength) / 100);
}

int payWithMana(Fighter &victim, int damage) {
    // MP pay as far as they reach. Of 200 damage a first level ring takes 50, but with 30 MP left
    // only 30.
    const int paid = std::min(shareOf(damage, victim, GUARDING), victim.mp);
    if (paid <= 0) return 0;
    victim.mp -= paid;
    victim.tellHealth();
    victim.map->tell(NetProtocol::cResScript2Client, int(scriptmsg::s2c_specialring_hushen_submp), int(victim.id), paid,
                     "");
    return paid;
}

void announceSkill(Player &player, const Deed &putOn) {
    if (putOn.amount == resmng::ITEM_FASHION_SPECIAL_RING_POSITION && levelOfWorn(player, Ring::Flame) > 0)
        player.sendScript(scriptmsg::s2c_specialring_getskill, resmng::SKILL_TYPE_BaoLieHuoYan, int(putOn.amount));
}

const DeedRows deeds{{"put on", announceSkill}};

}  // namespace

int levelOfWorn(const Fighter &wearer, Ring ring) {
    if (!wearer.isPerson()) return 0;
    const std::vector<Item> &items = static_cast<const Person &>(wearer).character().items;
    const auto worn = std::ranges::find(items, resmng::ITEM_FASHION_SPECIAL_RING_POSITION, &Item::position);
    // The type must be a ring with levels before its kind is read, and the cast relies on Ring
    // having the order of data::ringKind.
    const bool wears =
        worn != items.end() && data::isRingOfLevels(worn->type) && Ring(data::ringKind(worn->type)) == ring;
    return wears ? data::ringLevel(worn->type) : 0;
}

int damageByRings(const Fighter &attacker, Fighter &victim, int damage) {
    // Each step works on the result of the one before: 1000 become 1050 by a first level might
    // ring, and a first level defence ring takes off 5 percent of that, 52, which leaves 998.
    damage += shareOf(damage, attacker, HARDENING);
    damage -= shareOf(damage, victim, SOFTENING);
    return damage - payWithMana(victim, damage);
}

void reviveByRing(Fighter &fallen) {
    auto *player = dynamic_cast<Player *>(&fallen);
    const int level = levelOfWorn(fallen, Ring::Revival);
    if (!player || level == 0) return;
    // A reference into the kept data, so the assignment below is what starts the rest.
    int64_t &readyAt = kept<Revival>(*player).readyAt;
    if (secondsUntil(*player, readyAt, REVIVAL_REST_MINUTES[0] * 60) > 0) return;

    const int minutes = REVIVAL_REST_MINUTES[level - 1];
    // Fixed by the ring worn now; a better one put on later doesn't rewrite it.
    readyAt = calendarOf(*player).seconds() + minutes * 60;
    player->hp = player->powers.maxHp;
    player->alert("复活戒指让你重获新生，" + std::to_string(minutes) + "分钟后可再次生效");
}

void afterBlow(Fighter &attacker, Fighter &victim, int damage) {
    if (const int healed = shareOf(damage, attacker, HEALING)) attacker.heal(healed);
    const int chance = percentOf(attacker, PARALYSING);
    // Somebody already paralysed is left out, so blows can't prolong it.
    if (chance > 0 && victim.alive() && !victim.has(PARALYSIS) && victim.map->world.chance(chance))
        victim.setStatus(PARALYSIS, PARALYSED_SECONDS);
}

}  // namespace localserver
