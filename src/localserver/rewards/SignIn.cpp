// The monthly sign-in. Days are signed in order: one a day for nothing, and more, up to today's number, for a price.
#include <chrono>

#include "app/game/data/LoginCalendars.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/TopUp.h"
#include "localserver/events/News.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr int FLAGS = 31, LEAST_LEVEL = 4;
constexpr const char *SIGNED_TODAY = "signed day";  // which day today's sign-in took; 0: none yet

struct Sheet {
    static constexpr const char *KEY = "sign-in";
    int year = 0, month = 0;
    int signedDays = 0, makeUps = 0;
    DATA_FIELDS(year, month, signedDays, makeUps)
};

// A sheet of another year or month doesn't count as the present one. Stamping the date makes the
// next call of this month accept the sheet as it stands.
Sheet &sheetOf(const Player &player) {
    const engine::LocalTime now = calendarOf(player).local();
    auto isOfThisMonth = [&now](const Sheet &one) { return one.year == now.year && one.month == now.month; };
    Sheet &sheet = recordOfPresent<Sheet>(player, isOfThisMonth);
    sheet.year = now.year;
    sheet.month = now.month;
    return sheet;
}

int lengthOf(const Sheet &sheet) {
    using namespace std::chrono;
    // The calendar's own last day, so leap years come out right: 29 for February 2024.
    return int(unsigned((year(sheet.year) / sheet.month / last).day()));
}

News record(Player &player) {
    const Sheet &sheet = sheetOf(player);
    const int today = calendarOf(player).local().day, taken = countToday(player, SIGNED_TODAY);
    const int next = sheet.signedDays + 1;
    // With 3 days signed on the 10th, signDay is 4 and makeUpDay 0. Once 4 is signed, signDay
    // stays 4 and makeUpDay is 5. When all days up to today are signed, makeUpDay is 0 again.
    const int signDay = taken ? taken : next, makeUpDay = taken && next <= today ? next : 0;

    std::string text = "{";
    // The flags are 31 in shorter months, too; the month's true length follows among the numbers.
    for (int day = 1; day <= FLAGS; ++day) text += day < next ? "1," : "0,";
    for (int number : {signDay, today, makeUpDay, sheet.signedDays, lengthOf(sheet), sheet.makeUps + 1, sheet.month})
        text += std::to_string(number) + ",";
    return text + "0}";  // the window doesn't open by itself
}

bool payMakeUp(Player &player, int number) {
    // The price rises with the number: the third make-up of a month costs three times the first.
    // Past BOUND_MAKE_UPS it is taken from INGOTS.
    return player.pay(number <= data::BOUND_MAKE_UPS ? BOUND_INGOTS : INGOTS, number * data::MAKE_UP_PRICE);
}

void sign(Player &player, uint32_t, const std::string &rest) {
    Sheet &sheet = sheetOf(player);
    const data::SignInDay *day = data::propThirtyLogin.find(numberIn(rest));
    // Only the day after the last signed one will do, so a repeated request is refused and no day
    // can be skipped.
    if (!day || day->id != sheet.signedDays + 1 || day->id > calendarOf(player).local().day)
        return player.alert("这一天不能签到");
    if (player.me.level < LEAST_LEVEL) return player.alert(std::to_string(LEAST_LEVEL) + "级后可签到");

    Reward reward(day->reward);
    if (day->vip > 0 && vipLevel(player.me) >= day->vip) reward.count *= 2;
    const bool makesUp = countToday(player, SIGNED_TODAY) > 0;
    // Room is checked before the payment, so that nobody pays for what his bag can't hold. The
    // day's first sign-in never gets as far as paying.
    if (!hasRoomFor(player, {reward}) || (makesUp && !payMakeUp(player, sheet.makeUps + 1))) return;

    sheet.signedDays = day->id;
    sheet.makeUps += makesUp;
    // Make-ups leave this alone: it keeps the day that was free, and its being set makes every
    // further one today cost something.
    if (!makesUp) setToday(player, SIGNED_TODAY, day->id);
    give(player, {reward});
    did(player, "signed in");
    tellNews(player);
}

const Bulletins bulletins{{"sign-in", record, asAlert<AlertDataCode::MONTH_SIGN>}};
const WordAnswers words{{NetProtocol::cReqGiftHandle, "monthSign", sign}};

}  // namespace
}  // namespace localserver
