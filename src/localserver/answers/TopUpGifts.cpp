// What a top-up brings beside its ingots: a gift for the first of all, and one for the first of each day.

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Rewards.h"
#include "localserver/TopUp.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Two separate notes for the day, so that a second top-up after the gift was taken doesn't bring
// another.
constexpr std::string_view TOPPED_UP_TODAY = "topped up", DAILY_GIFT_TAKEN = "daily top-up gift";
constexpr int DAYS_OF_DOUBLE_GIFTS = 7;  // from the server's opening

Rewards firstGift(const Character &me) {
    // The weapon is the only part that depends on the job. Each job needs a row, as the result is
    // used unchecked.
    const data::FirstTopUpWeapon *row = data::firstTopUpWeapons.find(me.job);
    return {{row->weapon.value}, {"五品玄晶", 2}, {"天工神符(50%)"}, {"双倍宝典", 3},
            {"九转还魂丹", 3},   {"进阶石", 30},  {"绑定元宝", 888}, {"金币(绑定)", 1'000'000}};
}

void tellFirstGift(Player &player) {
    Packet list(cNotifyGiftList);
    // Type and count in pairs, with no number of entries in front.
    for (const Reward &reward : firstGift(player.me)) list.write_int(reward.typeId).write_int(int(reward.count));
    player.send(list);
}

void claimFirstGift(Player &player, uint32_t, const std::string &) {
    if (player.me.toppedUp < 1) return player.alert("充值任意金额即可领取首充礼包");
    if (player.me.number(FIRST_GIFT_NOTE) > 0) return player.alert("首充礼包已经领取过了");
    // The note is set only after give has succeeded, so a player whose gift couldn't be handed
    // over can claim again. Unlike the daily notes, this one belongs to the character for good.
    if (!give(player, firstGift(player.me))) return;
    player.me.setNumber(FIRST_GIFT_NOTE, 1);
    player.tellMoney(INGOTS, 0, 0);
}

bool isDoubled(const Player &player) {
    // Day 6 still doubles, day 7 no longer does.
    return calendarOf(player).serverDay() < DAYS_OF_DOUBLE_GIFTS;
}

bool dailyGiftWaits(const Player &player) {
    return countToday(player, TOPPED_UP_TODAY) > 0 && countToday(player, DAILY_GIFT_TAKEN) == 0;
}

void tellDailyGift(Player &player) {
    player.sendScript(scriptmsg::s2c_mei_ri_shouchong, isDoubled(player), 0,
                      "开服前" + std::to_string(DAYS_OF_DOUBLE_GIFTS) + "天");
    // Two numbers: whether a gift waits, and how many were taken today. That is "0,0" before a
    // top-up, "1,0" after it and "0,1" once claimed.
    player.data(AlertDataCode::DAILY_TOP_UP, std::to_string(int(dailyGiftWaits(player))) + "," +
                                                 std::to_string(countToday(player, DAILY_GIFT_TAKEN)));
}

Rewards dailyGift(const Player &player) {
    Rewards gift = rewardsOf(data::dailyTopUpGift);
    // The day of handing out decides, not that of the top-up: a count of 5 becomes 10 while gifts
    // are doubled.
    for (Reward &reward : gift) reward.count *= isDoubled(player) ? 2 : 1;
    return gift;
}

void claimDailyGift(Player &player, uint32_t, const std::string &) {
    if (!dailyGiftWaits(player)) return player.alert("今日没有可领取的充值奖励");
    if (!give(player, dailyGift(player))) return;
    setToday(player, DAILY_GIFT_TAKEN, 1);
    tellDailyGift(player);
}

Rewards takeUnclaimed(Player &player) {
    if (!dailyGiftWaits(player)) return {};
    // The gift is marked as taken before it is returned, so a second call brings nothing. Handing
    // it out is left to the caller, while claimDailyGift gives it itself.
    setToday(player, DAILY_GIFT_TAKEN, 1);
    return dailyGift(player);
}

const WordAnswers words{
    // The desktop's payment window: this server takes no money.
    {cReqServerScript, "TrialPay",
     [](Player &player, uint32_t, const std::string &ingots) { topUp(player, numberIn(ingots)); }},
    {cReqServerScript, "FirstChargeGift", claimFirstGift},
    {cReqGiftHandle, "onGetDailyReward", claimDailyGift},
};

const DeedRows deeds{{deed::TOPPED_UP, [](Player &player, const Deed &) {
                          // Set to 1 rather than counted up: further top-ups on the same day
                          // change nothing.
                          setToday(player, TOPPED_UP_TODAY, 1);
                          tellDailyGift(player);
                      }}};
const Greetings greetings{{tellFirstGift}, {tellDailyGift}};
// The notes hold for one day, so the client is told the new state when the day turns.
const NewDays days{{tellDailyGift}};
const Leftovers leftovers{{takeUnclaimed}};

}  // namespace
}  // namespace localserver
