/*
 * Carries out what a skill does once it is cast. skillEffect finds an effect by its name in a
 * table, and its function runs on a Cast. Striking effects work out a Force from the skill's row
 * and learnt level and hand it to the player's strike with the row's delay. Fire, burns and poison
 * live on by booking themselves again with the world's timer, second by second, and hold shared
 * pointers meanwhile. The others push, heal, bless, summon or flip a switch that plainBlow reads
 * at later blows.
 */
#include "localserver/world/SkillEffects.h"

#include <algorithm>
#include <cmath>

#include "app/game/data/SkillNames.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Monster.h"
#include "localserver/world/Strikes.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

using namespace resmng;

constexpr int PUSHED = 3;  // tiles

World &worldOf(const Cast &cast) {
    return cast.player.map->world;
}

int levelOf(Player &player, int skillId) {
    const LearntSkill *skill = player.skill(skillId);
    return skill ? skill->level : 0;
}

bool isOn(Player &player, int skillId) {
    const LearntSkill *skill = player.skill(skillId);
    return skill && skill->parameter;
}

// Rounds the first number of the skill at its learnt level, which callers use as a percentage. An
// unlearnt skill is looked up at level 0.
int promised(Player &player, int skillId) {
    return int(std::lround(numbersOfSkill(skillId, levelOf(player, skillId)).at(0)));
}

int drawn(World &world, const std::vector<double> &range) {
    return world.random.between(int(range.at(0)), int(range.at(1)));
}

// --- who is struck, and who is helped

template <class Fits>
std::vector<Fighter *> fightersAround(const Player &player, Tile centre, int radius, Fits fits) {
    // The list is complete before anybody is struck or moved, so effects never act in the middle
    // of the walk over the map's actors.
    std::vector<Fighter *> found;
    for (const auto &[id, actor] : player.map->actors()) {
        auto *fighter = dynamic_cast<Fighter *>(actor.get());
        if (fighter && distance(fighter->tile, centre) <= radius && fits(*fighter)) found.push_back(fighter);
    }
    return found;
}

std::vector<Fighter *> victimsAround(Player &player, Tile centre, int radius) {
    return fightersAround(player, centre, radius, [&](Fighter &other) { return mayAttack(player, other); });
}

// Whoever is in the player's team, and their pets.
bool isCompanion(const Player &player, Fighter &other) {
    const Fighter &commander = commanderOf(other);
    const Team *team = teamOf(player.map->world, player.name);
    // The test for a team comes first: two loners both have none, and would otherwise count as
    // mates.
    return &commander == &player || (team && commander.isPerson() && team == teamOf(player.map->world, commander.name));
}

// --- blows

int percentOf(const SkillRow &row, int level) {
    // Each level adds a tenth of the row's percentage: 150 at level 3 gives 150 * 130 / 100 = 195.
    return row.percent * (100 + 10 * level) / 100;
}

int percentOfPlainBlow(Player &player) {
    return percentOf(*skills.find(SKILL_TYPE_YiBanGongJi), levelOf(player, SKILL_TYPE_YiBanGongJi));
}

// A skill that grew out of another one adds to that one's blow. The higher its level, the more often it draws for the
// best.
Force forceOf(const Cast &cast) {
    const SkillRow *base = skills.find(cast.row.base);
    const SkillRow &row = base ? *base : cast.row;
    // The base skill's blow is reckoned at the higher of the two levels.
    const int level = base ? std::max(levelOf(cast.player, base->id), cast.level) : cast.level;
    Force force{.percent = percentOf(row, level)};
    if (row.percent == 0) {
        const int more = int(numbersOfSkill(row.id, level).at(0));
        // A row without a percentage raises the plain blow instead: 110 with 50 more gives 110 *
        // 150 / 100 = 165.
        force.percent = percentOfPlainBlow(cast.player) * (100 + more) / 100;
    }
    // Level 3 draws three times from the range and keeps the best. Without a base skill nothing is
    // added.
    for (int i = 0; base && i < cast.level; ++i)
        force.extra = std::max(force.extra, drawn(worldOf(cast), numbersOfSkill(cast.row.id, cast.level)));
    return force;
}

// Every second, but not while its cause may not strike.
void keepHurting(const std::shared_ptr<Fighter> &cause, const std::shared_ptr<Fighter> &victim, int damage,
                 int seconds) {
    // Leaving the map, death or the last second ends it for good. A second in which the blow is
    // merely forbidden still counts down.
    if (!victim->map || !victim->alive() || seconds == 0) return;
    if (mayAttack(*cause, *victim)) victim->change(-damage, 0, 1);
    victim->map->world.after(1000, [=] { keepHurting(cause, victim, damage, seconds - 1); });
}

