// A window asks to be brought somewhere: to the mine, to the hunting ground, or to a townsman. The name of his town may
// follow his own: "地图传送员Ostmar".

#include "localserver/Answers.h"
#include "localserver/Deeds.h"
#include "localserver/Travel.h"
#include "localserver/instances/Instance.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr const char *HUNTING_GROUND = "v105", *MINE = "kuangqu";

// As the activity points call them.
const std::map<std::string, std::string> NICKNAMES{
    {"篝火", "篝火使者"},
    {"夏镖头", "镖局老大"},
    {"冰火岛岛主", "冰火岛使者"},
};

// A try of a copy is not lost by a tap on a guide.
bool mayTravel(const Player &player) {
    const char *refusal = !player.alive() ? "死亡状态下无法传送" : Instance::of(player) ? "请先离开当前副本" : nullptr;
    if (refusal) player.alert(refusal);
    return !refusal;
}

void bringToTownsman(Player &player, int, int, const std::string &name) {
    if (!mayTravel(player)) return;
    const std::string &whom = NICKNAMES.contains(name) ? NICKNAMES.at(name) : name;
    for (const MapRow &map : maps) {
        for (const NpcRow &npc : map.npcs) {
            if (whom != npc.name && whom != npc.name + map.name) continue;
            return travel(player, map.id, player.map->world.map(map.id).ground.at(npc.at), npc.name);
        }
    }
    player.alert("找不到" + whom);
}

// No other map is entered on a client's word alone, and there one arrives among the monsters next to the place.
void bringToHuntingGround(Player &player, int x, int y, const std::string &map) {
    if (map != HUNTING_GROUND) return player.alert("无法进入该地图");
    if (!mayTravel(player)) return;
    const Map &there = player.map->world.map(map);
    const auto away = [&](const SpawnRow &spawn) { return distance(there.ground.at(spawn.at), {x, y}); };
    travel(player, map, there.ground.at(std::ranges::min_element(there.row.spawns, {}, away)->at));
}

void bringToMine(Player &player, uint32_t, const std::string &) {
    if (!mayTravel(player)) return;
    player.goTo(MINE);
    did(player, "teleported");
}

const ScriptAnswers scripts{
    {scriptmsg::c2s_autoMove, bringToTownsman},
    {scriptmsg::c2s_forceEnterMap, bringToHuntingGround},
};
const WordAnswers words{{NetProtocol::cReqGiftHandle, "caikuang", bringToMine}};

}  // namespace
}  // namespace localserver
