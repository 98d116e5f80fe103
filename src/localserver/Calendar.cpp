/*
 * Keeps a date and a server age in step: the date comes from the clock plus the skipped days, and
 * the age goes up when update finds a later date than the counted one. Age and counted date are
 * written to the file together and read back at the start.
 */
#include "localserver/Calendar.h"

#include <algorithm>
#include <chrono>
#include <fstream>
#include <string>

#include "engine/core/Files.h"

namespace localserver {

namespace {
constexpr int FIRST_SERVER_DAY = 1;  // its events are still to come, and all activities but two take place
constexpr int OLDEST_SERVER_DAY = 99'999;
}  // namespace

// today() already runs in the initializer list, so clock_ and skippedDays_ must stay declared
// before countedDate_.
Calendar::Calendar(const engine::Clock &clock, std::filesystem::path file)
    : clock_(clock), file_(std::move(file)), serverDay_(FIRST_SERVER_DAY), countedDate_(today()) {
    int day = 0, date = 0;
    if (std::ifstream(file_) >> day >> date) {
        serverDay_ = std::clamp(day, 0, OLDEST_SERVER_DAY);
        countedDate_ = date;
    }
    update();
    save();
}

engine::LocalTime Calendar::local() const {
    return clock_.local(int64_t(skippedDays_) * SECONDS_A_DAY);
}

int Calendar::today() const {
    using namespace std::chrono;
    const engine::LocalTime time = local();
    return int(sys_days(year(time.year) / time.month / time.day).time_since_epoch().count());
}

int Calendar::secondOfDay() const {
    const engine::LocalTime time = local();
    return (time.hour * 60 + time.minute) * 60 + time.second;
}

void Calendar::setServerDay(int day) {
    serverDay_ = std::clamp(day, 0, OLDEST_SERVER_DAY);
    countedDate_ = today();
    save();
}

void Calendar::skipDay() {
    ++skippedDays_;
    update();
}

void Calendar::update() {
    const int date = today();
    // However many dates have passed, one day is added: from date 20000 to 20003, server day 5
    // becomes 6. A date that went back, as after a restart that forgets skipped days, moves
    // countedDate_ and leaves the age.
    if (date != countedDate_) setServerDay(date > countedDate_ ? serverDay_ + 1 : serverDay_);
}

void Calendar::save() const {
    if (file_.empty()) return;
    std::error_code ignored;
    std::filesystem::create_directories(file_.parent_path(), ignored);
    engine::Files::writeAtomically(file_, std::to_string(serverDay_) + " " + std::to_string(countedDate_) + "\n");
}

}  // namespace localserver
