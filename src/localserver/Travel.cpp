#include "localserver/Travel.h"

#include "localserver/Deeds.h"
#include "localserver/Player.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

void travel(Player &player, const std::string &map, Tile tile, const std::string &whom) {
    constexpr Tile BESIDE{2, 1};  // a townsman: so that neither hides the other
    const Npc *townsman = player.map->world.map(map).nearest<Npc>(tile, 0, [](const Npc &) { return true; });
    player.goTo(map, townsman ? tile + BESIDE : tile);
    player.send(NetProtocol::cNotifyFindRoadGotoNotify, player.map->row.id, player.tile.x, player.tile.y, whom, 0);
    did(player, "teleported");
}

}  // namespace localserver