void burn(const Cast &cast, Fighter &victim) {
    constexpr int PERCENT_A_SECOND = 10;
    // A tenth of the highest magic, rounded down but at least 1: 45 gives 4 a second. The first of
    // it falls a second after the cast.
    const int damage = std::max(cast.player.powers.magic.high * PERCENT_A_SECOND / 100, 1);
    worldOf(cast).after(1000, [mage = cast.player.self<Fighter>(), victim = victim.self<Fighter>(), damage,
                               seconds = cast.row.seconds] { keepHurting(mage, victim, damage, seconds); });
}

void strike(const Cast &cast, Fighter &victim, int share = 100) {
    Force force = forceOf(cast);
    // Only the percentage is shared out: 195 at a share of 67 becomes 130, while the extra damage
    // stays whole.
    force.percent = force.percent * share / 100;
    cast.player.strike(victim, force, cast.row.delay);
    if (cast.row.seconds) burn(cast, victim);
}

void blow(Cast &cast) {
    constexpr int SHARE_OF_OTHERS = 67;
    const Tile centre = cast.victim->tile;
    strike(cast, *cast.victim);
    if (cast.row.radius == 0) return;
    for (Fighter *other : victimsAround(cast.player, centre, cast.row.radius))
        if (other != cast.victim) strike(cast, *other, SHARE_OF_OTHERS);
}

// Every other skill of a warrior works on this one: a harder blow now and then, a thrust at whoever stands behind the
// first enemy, and a sweep through those around.
void plainBlow(Cast &cast) {
    if (!cast.victim) return;  // into the air
    Player &player = cast.player;
    const int percent = percentOfPlainBlow(player);
    const Force thrust{.percent = percent * promised(player, SKILL_TYPE_CiShaJianShu) / 100, .passesArmour = true};
    const Force sweep{.percent = percent * promised(player, SKILL_TYPE_BanYueWanDao) / 100};
    Force force{.percent = percent};
    if (const int level = levelOf(player, SKILL_TYPE_GongShaJianShu)) {
        const std::vector<double> lunge = numbersOfSkill(SKILL_TYPE_GongShaJianShu, level);
        if (worldOf(cast).chance(lunge.at(0))) force.extra = int(lunge.at(1));
    }

    // Two tiles ahead, which is right behind an enemy who stands next to the player.
    const Tile ahead = stepTo(player.direction), behind = player.tile + ahead + ahead;
    const bool thrusts = isOn(player, SKILL_TYPE_CiShaJianShu), isFar = distance(player.tile, cast.victim->tile) > 1;
    auto strikeOthers = [&](Tile centre, int radius, Force force) {
        // The chosen victim is left out, since he gets a blow of his own and would be struck
        // twice.
        for (Fighter *other : victimsAround(player, centre, radius))
            if (other != cast.victim) player.strike(*other, force, cast.row.delay);
    };
    // An enemy further off than one tile gets the thrust itself, which passes armour but goes
    // without the extra of a lunge.
    player.strike(*cast.victim, thrusts && isFar ? thrust : force, cast.row.delay);
    if (thrusts) strikeOthers(behind, 0, thrust);
    if (isOn(player, SKILL_TYPE_BanYueWanDao)) strikeOthers(player.tile, 1, sweep);
}

void blowAround(Cast &cast) {
    for (Fighter *victim : victimsAround(cast.player, cast.player.tile, cast.row.radius)) strike(cast, *victim);
}

// Fire on a tile and its four neighbours. It goes out when its mage leaves.
void keepBurning(const std::shared_ptr<Player> &mage, const Map *map, Tile centre, int percent, int seconds) {
    // The map is compared first, so a mage who has gone elsewhere doesn't set fire to the same
    // tiles there.
    if (mage->map != map || !mage->alive() || seconds == 0) return;
    for (Fighter *victim : victimsAround(*mage, centre, 1))
        if (victim->tile.x == centre.x || victim->tile.y == centre.y) mage->strike(*victim, {.percent = percent}, 0);
    mage->map->world.after(1000, [=] { keepBurning(mage, map, centre, percent, seconds - 1); });
}

void raiseFire(Cast &cast) {
    // Tile and strength are fixed at the cast: the fire rises where the victim stood, even if he
    // has walked on by then.
    worldOf(cast).after(cast.row.delay,
                        [mage = cast.player.self<Player>(), map = cast.player.map, centre = cast.victim->tile,
                         percent = percentOf(cast.row, cast.level),
                         seconds = cast.row.seconds] { keepBurning(mage, map, centre, percent, seconds); });
}

