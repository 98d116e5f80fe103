/*
 * Builds the calendar by walking the day's slots in order, taking from the activity table what
 * opens in each and sorting it by start. The addSlot calls append to one vector, which
 * calendarLines finally turns so that a running event leads. A line keeps a pointer into the
 * table, from which timeText reads the length.
 */
#include "app/game/panel/rewards/EventCalendar.h"

#include <algorithm>
#include <cstdio>

#include "app/game/data/Activities.h"
#include "app/game/model/OpenTimes.h"

namespace {

struct Slot {
    int from, until;  // hours
};
constexpr Slot SLOTS[]{{8, 10}, {10, 12}, {12, 14}, {14, 16}, {16, 18}, {18, 20}, {20, 22}, {22, 23}, {23, 24}};

// The sooner of two events stands first. Of one with several openings, the line of the one that lasts now is marked.
void addSlot(std::vector<CalendarLine> &lines, Slot slot, const engine::LocalTime &now) {
    const auto first = std::ssize(lines);
    // Half-open, so a start at 10:00 falls into {10, 12} alone; one before 8:00 gets no line.
    const auto isInSlot = [slot](const auto &time) { return time[0] >= slot.from && time[0] < slot.until; };
    for (const data::Activity &activity : data::propActivity) {
        const auto start = std::ranges::find_if(activity.opentime, isInSlot);
        if (start == activity.opentime.end() || !resmng::isShowItem(activity)) continue;
        const std::array<int, 2> *latest = activity.latestOpening(now);
        const bool running = latest && isInSlot(*latest) && resmng::getActivityStatus(activity.id);
        lines.push_back({&activity, (*start)[0], (*start)[1], running});
    }
    std::stable_sort(lines.begin() + first, lines.end(), [](const CalendarLine &one, const CalendarLine &other) {
        return std::pair(one.hour, one.minute) < std::pair(other.hour, other.minute);
    });
}

}  // namespace

std::string CalendarLine::timeText() const {
    // In minutes since midnight, without wrapping: 23:00 and 90 minutes make 1470, shown as 24:30.
    const int end = hour * 60 + minute + activity->minutes();
    char text[64];
    std::snprintf(text, sizeof text, "%02d:%02d~%02d:%02d", hour, minute, end / 60, end % 60);
    return text;
}

std::vector<CalendarLine> calendarLines() {
    const engine::LocalTime now = resmng::serverTime();
    std::vector<CalendarLine> lines;
    for (Slot slot : SLOTS) addSlot(lines, slot, now);
    // With nothing running, find_if yields the end and the order stays.
    std::rotate(lines.begin(), std::ranges::find_if(lines, &CalendarLine::running), lines.end());
    return lines;
}
