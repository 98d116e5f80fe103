/*
 * Decides whether one fighter may strike another at this moment, judging pets by their masters.
 * Presence and life are checked first; fights among people must also pass the instance, safe
 * ground and the attacker's mode.
 */
#include "localserver/world/Strikes.h"

#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/instances/Instance.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Monster.h"
#include "native/shared/AttackModes.h"

namespace localserver {

using namespace resmng;

namespace {

bool isFairGame(const Player &player, const Person &other) {
    const Team *team = teamOf(player.map->world, player.name);
    // Having no team or no guild must not make two strangers mates, hence the tests for null and
    // empty.
    const bool isMate = team && team == teamOf(player.map->world, other.name);
    const bool isFellow = !player.guild.empty() && player.guild == other.guild;
    return isEnemy(player.me.attackMode, {isMate, isFellow, pkStateOf(other.character()) > 0});
}

}  // namespace

bool mayAttack(Fighter &attacker, Fighter &victim) {
    const Map *map = attacker.map;
    Fighter &master = commanderOf(attacker), &owner = commanderOf(victim);
    if (!map || master.map != map || victim.map != map || &master == &owner) return false;
    if (!attacker.alive() || !master.alive() || !victim.alive()) return false;
    if (!master.isPerson() || !owner.isPerson()) return true;

    if (map->instance && map->instance->unitesPeople()) return false;
    const auto *player = dynamic_cast<const Player *>(&master);
    if (!player && map->instance) return true;  // a contest's fighters, on ground that is safe for its spectators
    // One unsafe tile isn't enough: all four must stand outside safe areas. An owner on another
    // map is skipped, as his tile means nothing here.
    for (const Fighter *one : {&attacker, &master, &victim, &owner})
        if (one->map == map && map->isSafe(one->tile)) return false;
    return !player || isFairGame(*player, static_cast<const Person &>(owner));
}

}  // namespace localserver
