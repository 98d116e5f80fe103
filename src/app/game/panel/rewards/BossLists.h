// The bosses of the guides, by what they drop.
#pragma once

#include <string>
#include <vector>

#include "app/ui/GoTo.h"

namespace data {
struct Boss;
}

namespace guide {

enum class Loot : uint8_t { Suit, SoulEquipment, RebirthEquipment, ArtifactPoints, SkillBooks, RebirthStones };

struct BossList {
    Loot loot = Loot::Suit;
    int level = 0;  // of the suit

    std::vector<const data::Boss *> bosses() const;
    std::string dropOf(const data::Boss &boss) const;
    std::string statusOf(const data::Boss &boss) const;  // of one whose return isn't counted down
};

double secondsUntilBack(const data::Boss &boss);  // 0 or less: he is up, or the server hasn't said
ui::GoTo wayTo(const data::Boss &boss);

}  // namespace guide
