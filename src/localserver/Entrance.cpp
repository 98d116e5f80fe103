/*
 * Turns the state of a character and of his map into packets for his client, and changes nothing
 * on the server. tellCharacter sends what belongs to the character wherever he is: parameters, the
 * character himself, money, slots, items, skills and tasks. tellMap sends the entry into the map
 * first and then what is on it, from marks and portals to the other actors. The small functions
 * above them each send one part.
 */
#include "localserver/Entrance.h"

#include "localserver/Days.h"
#include "localserver/Player.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace NetProtocol;
using namespace resmng;

namespace {

constexpr int PARAMETERS = 134;
constexpr int MONEY_LOADED = 121;  // reason: no gain is shown
constexpr int WALK_THROUGH_ALL = 3;

void tellParameters(const Player &player) {
    Packet packet(cNotifyGameParam);
    // The values go without their ids, and their place in the packet tells which is which. A
    // parameter without a row must therefore be written too, as 0.
    for (int i = 1; i <= PARAMETERS; ++i) {
        const GameParameter *parameter = gameParameters.find(i);
        packet.write_int(parameter ? parameter->value : 0);
    }
    player.send(packet);
}

void tellItems(const Player &player) {
    std::vector<Packet> items;
    for (const Item &item : player.me.items) items.push_back(Bag::change(item, Bag::PLAIN));
    player.sendTogether(items);
}

void tellWheel(const Player &player) {
    // The number of slots goes first, and three numbers for each must follow.
    Packet packet = Packet::make(cNotLoadShortcut, int(player.me.wheel.size()));
    for (const WheelSlot &slot : player.me.wheel)
        packet.write_int(slot.slot).write_int(slot.kind).write_int(slot.parameter);
    player.send(packet);
}

// The names on the small map: townsmen, and monsters with their level.
void tellMarks(const Player &player) {
    const MapRow &row = player.map->row;
    // The count is written before the marks, so each townsman and each spawn must get exactly one
    // mark below.
    Packet packet = Packet::make(cNotifyMapMiniNpc, int(row.npcs.size() + row.spawns.size()));
    auto mark = [&](const std::string &name, const Spot &spot) {
        Tile tile = player.map->ground.at(spot);
        packet.write_string(row.id).write_string(name).write_int(tile.x).write_int(tile.y);
    };
    for (const NpcRow &npc : row.npcs) mark(npc.name, npc.at);
    // The label of a wolf of level 5 is "wolf Lv:5". The level comes from the monster's own row,
    // so the spawn must name one.
    for (const SpawnRow &spawn : row.spawns)
        mark(spawn.monster + " Lv:" + std::to_string(monsters.find(spawn.monster)->level), spawn.at);
    player.send(packet);
}

void tellPortals(const Player &player) {
    for (const Portal &portal : player.map->portals()) {
        // The portal knows only the id and place it leads to; the name and the tile of arrival are
        // taken from the other map.
        const Map &other = player.map->world.map(portal.to);
        Tile arrival = other.arrivalFrom(portal.toPlace);
        player.send(cNotifyMapConn, player.map->row.id, portal.to, other.row.name, portal.tile.x, portal.tile.y,
                    arrival.x, arrival.y, 1);
    }
}

// The player himself is left out: his client has him from cNotifyCharacterLoad.
void tellActors(const Player &player) {
    std::vector<Packet> meetings;
    for (const auto &[id, actor] : player.map->actors())
        if (actor.get() != &player) meetings.push_back(actor->meeting());
    player.sendTogether(meetings);
}

}  // namespace

void tellCharacter(const Player &player) {
    const Character &me = player.me;
    tellParameters(player);
    player.send(cNotifyCharacterLoad, player.name, "0", player.id, player.tile.x, player.tile.y, player.direction,
                player.look.cloth, player.look.cloak, player.look.weapon, 0, me.exp, player.level, player.hp,
                player.powers.maxHp, player.mp, player.powers.maxMp, 0, player.job, player.gender, 0, me.seed, 0);
    player.tellAttributes();
    player.tellExperience(0);
    player.tellMoney(GOLD, 0, MONEY_LOADED);
    // The number of slots goes out before the items that fill them.
    player.send(cNotifySlotAdd, me.depotSlots, me.bagSlots, ITEM_BAG_END - ITEM_BAG_SIZE);
    tellItems(player);
    player.tellSkills(me.skills);
    tellWheel(player);
    player.tasks.tell();
    tellServerDay(player);
}

void tellMap(const Player &player) {
    const MapRow &row = player.map->row;
    // The place of the map's row in the table, from 1: the third row has 3. Subtracting the
    // pointers is valid only for a row inside the table, and an instance gets -1 instead.
    int picture = player.map->instance ? -1 : int(&row - &*maps.begin()) + 1;  // of the small map
    player.send(cNotifyMapEnter, row.id, player.tile.x, player.tile.y, player.direction, picture, row.fileName(),
                row.name, WALK_THROUGH_ALL, 0, 0);
    tellMarks(player);
    tellPortals(player);
    // A size of 0 means that the map has no safe area, and nothing is sent.
    if (row.safe.size) {
        Tile middle = player.map->ground.at(row.safe.at);
        player.send(cNotifyMapSafeArea, row.id, middle.x, middle.y, row.safe.size);
    }
    player.send(cNotifyMapOption, row.id, uint8_t(0), uint8_t(1), uint8_t(0));
    tellActors(player);
    player.sendTogether(player.finery());
    player.tasks.tellMarks();
}

}  // namespace localserver
