// The day's events with opening hours, as the calendar lists them: one line for each time slot in which one starts.
#pragma once

#include <string>
#include <vector>

namespace data {
struct Activity;
}

struct CalendarLine {
    const data::Activity *activity;
    int hour, minute;  // of its start
    bool running;

    std::string timeText() const;  // "23:00~24:30"
    bool operator==(const CalendarLine &) const = default;
};

// From the first event that runs now; what lies before it follows at the end.
std::vector<CalendarLine> calendarLines();
