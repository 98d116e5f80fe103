/*
 * Turns a TaskNews into the packet that the client's task lists read, and writes the actions
 * behind a tap. Actions are finished list texts: wayTo writes a walk, the two searches find its
 * goal in the map tables, and taskCommand rewrites a walk into a command.
 */
#include "localserver/TaskNews.h"

#include "localserver/Player.h"
#include "localserver/Talk.h"
#include "localserver/Wording.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

constexpr const char *NOWHERE = "{}";
constexpr std::string_view GOTO = R"({"local","goto",)";
constexpr int LISTED = 1;  // flags

void sendTask(const Player &player, const TaskNews &task, const std::string &description) {
    auto [first, second, third] = task.parameters;
    player.send(NetProtocol::cNotifyTaskChange, task.id, LISTED, int16_t(task.state), int16_t(first), int16_t(second),
                int16_t(third), 0, task.title, description);
}

}  // namespace

// The action goes in without quotes because it is a list itself; it must be complete, with its
// brackets closed.
std::string TaskNews::description() const {
    return "{" + listOf({kind}) + "," + listOf({title}) + "," + listOf({goal}) + ",{" + std::to_string(int(stand)) +
           "," + action + "}}";
}

void tellTask(const Player &player, const TaskNews &task) {
    sendTask(player, task, task.description());
}

void dropTask(const Player &player, int id) {
    sendTask(player, {.id = id, .state = 0}, "");
}

std::string wayToTownsman(World &world, const std::string &name) {
    constexpr Tile BESIDE{2, 1};  // so that neither hides the other
    for (const MapRow &map : maps) {
        for (const NpcRow &npc : map.npcs) {
            if (npc.name != name) continue;
            const Ground &ground = world.map(map.id).ground;
            // The tile beside him may be blocked, so the nearest free one is taken. The first
            // townsman of that name in table order counts.
            return wayTo(map.id, ground.nearestFree(ground.at(npc.at) + BESIDE), name);
        }
    }
    return NOWHERE;
}

std::string wayToMonster(World &world, const std::string &name) {
    for (const MapRow &map : maps)
        for (const SpawnRow &spawn : map.spawns)
            if (spawn.monster == name) return wayTo(map.id, world.map(map.id).ground.at(spawn.at), name);
    return NOWHERE;
}

std::string wayTo(const std::string &map, Tile tile, const std::string &whom) {
    std::string way = joined(",", std::string(GOTO) + inQuotes(map), tile.x, tile.y);
    return way + (whom.empty() ? "" : "," + inQuotes(whom)) + "}";
}

std::string taskCommand(const std::string &word, const std::string &way) {
    // A way begins with GOTO, and what follows, closing bracket included, is reused: the word "w"
    // with a way to "m",5,6 becomes {"task","w","m",5,6}. An empty way or NOWHERE leaves just
    // {"task","w"}.
    const std::string place = way.starts_with(GOTO) ? "," + way.substr(GOTO.size()) : "}";
    return "{" + joined(",", inQuotes("task"), inQuotes(word)) + place;
}

}  // namespace localserver
