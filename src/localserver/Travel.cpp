/*
 * Sets a player down near a wanted place and tells his client where he now stands. bring does the
 * moving; travel puts the refusals and the price before it and reports the deed after it. Both
 * take their answer from isThere, which must be asked before the player is moved.
 */
#include "localserver/Travel.h"

#include <array>
#include <map>

#include "localserver/Deeds.h"
#include "localserver/Player.h"
#include "localserver/instances/Instance.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

Tile placeOn(const Map &map, std::optional<Tile> tile) {
    return tile.value_or(map.ground.at(map.row.start));
}

bool isThere(const Player &player, const std::string &mapId, std::optional<Tile> tile) {
    constexpr int CROWDED = 5;  // tiles by which one may arrive beside a place
    const Map &map = player.map->world.map(mapId);
    return player.map == &map && distance(player.tile, placeOn(map, tile)) <= CROWDED;
}

}  // namespace

Tile placeInSight(const Map &map, Tile wanted) {
    constexpr int WIDTH = 2, HEIGHT = 3, FARTHEST = 4;  // tiles
    // A townsman hides a tile when he is less than 2 columns and less than 3 rows away: 1 across
    // and 2 down is too near, 2 across is clear.
    const auto isClear = [&map](Tile tile) {
        return !map.nearest<Npc>(tile, HEIGHT, [tile](const Npc &npc) {
            return std::abs(npc.tile.x - tile.x) < WIDTH && std::abs(npc.tile.y - tile.y) < HEIGHT;
        });
    };
    if (isClear(wanted)) return wanted;
    // Of offsets equally far, (1, 1) ranks {0, -1} and so goes before (0, 1) with {0, 0} and (1,
    // 0) with {1, -1}.
    std::multimap<std::array<int, 3>, Tile> places;  // the nearest first, and of those one a little lower, at the right
    for (int y = -FARTHEST; y <= FARTHEST; ++y)
        for (int x = -FARTHEST; x <= FARTHEST; ++x)
            places.insert({{distance({}, {x, y}), std::abs(y - 1), -x}, wanted + Tile{x, y}});
    for (const auto &[rank, tile] : places)
        if (map.ground.isFree(tile) && isClear(tile) && !map.ground.way(wanted, tile, FARTHEST).empty()) return tile;
    // With no better tile it is the wanted one, hidden or not, so callers need no case for
    // failure.
    return wanted;
}

bool mayTravel(const Player &player) {
    const char *refusal = !player.alive() ? "死亡状态下无法传送" : Instance::of(player) ? "请先离开当前副本" : nullptr;
    if (refusal) player.alert(refusal);
    return !refusal;
}

bool isWithinReach(const Player &player, const std::string &map) {
    return maps.find(map) && (player.map->row.id == map || player.map->world.map(map).isOpen());
}

bool travel(Player &player, const std::string &map, std::optional<Tile> tile, const std::string &whom,
            const std::function<bool()> &pay) {
    if (!mayTravel(player)) return false;
    // Paying comes last, after every refusal. Who is there already skips it but still goes on to
    // bring, so his client gets its notice.
    if (pay && !isThere(player, map, tile) && !pay()) return false;
    const bool flown = bring(player, map, tile, whom);
    if (flown) did(player, "teleported");
    return flown;
}

bool bring(Player &player, const std::string &mapId, std::optional<Tile> tile, const std::string &whom) {
    const bool wasThere = isThere(player, mapId, tile);
    const Map &map = player.map->world.map(mapId);
    player.goTo(mapId, placeInSight(map, placeOn(map, tile)));
    player.send(NetProtocol::cNotifyFindRoadGotoNotify, player.map->row.id, player.tile.x, player.tile.y, whom, 0);
    return !wasThere;
}

}  // namespace localserver
