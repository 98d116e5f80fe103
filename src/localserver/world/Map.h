// One map: its ground and everything on it. Everybody on a map sees all of it.
#pragma once

#include <map>
#include <memory>

#include "localserver/Content.h"
#include "localserver/world/Actor.h"
#include "localserver/world/Ground.h"
#include "native/net/ProtocolTypes.h"

namespace localserver {

class Instance;
class World;

struct Portal {
    Tile tile;
    std::string to, toPlace;
};

class Map {
public:
    Map(World &world, const MapRow &row);
    Map(const Map &) = delete;
    ~Map();

    World &world;
    const MapRow &row;
    const Ground ground;
    std::shared_ptr<Instance> instance;  // of a copy that one player has for himself

    void add(std::shared_ptr<Actor> actor, Tile tile);  // on this tile or the nearest free one
    void remove(Actor &actor);
    Actor *find(uint32_t id) const;  // null: not here
    const std::map<uint32_t, std::shared_ptr<Actor>> &actors() const { return actors_; }

    // The nearest actor of a class within `radius` steps that `wanted` accepts, or null.
    template <class Kind, class Wanted>
    Kind *nearest(Tile tile, int radius, Wanted wanted) const {
        Kind *found = nullptr;
        for (const auto &[id, actor] : actors_) {
            auto *candidate = dynamic_cast<Kind *>(actor.get());
            if (!candidate || distance(tile, candidate->tile) > radius || !wanted(*candidate)) continue;
            radius = distance(tile, candidate->tile) - 1;
            found = candidate;
        }
        return found;
    }

    void tell(const Packet &packet, const Actor *except = nullptr) const;
    template <class... Fields>
    void tell(NetProtocol::Message message, const Fields &...fields) const {
        tell(Packet::make(message, fields...));
    }

    // Who kills an innocent is a murderer, but not in a fight that he has entered for it.
    bool hasLaw() const { return !instance && !row.lawless; }
    // Where one gets on foot, and so by rings. Other places have a door, and somebody at it who asks for something.
    bool isOpen() const { return !instance && !portals_.empty(); }
    bool isSafe(Tile tile) const;
    const std::vector<Portal> &portals() const { return portals_; }
    const Portal *portalAt(Tile tile, int radius = 1) const;
    bool isNearPortal(Tile tile) const { return portalAt(tile, 4) != nullptr; }  // where no monster goes
    Tile arrivalFrom(const std::string &place) const;  // some steps inwards from the portal that stands there
    void act();

private:
    void populate();
    Tile homeIn(const SpawnRow &spawn) const;

    std::map<uint32_t, std::shared_ptr<Actor>> actors_;
    std::vector<Portal> portals_;
    Tile safeMiddle_;
};

}  // namespace localserver
