/*
 * Runs a thing on the ground through its stages: reserved for its owner, free for all, removed.
 * The times count from its first act, not from its making, and since_ is -1 until then. That first
 * turn also notes the owner's team and tells the mates. Later turns end the reservation and at
 * last remove the drop, while isFor and describe go by the same isReserved.
 */
#include "localserver/world/Drop.h"

#include "app/game/data/PropItem.h"
#include "localserver/Deeds.h"
#include "localserver/instances/Instance.h"
#include "localserver/social/Roster.h"
#include "localserver/social/Teams.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr int64_t OWNERS_TIME = 30'000, WHOLE_TIME = 120'000;  // milliseconds

const data::PropItem *itemOf(const Stack &stack) {
    return data::propItem.find(stack.typeId ? stack.typeId : GOLD_ITEM);
}

// Whoever loses his line as his foe falls finds it all when he is back.
const Farewells farewells{{[](Player &player) {
    // Runs while the player still has his map, which is read without a test. Owners are matched by
    // seed.
    for (const auto &[id, actor] : player.map->actors())
        if (auto *drop = dynamic_cast<Drop *>(actor.get()); drop && drop->owner == player.me.seed) drop->keep();
}}};

}  // namespace

// The time is chosen by this->owner, since the parameter has been moved from by then. That member
// must stay declared before ownersTime_. An unknown type gets an empty name.
Drop::Drop(Stack stack, std::string owner)
    : Actor(resmng::GHOST_TYPE_MAP_ITEM, itemOf(stack) ? itemOf(stack)->name : ""),
      stack(stack),
      owner(std::move(owner)),
      ownersTime_(this->owner.empty() ? 0 : OWNERS_TIME) {}

// Where nobody is, nothing acts.
bool Drop::isReserved() const {
    // An ownersTime_ of 0 means free. Before the first act an owned drop counts as reserved,
    // however long that takes.
    return ownersTime_ && (since_ < 0 || map->world.now() - since_ <= ownersTime_);
}

bool Drop::isFor(const Person &taker) const {
    if (!isReserved() || taker.character().seed == owner) return true;
    const Team *team = teamOf(map->world, taker.name);
    // The team must be the one noted when it fell, so joining the owner later in another team
    // doesn't help. Whether pick-up is free is asked anew each time.
    return team && team->id == ownersTeam_ && team->freePickUp;
}

void Drop::keep() {
    // What is already free stays free.
    if (isReserved()) ownersTime_ = WHOLE_TIME;
}

const Person *Drop::ownerHere() const {
    // INT32_MAX lets the owner be at any distance on this map.
    return map->nearest<Player>(tile, INT32_MAX, [this](const Player &one) { return one.me.seed == owner; });
}

void Drop::act() {
    int64_t now = map->world.now();
    if (since_ < 0) {
        since_ = now;
        tellMates();
    }
    if (ownersTime_ && !isReserved()) {
        // Clearing the time makes this happen once, so the map is told only once that the drop is
        // free.
        ownersTime_ = 0;
        map->tell(NetProtocol::cNotifyMapItemOwner, int(id), 0, stack.typeId);
    }
    // In a won instance nothing is removed for its age.
    const bool waits = map->instance && map->instance->isWon();
    if (now - since_ > WHOLE_TIME && !waits) map->remove(*this);
}

// Each of those who may take it, too, sees it as his own.
void Drop::tellMates() {
    const Person *first = ownerHere();
    const Team *team = first ? teamOf(map->world, first->name) : nullptr;
    // With the owner on another map no team is noted, and his mates must wait like everybody else.
    ownersTeam_ = team ? team->id : 0;
    if (!team || !team->freePickUp) return;
    for (const std::string &name : team->members) {
        const Player *mate = playerNamed(map->world, name);
        if (mate && mate->map == map)
            mate->send(NetProtocol::cNotifyMapItemOwner, int(id), int(mate->id), stack.typeId);
    }
}

Tile placeToDrop(const Map &map, Tile from) {
    constexpr int FARTHEST = 6, NAME = 3;  // tiles; a name is as wide as so many
    std::vector<Tile> lying;
    for (const auto &[id, actor] : map.actors())
        if (dynamic_cast<const Drop *>(actor.get())) lying.push_back(actor->tile);
    auto hasRoom = [&lying](Tile place) {
        return std::ranges::none_of(lying, [place](Tile other) {
            const int aside = std::abs(other.x - place.x), below = std::abs(other.y - place.y);
            // In the same row, 2 tiles aside is too near and 3 is enough; one row off, 2 are
            // enough. Two rows off, any place is free.
            return below < 2 && aside + below < NAME;
        });
    };
    // A breadth-first search: the list is both the queue and the memory of places seen, so nearer
    // places, in steps, are tried first.
    std::vector<Tile> reached{map.ground.nearestFree(from)};
    for (size_t i = 0; i < reached.size(); ++i) {
        if (hasRoom(reached[i])) return reached[i];
        for (int way = 0; way < resmng::DIRECTION_COUNT; ++way) {
            const Tile next = reached[i] + stepTo(way);
            const bool known = std::ranges::find(reached, next) != reached.end();
            if (!known && distance(from, next) <= FARTHEST && map.ground.mayStep(reached[i], way))
                reached.push_back(next);
        }
    }
    // No place within reach had room, so the names will overlap.
    return from;
}

void Drop::describe(Packet &meeting) const {
    const data::PropItem *item = itemOf(stack);
    const Person *first = ownerHere();
    const uint32_t mayTakeIt = !isReserved() ? 0 : first ? first->id : id;  // its own id: none of those who are here
    meeting.write_int(item ? item->icon_id : 0)
        .write_int(stack.typeId)
        .write_int(stack.count)
        .write_int(int(mayTakeIt));
}

}  // namespace localserver
