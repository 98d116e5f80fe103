/*
 * Moves whoever can fight, turns attacks into damage and keeps statuses that run out. A blow goes
 * from strike(), which rolls its force from the attacker's powers, to the victim's suffer(), which
 * rolls dodging and armour, lowers hp and calls died() when none is left. Subclasses hook in
 * through attack(), usesMagic(), struckBy() and died(). What lasts is a timer at the world that
 * holds a shared pointer to its fighter and checks, when it fires, whether it still applies.
 */
#include "localserver/world/Fighter.h"

#include <algorithm>

#include "localserver/Bonus.h"
#include "localserver/RingPowers.h"
#include "localserver/character/Guilt.h"
#include "localserver/world/Storing.h"
#include "localserver/world/Strikes.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace NetProtocol;

namespace {

// One number carries both: a critical blow seen after 300 ms is sent as 10,000,300, so delays must
// stay below the mark.
constexpr int CRITICAL_MARK = 10'000'000;  // added to a delay
constexpr int CRITICAL_PERCENT = 160;

int draw(World &world, Range range) {
    return world.random.between(range.low, range.high);
}

int drawWithLuck(World &world, Range range, int luck) {
    constexpr int PERCENT_A_POINT = 10;
    if (luck != 0 && world.chance(std::abs(luck) * PERCENT_A_POINT)) return luck > 0 ? range.high : range.low;
    return draw(world, range);
}

int lessShare(int amount, int share) {
    constexpr int WHOLE = 100 * PERCENT;
    return int(int64_t(amount) * (WHOLE - std::min(share, WHOLE)) / WHOLE);
}

}  // namespace

bool Fighter::isPerson() const {
    return kind == resmng::GHOST_TYPE_PLAYER;
}

// --- movement

// In a fight beside a portal one would soon be elsewhere. A beast goes wherever its master fights.
bool Fighter::shuns(Tile place) const {
    return kind == resmng::GHOST_TYPE_MONSTER && map->isNearPortal(place) && !map->isNearPortal(tile);
}

bool Fighter::step(int direction, int tiles) {
    if (has(PARALYSIS)) return false;
    Tile to = tile;
    // Every tile is tried before anything changes, so a run that is blocked at its second tile
    // doesn't take the first either. Other fighters don't block here; stepTowards() looks for
    // them.
    for (int i = 0; i < tiles; ++i) {
        if (!map->ground.mayStep(to, direction)) return false;
        to = to + stepTo(direction);
    }
    if (shuns(to)) return false;
    tile = to;
    this->direction = direction;
    if (has(HIDDEN)) setStatus(HIDDEN, 0, 0);
    Packet packet = tiles > 1 ? Packet::make(cNotifyRun, to.x, id, to.y, direction)
                              : Packet::make(cNotifyWalk, to.x, direction, id, to.y);
    map->tell(packet, this);
    return true;
}

bool Fighter::stepTowards(Tile target) {
    if (tile == target) return false;
    int ahead = directionTo(tile, target, direction);
    auto crowded = [&](Tile to) {
        return map->nearest<Fighter>(to, 0, [](Fighter &other) { return other.alive(); }) != nullptr;
    };
    // Straight ahead first, then an eighth of a turn right and left, then a quarter; `& 7` turns
    // -1 into 7.
    for (int turn : {0, 1, -1, 2, -2}) {
        int way = (ahead + turn) & 7;
        if (!crowded(tile + stepTo(way)) && step(way)) return true;
    }
    return false;
}

void Fighter::jumpTo(Tile to) {
    tile = map->ground.nearestFree(to);
    map->tell(cNotifyForceMove, id, tile.x, tile.y, direction);
}

// --- fighting

void Fighter::show(int skill, Tile target, uint32_t victim) const {
    map->tell(cNotifyUseSkill, id, skill, target.x, target.y, int(victim), 0);
}

void Fighter::strike(Fighter &victim, Force force, int delay) {
    if (!mayAttack(*this, victim)) return;
    judgeBlow(*this, victim);
    World &world = map->world;
    Blow blow{.delay = delay,
              .magic = usesMagic(),
              .critical = world.chance(double(powers.critical) / PERCENT),
              .extra = force.extra,
              .passesArmour = force.passesArmour};
    // A draw of 50 at 150 percent is 75; a critical blow makes that 120 and adds criticalDamage.
    blow.damage = int(int64_t(drawWithLuck(world, attack(), powers.luck)) * force.percent / 100);
    if (blow.critical) blow.damage = blow.damage * CRITICAL_PERCENT / 100 + powers.criticalDamage;
    victim.suffer(*this, blow);
}

