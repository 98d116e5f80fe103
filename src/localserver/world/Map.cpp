/*
 * Holds the actors of one map, passes on to them what happens there and lets them act. The
 * constructor reads the ground, collects the portals and then populates the map. add() and
 * remove() keep an actor's `map` in step with the list of actors, so that it is on one map at
 * most. The list shares ownership, and an actor may outlive its map, which is why the destructor
 * clears that pointer.
 */
#include "localserver/world/Map.h"

#include <cstdlib>

#include "localserver/Guarded.h"
#include "localserver/Player.h"
#include "localserver/instances/Instance.h"
#include "localserver/world/Herb.h"
#include "localserver/world/Monster.h"
#include "localserver/world/Npc.h"
#include "localserver/world/Rests.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {
constexpr int ARRIVAL_STEPS = 3;
}

Map::Map(World &world, const MapRow &row)
    : world(world), row(row), ground(world.files, row.fileName()), safeMiddle_(ground.at(row.safe.at)) {
    // A way can be walked from both ends, so each end on this map gets a portal. This comes before
    // populate() because homeIn() keeps away from portals.
    for (const WayRow &way : ways) {
        if (way.map == row.id) portals_.push_back({ground.place(way.place), way.otherMap, way.otherPlace});
        if (way.otherMap == row.id) portals_.push_back({ground.place(way.otherPlace), way.map, way.place});
    }
    populate();
}

Map::~Map() {
    for (const auto &[id, actor] : actors_) actor->map = nullptr;
}

void Map::populate() {
    for (const NpcRow &npc : row.npcs) add(std::make_shared<Npc>(npc), ground.at(npc.at));
    for (const SpawnRow &spawn : row.spawns) {
        for (int i = 0; i < spawn.count; ++i) {
            Tile home = homeIn(spawn);
            const std::shared_ptr<Monster> monster = makeMonster(spawn.monster, home, 3);
            if (!monster) continue;
            const int rest = secondsOfRest(*this, monster->row);
            // A monster that is still at rest is made now but joins the map only when the rest is
            // over.
            rest ? world.after(rest * int64_t(1000), [this, monster, home] { add(monster, home); })
                 : add(monster, home);
        }
    }
    for (int i = 0; i < row.strollers.count; ++i) addStroller(*this);
    plantHerbs(*this);
}

Tile Map::homeIn(const SpawnRow &spawn) const {
    auto scatter = [&] { return world.random.between(-spawn.radius, spawn.radius); };
    Tile home;
    // After 20 tries the last home is kept, even near a portal.
    for (int attempt = 0; attempt < 20; ++attempt) {
        int x = scatter(), y = scatter();
        home = ground.nearestFree(ground.at(spawn.at) + Tile{x, y});
        if (!isNearPortal(home)) break;
    }
    return home;
}

void Map::add(std::shared_ptr<Actor> actor, Tile tile) {
    if (actor->map) actor->map->remove(*actor);
    if (!actor->id) actor->id = world.newId();
    actor->map = this;
    actor->tile = ground.nearestFree(tile);
    // Players don't arrive on top of one another.
    auto taken = [&] { return nearest<Player>(actor->tile, 0, [](const Player &) { return true; }) != nullptr; };
    // Tries the eight neighbours in turn. The newcomer isn't in the list yet, so he doesn't find
    // himself; if all are taken, he stays on the last one tried.
    for (int way = 0; way < resmng::DIRECTION_COUNT && dynamic_cast<Player *>(actor.get()) && taken(); ++way)
        actor->tile = ground.nearestFree(tile + stepTo(way));
    // Told before he is listed, so he doesn't hear of his own arrival.
    tell(actor->meeting());
    actors_[actor->id] = std::move(actor);
}

void Map::remove(Actor &actor) {
    auto found = actors_.find(actor.id);
    if (found == actors_.end()) return;
    auto last = std::move(found->second);  // may be the only owner
    actors_.erase(found);
    last->map = nullptr;
    tell(NetProtocol::cNotifyMapBye, last->id);
}

Actor *Map::find(uint32_t id) const {
    auto found = actors_.find(id);
    return found == actors_.end() ? nullptr : found->second.get();
}

void Map::tell(const Packet &packet, const Actor *except) const {
    // Walks the list itself, not a copy as act() does, so hear() must not add or remove anybody.
    for (const auto &[id, actor] : actors_)
        if (actor.get() != except) actor->hear(packet);
}

bool Map::isSafe(Tile tile) const {
    // The two distances are added, which makes a diamond: at size 10, a tile 4 and 5 away is safe,
    // and one 5 and 5 away isn't.
    return std::abs(tile.x - safeMiddle_.x) + std::abs(tile.y - safeMiddle_.y) < row.safe.size;
}

const Portal *Map::portalAt(Tile tile, int radius) const {
    // The first portal in the list that is close enough, not the nearest one.
    for (const Portal &portal : portals_)
        if (distance(tile, portal.tile) <= radius) return &portal;
    return nullptr;
}

Tile Map::arrivalFrom(const std::string &place) const {
    Tile tile = ground.place(place), middle{ground.width() / 2, ground.height() / 2};
    // Three steps lead beyond the radius of 1 at which portalAt() finds a portal by default. They
    // may cross blocked tiles; the last line finds a free one.
    for (int i = 0; i < ARRIVAL_STEPS; ++i) tile = tile + stepTo(directionTo(tile, middle, 0));
    return ground.nearestFree(tile);
}

void Map::act() {
    // Without a player here nobody acts, though timers set at the world still run.
    if (!nearest<Player>({}, INT32_MAX, [](Player &) { return true; })) return;
    auto present = actors_;  // an act may remove anybody
    for (const auto &entry : present) {
        Actor &actor = *entry.second;
        // Whoever left earlier in this round is skipped; the copy keeps him alive until its end.
        if (actor.map == this) guarded("actor", [&actor] { actor.act(); });
    }
    if (instance) guarded("instance", [this] { instance->act(); });
}

}  // namespace localserver
