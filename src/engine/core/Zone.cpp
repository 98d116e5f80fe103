/*
 * Converts between moments and local times by calendar arithmetic on shifted seconds.
 */
#include "engine/core/Zone.h"

#include <chrono>

namespace engine {

using namespace std::chrono;

int secondsEast(int64_t epochSeconds) {
    const LocalTime here = Clock::localTime(epochSeconds);
    const sys_days date = year(here.year) / here.month / here.day;
    const seconds local = date.time_since_epoch() + hours(here.hour) + minutes(here.minute) + seconds(here.second);
    // The local time was read as if it were UTC, so the difference is the offset: 01:00 at moment
    // 0 gives 3600.
    return int(local.count() - epochSeconds);
}

LocalTime timeInZone(int64_t epochSeconds, int secondsEast) {
    const sys_seconds time{seconds(epochSeconds + secondsEast)};
    // Rounds down, also before 1970: second -1 is 23:59:59 of the day before.
    const auto day = floor<days>(time);
    const year_month_day date(day);
    const hh_mm_ss clock(time - day);
    return {int(date.year()),
            int(unsigned(date.month())),
            int(unsigned(date.day())),
            int(clock.hours().count()),
            int(clock.minutes().count()),
            int(clock.seconds().count()),
            int(weekday(day).c_encoding())};
}

}  // namespace engine
