#include "app/game/data/Bosses.h"

#include "app/game/data/Activities.h"

namespace data {

// One that comes at its hour is an event of its own, or for everybody.
int Boss::leastLevel() const {
    const Activity *event = interval ? propActivity.find(Activity::WORLD_BOSS) : activityNamed(name);
    return event ? event->need_level : 0;
}

int bloodTypeOf(std::string_view bossName) {
    for (const Boss &boss : propBoss)
        if (boss.name == bossName) return boss.bloodType;
    return 1;
}

}  // namespace data
