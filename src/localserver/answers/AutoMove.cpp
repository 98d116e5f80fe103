// A window asks to be brought somewhere: to the mine, to the hunting ground, or to a townsman. The name of his town may
// follow his own: "地图传送员Ostmar".

#include "localserver/Answers.h"
#include "localserver/Player.h"
#include "localserver/Travel.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr const char *HUNTING_GROUND = "v105", *MINE = "kuangqu";

// As the activity points call them.
const std::map<std::string, std::string> NICKNAMES{
    {"篝火", "篝火使者"},
    {"冰火岛岛主", "冰火岛使者"},
};

void bringToTownsman(Player &player, int, int, const std::string &name) {
    const std::string &whom = NICKNAMES.contains(name) ? NICKNAMES.at(name) : name;
    for (const MapRow &map : maps) {
        if (!isWithinReach(player, map.id)) continue;
        for (const NpcRow &npc : map.npcs) {
            if (whom != npc.name && whom != npc.name + map.name) continue;
            travel(player, map.id, player.map->world.map(map.id).ground.at(npc.at), npc.name);
            return;
        }
    }
    player.alert("找不到" + whom);
}

// No other map is entered on a client's word alone, and there one arrives among the monsters next to the place.
void bringToHuntingGround(Player &player, int x, int y, const std::string &map) {
    if (map != HUNTING_GROUND) return player.alert("无法进入该地图");
    const Map &there = player.map->world.map(map);
    const auto away = [&](const SpawnRow &spawn) { return distance(there.ground.at(spawn.at), {x, y}); };
    travel(player, map, there.ground.at(std::ranges::min_element(there.row.spawns, {}, away)->at));
}

void bringToMine(Player &player, uint32_t, const std::string &) {
    travel(player, MINE);
}

const ScriptAnswers scripts{
    {scriptmsg::c2s_autoMove, bringToTownsman},
    {scriptmsg::c2s_forceEnterMap, bringToHuntingGround},
};
const WordAnswers words{{NetProtocol::cReqGiftHandle, "caikuang", bringToMine}};

}  // namespace
}  // namespace localserver
