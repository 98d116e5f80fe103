// Something that grows on a map. Whoever stands beside it undisturbed for some seconds has it; later it grows again.
#pragma once

#include "localserver/Content.h"
#include "localserver/world/Actor.h"

namespace localserver {

class Player;

struct HerbRow {
    std::string name, map;
    Spot at;
    int look = 0, seconds = 3;
    int item = 0, count = 1;
};

class Herb : public Actor {
public:
    explicit Herb(const HerbRow &row);

    void gather(Player &player);
    void act() override;

protected:
    void describe(Packet &meeting) const override;

private:
    void give(Player &player);

    const HerbRow &row_;
    std::weak_ptr<Player> gatherer_;
    Tile stand_;      // the gatherer's, when he began
    int health_ = 0;  // his, a moment ago
    int64_t ripe_ = 0;
};

void plantHerbs(Map &map);

}  // namespace localserver