void Fighter::suffer(Fighter &attacker, Blow blow) {
    if (!alive() || !map) return;
    World &world = map->world;
    // Comes before the dodge and before hp falls: a miss counts as an attack, too, and Monster
    // books the loss from the previous blow here.
    struckBy(attacker);
    // Dodge 12 against accuracy 4 gives a miss in 13 percent of the blows. Magic is never dodged.
    if (!blow.magic && world.chance(std::clamp(5 + powers.dodge - attacker.powers.accuracy, 2, 40))) {
        map->tell(cNotifyAttackMiss, int(id));
        return;
    }

    int armour = draw(world, blow.magic ? powers.magicArmour : powers.armour);
    if (has(blow.magic ? MAGIC_GUARD : GUARD)) armour += armour / 2;
    if (has(WEAKNESS)) armour /= 2;
    armour = lessShare(armour, blow.magic ? attacker.powers.magicArmourIgnored : attacker.powers.armourIgnored);
    if (blow.passesArmour) armour = 0;
    // Comes off before armour is weighed: 100 less a fifth is 80, and against armour of 80 that
    // leaves 40, plus 1 and the extra.
    if (blow.critical) blow.damage = lessShare(blow.damage, powers.criticalGuard);
    // Armour as strong as the blow takes half of it.
    int damage = int(int64_t(blow.damage) * blow.damage / std::max(blow.damage + armour, 1)) + 1 + blow.extra;
    // This makes 0 of a damage of 1; the next line lifts it to 1 again.
    if (has(SHIELD)) damage = damage * 2 / 3;
    damage = std::max(lessShare(damage, powers.absorbed), 1);
    if (powers.reduction.high > 0) damage = std::max(damage - draw(world, powers.reduction), 1);
    damage = damageByRings(attacker, *this, damage);

    hp = std::max(hp - damage, 0);
    world.shared<Storing>().isDue |= !alive() && isPerson();
    if (!alive()) reviveByRing(*this);
    map->tell(cNotifyInjury, id, hp, -damage, blow.delay + (blow.critical ? CRITICAL_MARK : 0), int(attacker.id));
    afterBlow(attacker, *this, damage);
    if (alive()) return;

    // Only the sight of the death waits for the blow; died() runs at once. By then the victim may
    // have left or been revived, so both are asked again.
    world.after(blow.delay, [self = self<Fighter>(), blow] {
        if (self->map && !self->alive()) self->map->tell(cNotifyDie, self->id, blow.critical ? CRITICAL_MARK : 0);
    });
    died(attacker);
}

void Fighter::heal(int health, int mana) {
    if (!alive()) return;
    hp = std::clamp(hp + health, 1, powers.maxHp);
    mp = std::clamp(mp + mana, 0, powers.maxMp);
    tellHealth();
}

void Fighter::tellHealth() const {
    if (map) map->tell(cNotifyHPMPChange, int(id), hp, mp);
}

void Fighter::change(int health, int mana, int seconds) {
    if (seconds <= 0 || !map || !alive()) return;
    hp = std::clamp(hp + health, 1, powers.maxHp);
    mp = std::clamp(mp + mana, 0, powers.maxMp);
    if (health < 0) map->tell(cNotifyInjury, id, hp, health, 0, 0);
    tellHealth();
    // The first change comes at once, so 3 seconds make three changes, and the call with 0 ends
    // the chain. Death or leaving the map ends it earlier.
    map->world.after(1000,
                     [self = self<Fighter>(), health, mana, seconds] { self->change(health, mana, seconds - 1); });
}

void Fighter::setStatus(Status status, int seconds, int value) {
    if (!map) return;
    const int64_t lasting = int64_t(seconds) * 1000, until = map->world.now() + lasting;
    statuses_[status] = until;
    map->tell(cNotifyStatusChange, id, int(status), seconds, value);
    // `until` tells the timers apart. A status set at 1,000 for 5 s and renewed at 3,000 for as
    // long ends at 8,000; the first timer, at 6,000, finds another end and leaves it alone. Zero
    // seconds end a status through such a timer, too.
    map->world.after(lasting, [self = self<Fighter>(), status, until] {
        auto found = self->statuses_.find(status);
        if (found == self->statuses_.end() || found->second != until) return;
        self->statuses_.erase(found);
        if (self->map) self->map->tell(cNotifyStatusChange, self->id, int(status), 0, 0);
    });
}

void Fighter::describe(Packet &meeting) const {
    for (int field : {look.cloth, look.weapon, look.cloak, recordHair(), 0, hp, powers.maxHp, int(!alive()),
                      recordGender(), int(recordMaster())})
        meeting.write_int(field);
}

}  // namespace localserver
