// Counts the days of login, and pays the gifts of the first seven.
#include "localserver/rewards/Attendance.h"

#include "app/game/data/LoginCalendars.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/events/News.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr int STEPS = 7, LEAST_LEVEL = 40;
constexpr const char *STEPS_CLAIMED = "login gifts";

void countDay(Player &player) {
    // earlier holds the state before the last counted day, so that this day can be taken back.
    Attendance &attendance = kept<Attendance>(player), &earlier = kept<Earlier<Attendance>>(player);
    const int today = calendarOf(player).today();
    if (today < attendance.lastDate && earlier.lastDate > 0) attendance = earlier;  // that day has never been
    // If the restored date still lies ahead, or there was nothing to restore, the date is pulled
    // back to today, and today counts as done. Otherwise counting could stop until the old date
    // came round.
    attendance.lastDate = std::min(attendance.lastDate, today);
    if (today == attendance.lastDate) return;
    earlier = {attendance};
    // After day 20, day 21 lengthens the streak, while day 22 starts it again at 1. The total
    // grows either way.
    attendance = {attendance.days + 1, today == attendance.lastDate + 1 ? attendance.streak + 1 : 1, today};
    did(player, "login days", attendance.days);
    did(player, "login streak", attendance.streak);
}

// Seven flags, then the days.
News loginRecord(Player &player) {
    // Two gifts taken in five days give "{1,1,0,0,0,0,0,5}".
    std::string text = "{";
    for (int step = 1; step <= STEPS; ++step) text += step <= player.me.number(STEPS_CLAIMED) ? "1," : "0,";
    return text + std::to_string(kept<Attendance>(player).days) + "}";
}

void claimNextStep(Player &player, uint32_t, const std::string &) {
    // Gifts are taken in order, and step 3 needs three days in all, not in a row.
    const int step = player.me.number(STEPS_CLAIMED) + 1;
    if (step > STEPS) return player.alert("七日奖励已全部领取");
    if (step > kept<Attendance>(player).days) return player.alert("登录天数不足，明天再来吧");
    if (player.me.level < LEAST_LEVEL) return player.alert(std::to_string(LEAST_LEVEL) + "级后可领取");
    if (!give(player, rewardsOf(data::totalLoginRewards(step, player.me.job, player.me.gender)))) return;
    // Counted only after give has succeeded, so that a refused gift can be claimed again.
    player.me.setNumber(STEPS_CLAIMED, step);
    tellNews(player);
}

const NewDays days{{countDay}};
const Bulletins bulletins{{"login gifts", loginRecord, asAlert<AlertDataCode::SEVEN_LOGINS>}};
const WordAnswers words{{NetProtocol::cReqGiftHandle, "totalLoginReward", claimNextStep}};

}  // namespace
}  // namespace localserver
