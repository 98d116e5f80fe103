/*
 * Works out each day's state from the record it is given and keeps nothing of its own; dayToSign()
 * finds the day to act on and dayStatus() says how.
 */
#include "app/game/panel/rewards/SignInRules.h"

#include <algorithm>

#include "app/game/data/LoginCalendars.h"

namespace {

constexpr int LONGEST_MONTH = 31, USUAL_MONTH = 30;

int flagOf(const MonthSign &record, int day) {
    return record.signedDays[size_t(day - 1)];
}

}  // namespace

DayStatus dayStatus(const MonthSign &record, int day) {
    // This test comes first because it also guards the index into the flags.
    if (day < 1 || day > std::min(record.today, LONGEST_MONTH)) return DayStatus::Locked;
    // With signDay 5, makeUpDay 6, today 8 and no flags set, day 4 is Signed, 5 SignNow, 6 MakeUp
    // and 7 Locked.
    if (flagOf(record, day) > 0 || day < record.signDay) return DayStatus::Signed;
    if (day == record.signDay) return DayStatus::SignNow;
    return day == record.makeUpDay ? DayStatus::MakeUp : DayStatus::Locked;
}

int dayToSign(const MonthSign &record) {
    for (int day = 1; day <= std::min(record.today, LONGEST_MONTH); ++day)
        if (flagOf(record, day) != 1) return day;
    return -1;
}

int daysInMonth(const MonthSign &record) {
    return record.days > 0 ? std::min(record.days, LONGEST_MONTH) : USUAL_MONTH;
}

std::string makeUpQuestion(const MonthSign &record) {
    // The price grows with the count; widening first keeps the product from overflowing.
    return "是否花费" + std::to_string(int64_t(data::MAKE_UP_PRICE) * record.makeUpCount) +
           (record.makeUpCount <= data::BOUND_MAKE_UPS ? "绑定元宝" : "元宝") + "进行补签?";
}
