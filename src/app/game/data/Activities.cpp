/*
 * Works out whether an event runs and when it opens next, from the rows of propActivity and the
 * local time that the caller passes in. isOpen and nextOpening both ask runsOn about the day, then
 * compare seconds since midnight. Nothing is kept between calls.
 */
#include "app/game/data/Activities.h"

#include "engine/core/Clock.h"

namespace data {

namespace {

int secondOfDay(const engine::LocalTime &time) {
    return (time.hour * 60 + time.minute) * 60 + time.second;
}

}  // namespace

// A rebirth takes levels away, but not the battlefield.
bool Activity::isFor(int level, int rebirths) const {
    return level >= need_level || (id == BATTLEFIELD && rebirths > 0);
}

bool Activity::runsOn(const engine::LocalTime &date, int serverDay) const {
    return std::ranges::count(open_week_day, date.weekday) > 0 && serverDay >= server_start_day;
}

const std::array<int, 2> *Activity::latestOpening(const engine::LocalTime &now) const {
    // Only the hour is compared, so at 20:05 an opening at {20, 30} is already the latest. The
    // last match wins, which relies on the ascending order of opentime.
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
    // For {20, 30} and 90 minutes this is (21 * 60 + 30 + 30) * 60 = 79200, or 22:00.
    const int end = (std::min(hour + minutes() / 60, 24) * 60 + minute + minutes() % 60) * 60;
    const int second = secondOfDay(now);
    return start < second && second < end;
}

Activity::Opening Activity::nextOpening(const engine::LocalTime &now, int serverDay) const {
    constexpr int DAY = 24 * 60 * 60, DAYS_A_WEEK = 7;
    // Day server_start_day + 7 must be included: if today's opening is over and no other weekday
    // has one, the next comes on day 7.
    for (int day = 0; day <= server_start_day + DAYS_A_WEEK; ++day) {
        engine::LocalTime date = now;
        date.weekday = (now.weekday + day) % DAYS_A_WEEK;
        if (!runsOn(date, serverDay + day)) continue;
        for (const auto [hour, minute] : opentime) {
            const int start = hour * 60 + minute;
            const int wait = day * DAY + start * 60 + 1 - secondOfDay(now);  // it opens a second later
            if (wait > 0) return {wait, start};
        }
    }
    // A real wait is at least 1, so 0 seconds means that no opening was found.
    return {};
}

const Activity *activityNamed(std::string_view name) {
    const auto found = std::ranges::find(propActivity, name, &Activity::name);
    return found == propActivity.end() ? nullptr : &*found;
}

GuildWarExperience::GuildWarExperience(int level) {
    constexpr int TOP_LEVEL = 80, IN_ALL = 4536, A_MINUTE = 75;  // times the level squared
    // The clamp also bounds the products: level 80 gives 6400 * 4536 = 29030400 in all.
    const int counted = std::clamp(level, 0, TOP_LEVEL);
    inAll = counted * counted * IN_ALL;
    aMinute = counted * counted * A_MINUTE;
}

}  // namespace data
