#include "localserver/world/Rests.h"

#include <algorithm>

#include "localserver/Calendar.h"
#include "localserver/world/World.h"

namespace localserver {

namespace {

constexpr int LONG_REST = 300;  // seconds; of every boss

struct Rest {
    std::string map, monster;
    int end = 0;  // seconds of the calendar
    DATA_FIELDS(map, monster, end)
};
struct Rests {
    static constexpr const char *KEPT_AS = "resting monsters";
    std::vector<Rest> all;
    DATA_FIELDS(all)
};

auto isOf(const Map &map, const MonsterRow &monster) {
    return [&](const Rest &rest) { return rest.map == map.row.id && rest.monster == monster.id; };
}

}  // namespace

void beginRest(const Map &map, const MonsterRow &monster) {
    if (monster.respawn < LONG_REST) return;
    std::vector<Rest> &all = map.world.shared<Rests>().all;
    std::erase_if(all, isOf(map, monster));
    all.push_back({map.row.id, monster.id, int(map.world.calendar.seconds()) + monster.respawn});
}

// The clock may have been wrong when it died: a rest that is longer than any is over.
int secondsOfRest(const Map &map, const MonsterRow &monster) {
    const std::vector<Rest> &all = map.world.shared<Rests>().all;
    const auto rest = std::ranges::find_if(all, isOf(map, monster));
    const int64_t left = rest == all.end() ? 0 : rest->end - map.world.calendar.seconds();
    return left > 0 && left <= monster.respawn ? int(left) : 0;
}

}  // namespace localserver
