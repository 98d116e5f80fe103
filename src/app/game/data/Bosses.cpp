#include "app/game/data/Bosses.h"

namespace data {

int bloodTypeOf(std::string_view bossName) {
    for (const Boss &boss : propBoss)
        if (boss.name == bossName) return boss.bloodType;
    return 1;
}

}  // namespace data
