#include "app/game/model/OpenTimes.h"

#include "app/game/data/Activities.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Constants.h"
#include "engine/core/Clock.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

namespace resmng {

bool getActivityStatus(int id) {
    const data::Activity *activity = data::propActivity.find(id);
    if (!activity || !activity->isOpen(GameData::clock().local(), info().server_start_day)) return false;
    const auto boss = info().MON_LIST.find(activity->name);
    return !activity->isFieldBoss() || boss == info().MON_LIST.end() || boss->second;
}

int getActivityOpenNumber() {
    auto runs = [](const data::Activity &activity) { return getActivityStatus(activity.id); };
    return int(std::ranges::count_if(data::propActivity, runs));
}

bool isShowItem(const data::Activity &activity) {
    if (activity.id == data::Activity::BATTLEFIELD) return isShowSzzc(role().mLevel, info().zhuan_sheng_level);
    return activity.need_level <= role().mLevel;
}

int todayAsNumber() {
    const engine::LocalTime today = GameData::clock().local();
    return (today.year * 100 + today.month) * 100 + today.day;
}

}  // namespace resmng