void poison(Cast &cast) {
    cast.victim->setStatus(WEAKNESS, cast.row.seconds);
    cast.victim->setStatus(POISON, cast.row.seconds);
    // A fifth of what the percentage would give: spirit 40 at 100 percent makes 40 * 100 / 500 = 8
    // a second, and never less than 1.
    const int damage = std::max(cast.player.powers.spirit.high * percentOf(cast.row, cast.level) / 500, 1);
    // Called directly, so the first damage falls at once, unlike that of a burn.
    keepHurting(cast.player.self<Fighter>(), cast.victim->self<Fighter>(), damage, cast.row.seconds);
    cast.player.strike(*cast.victim, {.percent = 10}, cast.row.delay);
}

// --- pushes

void pushAway(const Player &player, Fighter &victim, int tiles) {
    const int away = directionTo(player.tile, victim.tile, player.direction);
    Tile to = victim.tile;
    // Goes tile by tile and stops before the first step the ground forbids, so nobody is pushed
    // through a wall. The victim then moves in a single jump.
    for (int i = 0; i < tiles && player.map->ground.mayStep(to, away); ++i) to = to + stepTo(away);
    victim.jumpTo(to);
}

void pushAround(Cast &cast) {
    for (Fighter *victim : victimsAround(cast.player, cast.player.tile, cast.row.radius)) {
        pushAway(cast.player, *victim, PUSHED);
        strike(cast, *victim);
    }
}

void pushOne(Cast &cast) {
    pushAway(cast.player, *cast.victim, drawn(worldOf(cast), numbersOfSkill(cast.row.id, cast.level)));
    strike(cast, *cast.victim);
}

void charge(Cast &cast) {
    // Four of the eight directions further is the opposite one, so the player lands just before
    // the victim. This must precede the push, which reckons its direction from the player's tile.
    cast.player.jumpTo(cast.victim->tile + stepTo(cast.player.direction + 4));
    if (worldOf(cast).chance(promised(cast.player, cast.row.id))) pushAway(cast.player, *cast.victim, PUSHED);
    strike(cast, *cast.victim);
}

// --- help

// Who may be attacked gets none.
void heal(Cast &cast) {
    const Range power = cast.player.powers.spirit;
    const int strength = worldOf(cast).random.between(power.low, power.high);
    auto *patient = dynamic_cast<Person *>(cast.victim);
    // The caster heals himself when the target is no person, is missing, or may be attacked and
    // isn't a companion.
    if (!patient || (mayAttack(cast.player, *patient) && !isCompanion(cast.player, *patient))) patient = &cast.player;
    // With strength 20 and a row of 100 percent at level 2: (30 + 40) * 120 / 100 = 84.
    patient->heal((30 + strength * 2) * percentOf(cast.row, cast.level) / 100);
}

void bless(Cast &cast) {
    auto isHelped = [&cast](Fighter &other) {
        // The caster is helped in any case. Radius 0 means him alone, even if a companion shares
        // his tile.
        return &other == &cast.player || (cast.row.radius > 0 && other.alive() && isCompanion(cast.player, other));
    };
    // Each level adds the full time once more: 30 seconds at level 2 last 90.
    for (Fighter *one : fightersAround(cast.player, cast.player.tile, cast.row.radius, isHelped))
        one->setStatus(Status(cast.row.status), cast.row.seconds * (1 + cast.level));
}

void summon(Cast &cast) {
    cast.player.callPet(makeMonster(cast.row.pet, cast.player.tile, 1, cast.player.self<Fighter>()));
}

void flip(Cast &cast) {
    // The skill must have been learnt, as the pointer is used unchecked.
    LearntSkill &skill = *cast.player.skill(cast.row.id);
    skill.parameter = !skill.parameter;
    tellSkill(cast.player, skill);
}

// Those marked true are meant for a victim. Except for the plain blow, which allows for a miss,
// they use cast.victim without a check, so it must be set before they run.
constexpr SkillEffect EFFECTS[]{
    {"plain blow", plainBlow, true},
    {"blow", blow, true},
    {"charge", charge, true},
    {"poison", poison, true},
    {"push", pushOne, true},
    {"fire", raiseFire, true},
    {"around", blowAround},
    {"push around", pushAround},
    {"heal", heal},
    {"bless", bless},
    {"summon", summon},
    {"switch", flip},
};

}  // namespace

// The name must match exactly. The pointer leads into the constant table and stays valid.
const SkillEffect *skillEffect(std::string_view name) {
    const auto effect = std::ranges::find(EFFECTS, name, &SkillEffect::name);
    return effect == std::end(EFFECTS) ? nullptr : effect;
}

void tellSkill(const Player &player, const LearntSkill &skill) {
    player.send(NetProtocol::cNotifySkillChange, skill.id, skill.level, skill.exp, skill.parameter, 0);
}

}  // namespace localserver
