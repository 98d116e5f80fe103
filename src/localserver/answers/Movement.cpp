// Walking, portals and teleports.

#include "localserver/Answers.h"
#include "localserver/Days.h"
#include "localserver/TopUp.h"
#include "localserver/Travel.h"
#include "localserver/TrialMembership.h"
#include "localserver/events/News.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// The client has taken the step already and names the tile that it reached.
bool takeStep(Player &player, Packet &in, int tiles) {
    // The reads must keep this order: direction, x, y. Braces evaluate from left to right, so the
    // two reads inside Tile are in order as well.
    int direction = in.read_int();
    Tile to{in.read_int(), in.read_int()};
    Tile way = stepTo(direction);
    // Two tiles in the direction (1, -1) from (10, 10) must end at (12, 8).
    bool right = player.tile + Tile{way.x * tiles, way.y * tiles} == to;
    // step comes last, so the player moves only when all the rest holds.
    return !in.failed() && player.alive() && right && player.step(direction, tiles);
}

// Answers a refused step too, with the tile where the server has the player.
void walk(Player &player, Packet &in) {
    bool taken = takeStep(player, in, 1);
    player.send(cResWalk, taken ? 0 : -1, player.direction, player.tile.y, player.tile.x);
    if (taken) player.arrived();
}

void run(Player &player, Packet &in) {
    bool taken = takeStep(player, in, 2);
    // The same four values as in cResWalk, but in another order.
    player.send(cResRun, player.tile.x, taken ? 0 : -1, player.direction, player.tile.y);
    if (taken) player.arrived();
}

void turn(Player &player, Packet &in) {
    // Keeps the direction within 0 to 7: 9 becomes 1.
    player.direction = in.read_int() & 7;
    player.map->tell(Packet::make(cNotifyTurn, player.id, player.direction), &player);
}

// --- direct teleports: some a day, more for members, and any number while a member's card runs

constexpr int TELEPORTS_A_DAY = 20;
constexpr std::string_view TELEPORTS = "teleports today";

int teleportsLeft(const Player &player) {
    // Not below 0, should the allowance shrink during the day: 25 used of 20 leaves 0, not -5.
    return std::max(TELEPORTS_A_DAY + vipOf(player.me).flytime - countToday(player, TELEPORTS), 0);
}

// Teleports during a trial membership are not counted, so the day's number is untouched when it
// ends.
bool takeTeleport(Player &player) {
    if (hasTrialMembership(player)) return true;
    if (teleportsLeft(player) > 0) return addToday(player, TELEPORTS);
    player.alert("今日传送次数已用完");
    return false;
}

// "v105_30_41" or "v105_30_41_name"
void teleport(Player &player, uint32_t, const std::string &rest) {
    char map[32] = "", whom[64] = "";
    int x = 0, y = 0;
    // The map's name ends at the first underscore. Three values are enough, as the name at the end
    // is optional; the widths leave room for the closing zero.
    if (std::sscanf(rest.c_str(), "%31[^_]_%d_%d_%63[^\n]", map, &x, &y, whom) < 3) return;
    if (!isWithinReach(player, map)) return player.alert("无法传送");
    if (travel(player, map, Tile{x, y}, whom, [&player] { return takeTeleport(player); })) tellNews(player);
}

// Only where the townsman offers to.
void sendAway(Player &player, uint32_t townsman, const std::string &map) {
    const Npc *npc = Npc::near(player, townsman);
    // The client names both townsman and map, so the map must be on one of that townsman's
    // buttons.
    if (!npc || !std::ranges::count(npc->row.buttons, "go_" + map, &TalkButton::word)) return;
    travel(player, map);
}

const Answers rows{{cReqWalk, walk}, {cReqRun, run}, {cReqTurn, turn}};

const Bulletins bulletins{
    {TELEPORTS, [](Player &player) -> News { return std::to_string(teleportsLeft(player)); },
     asAlert<AlertDataCode::TELEPORTS_LEFT>},
};

const WordAnswers words{
    {cReqGiftHandle, "directGoTo", teleport},
    {cReqNPCTalk, "go", sendAway},
};

const Commands commands{
    {"go", "MAP [X Y]", "to another map, or place",
     [](Player &player, const Words &words) -> std::string {
         std::string map = textAt(words, 0, HOME_MAP);
         if (!maps.find(map)) return "there is no map " + map;
         // A lone X is ignored; a place needs both numbers.
         words.size() > 2 ? player.goTo(map, {numberAt(words, 1), numberAt(words, 2)}) : player.goTo(map);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
