/*
 * Reads the system's clocks in milliseconds and splits epoch seconds into local date and time. The
 * zone is one setting for the whole program, so setZone affects every later conversion, whichever
 * Clock asks.
 */
#include "engine/core/Clock.h"

#include <chrono>
#include <ctime>
#include <optional>

namespace engine {

namespace {

std::optional<int> zoneMinutes;

template <class SomeClock>
int64_t milliseconds() {
    using namespace std::chrono;
    return duration_cast<std::chrono::milliseconds>(SomeClock::now().time_since_epoch()).count();
}

}  // namespace

LocalTime Clock::localTime(int64_t epochSeconds) {
    std::time_t seconds = epochSeconds + zoneMinutes.value_or(0) * 60;
    std::tm parts{};
    // A set zone is added beforehand and the sum read as UTC: second 0 with 120 minutes gives
    // 02:00.
    zoneMinutes ? gmtime_r(&seconds, &parts) : localtime_r(&seconds, &parts);
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour,
            parts.tm_min,         parts.tm_sec,     parts.tm_wday};
}

void Clock::setZone(int minutesEast) {
    zoneMinutes = minutesEast;
}

int64_t SystemClock::monotonicMs() const {
    return milliseconds<std::chrono::steady_clock>();
}
int64_t SystemClock::epochMs() const {
    return milliseconds<std::chrono::system_clock>();
}

}  // namespace engine
