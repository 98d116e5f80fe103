/*
 * Decides which activities run now from the server's local time, the server's start day and the
 * list of bosses. Time and zone come from serverTime(), so the other answers change once
 * setServerZone() has been called.
 */
#include "app/game/model/OpenTimes.h"

#include "app/game/data/Activities.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Constants.h"
#include "engine/core/Zone.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

namespace resmng {

namespace {

struct ServerZone {
    // Empty until the server tells it; 0 is a real zone, UTC.
    std::optional<int> secondsEast;
};

}  // namespace

engine::LocalTime serverTime() {
    const std::optional<int> zone = stateOf<ServerZone>().secondsEast;
    const int64_t now = GameData::clock().epochSeconds();
    return engine::timeInZone(now, zone ? *zone : engine::secondsEast(now));
}

void setServerZone(int secondsEast) {
    constexpr int DAY = 86'400;
    stateOf<ServerZone>().secondsEast = std::clamp(secondsEast, -DAY, DAY);
}

bool getActivityStatus(int id) {
    const data::Activity *activity = data::propActivity.find(id);
    if (!activity || !activity->isOpen(serverTime(), info().server_start_day)) return false;
    const auto boss = info().MON_LIST.find(activity->name);
    // Only a field boss is held back by the list, and one that isn't in it counts as alive.
    return !activity->isFieldBoss() || boss == info().MON_LIST.end() || boss->second;
}

int getActivityOpenNumber() {
    auto runs = [](const data::Activity &activity) { return getActivityStatus(activity.id); };
    return int(std::ranges::count_if(data::propActivity, runs));
}

bool isShowItem(const data::Activity &activity) {
    return activity.isFor(role().mLevel, info().zhuan_sheng_level);
}

int todayAsNumber() {
    const engine::LocalTime today = serverTime();
    // 6 April 2016: 2016 * 100 + 4 = 201604, then * 100 + 6 = 20160406. Later days give higher
    // numbers.
    return (today.year * 100 + today.month) * 100 + today.day;
}

}  // namespace resmng
