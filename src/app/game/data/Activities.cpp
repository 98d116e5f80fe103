#include "app/game/data/Activities.h"

#include "engine/core/Clock.h"

namespace data {

bool Activity::runsOn(const engine::LocalTime &date, int serverDay) const {
    return std::ranges::count(open_week_day, date.weekday) > 0 && serverDay >= server_start_day;
}

const std::array<int, 2> *Activity::latestOpening(const engine::LocalTime &now) const {
    const std::array<int, 2> *latest = nullptr;
    for (const auto &start : opentime)
        if (start[0] <= now.hour) latest = &start;
    return latest;
}

// Only the latest opening counts, even while an earlier one lasts; none lasts into the next day.
bool Activity::isOpen(const engine::LocalTime &now, int serverDay) const {
    const std::array<int, 2> *opening = latestOpening(now);
    if (!opening || !runsOn(now, serverDay)) return false;

    const auto [hour, minute] = *opening;
    const int start = (hour * 60 + minute) * 60;
    const int end = (std::min(hour + contime / 60, 24) * 60 + minute + contime % 60) * 60;
    const int second = (now.hour * 60 + now.minute) * 60 + now.second;
    return start < second && second < end;
}

GuildWarExperience::GuildWarExperience(int level) {
    constexpr int TOP_LEVEL = 80, IN_ALL = 4536, A_MINUTE = 75;  // times the level squared
    const int counted = std::clamp(level, 0, TOP_LEVEL);
    inAll = counted * counted * IN_ALL;
    aMinute = counted * counted * A_MINUTE;
}

}  // namespace data
