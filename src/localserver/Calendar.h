// The server's date and age. `calendarOf(player)` (Days.h) is the way to it.
#pragma once

#include <cstdint>
#include <filesystem>

#include "engine/core/Clock.h"

namespace localserver {

class Calendar {
public:
    static constexpr int SECONDS_A_DAY = 86'400;

    Calendar(const engine::Clock &clock, std::filesystem::path file);  // without a file, nothing is kept

    int64_t seconds() const { return clock_.epochSeconds(); }  // the time stamp that the client has, too
    engine::LocalTime local() const;                           // date and time of day
    int today() const;                                         // the date as a number: tomorrow's is one more
    int secondOfDay() const;

    // 0 on the opening day. Only days on which the server runs count, so nobody misses an event by a holiday.
    int serverDay() const { return serverDay_; }
    void setServerDay(int day);

    void skipDay();  // the date is one further until the server ends; `seconds` stays
    void update();   // notices midnight

private:
    void save() const;

    const engine::Clock &clock_;
    std::filesystem::path file_;
    int skippedDays_ = 0;
    int serverDay_, countedDate_;
};

}  // namespace localserver
