// A window asks to be brought to a townsman. The name of his town may follow his own: "地图传送员Ostmar".

#include "localserver/Answers.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

void bringToTownsman(Player &player, int, int, const std::string &whom) {
    if (!player.alive()) return player.alert("死亡状态下无法传送");
    for (const MapRow &map : maps) {
        for (const NpcRow &npc : map.npcs) {
            if (whom != npc.name && whom != npc.name + map.name) continue;
            const Spot before{npc.at.place, npc.at.x, npc.at.y + 2};
            return player.goTo(map.id, player.map->world.map(map.id).ground.at(before));
        }
    }
    player.alert("找不到" + whom);
}

const ScriptAnswers scripts{{scriptmsg::c2s_autoMove, bringToTownsman}};

}  // namespace
}  // namespace localserver
