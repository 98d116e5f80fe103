// Whatever stands on a map: players, monsters, townsmen, things on the ground.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "localserver/world/Ground.h"
#include "native/net/Packet.h"

namespace localserver {

class Map;

class Actor : public std::enable_shared_from_this<Actor> {
public:
    Actor(int kind, std::string name) : kind(kind), name(std::move(name)) {}
    virtual ~Actor() = default;
    Actor(const Actor &) = delete;

    const int kind;  // resmng::GHOST_TYPE_...
    std::string name;
    uint32_t id = 0;  // the map gives it
    Tile tile;
    int direction = 4;
    Map *map = nullptr;  // null: nowhere

    Packet meeting() const;  // tells a player that it is there

    template <class Kind>
    std::shared_ptr<Kind> self() {
        return std::static_pointer_cast<Kind>(shared_from_this());
    }

    virtual void act() {}                 // ten times a second while a player is on its map
    virtual void hear(const Packet &) {}  // what happens on its map

protected:
    virtual void describe(Packet &meeting) const = 0;  // its record, behind the direction
};

}  // namespace localserver
