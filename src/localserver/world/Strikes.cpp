#include "localserver/world/Strikes.h"

#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/instances/Instance.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Monster.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {

bool isFairGame(const Player &player, const Person &other) {
    switch (player.me.attackMode) {
        case TAG_PEACE_STATE:
            return false;
        case TAG_GROUP_STATE: {
            const Team *team = teamOf(player.map->world, player.name);
            return !team || team != teamOf(player.map->world, other.name);
        }
        case TAG_GUILD_STATE:
            return player.guild.empty() || player.guild != other.guild;
        case TAG_PK_STATE:
            return pkStateOf(other.character()) > 0;
        default:
            return true;
    }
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
    for (const Fighter *one : {&attacker, &master, &victim, &owner})
        if (one->map == map && map->isSafe(one->tile)) return false;
    return !player || isFairGame(*player, static_cast<const Person &>(owner));
}

}  // namespace localserver
