// All actors of the current map, the main character among them.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Types.h"

namespace engine {
class Node;
}
class AliveGhost;
class NetMap;

class GhostManager {
public:
    using Ghosts = std::vector<std::shared_ptr<AliveGhost>>;

    GhostManager();
    ~GhostManager();

    std::shared_ptr<NetMap> m_pMap;

    void addGhost(std::shared_ptr<AliveGhost> ghost);  // replaces another one of this id
    void removeGhost(uint32_t id);
    void release();  // nobody is left; the main character lives on and is added again

    std::shared_ptr<AliveGhost> getGhostById(uint32_t id) const;                // null: not here
    std::shared_ptr<AliveGhost> getGhostByName(const std::string &name) const;  // players first

    // Copies, in ascending order of id.
    Ghosts getGhostPlayerList() const;   // with robots and the main character
    Ghosts getGhostNpcList() const;      // with portals
    Ghosts getGhostItemList() const;     // on the ground
    Ghosts getGhostMonsterList() const;  // with neutral and collectable ones
    const std::map<uint32_t, std::shared_ptr<AliveGhost>> &all() const { return ghosts_; }

    void updateAllPlayerName();

    // The monster under attack; without one the nearest that can be attacked, which becomes the target unless the
    // character fights a player.
    std::shared_ptr<AliveGhost> getMonsterAim();

    // A tap on the scene. True when it was meant for an actor, which is then talked to, attacked, chosen or picked up.
    bool handleTouches(engine::Vec2 screenPoint);

    void addParent(engine::Node &layer);  // where actors are drawn
    void frame(int64_t now);              // every frame: moves the bodies
    void setRecycleSwitch(int) {}

private:
    Ghosts select(std::initializer_list<int> types) const;
    void showOnLayer(AliveGhost &ghost);
    std::shared_ptr<AliveGhost> ghostAt(engine::Vec2 screenPoint) const;

    std::map<uint32_t, std::shared_ptr<AliveGhost>> ghosts_;
    std::weak_ptr<engine::Node> layer_;
    bool itemsChanged_ = false;  // not told yet
};
