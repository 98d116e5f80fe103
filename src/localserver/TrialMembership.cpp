/*
 * Keeps one end time for each player, which cards push back, and reads everything else from it. A
 * used card changes the end first and then tells the news under KEY, where one bulletin counts
 * days and the other minutes. A membership runs out by itself as the calendar passes the end.
 */
#include "localserver/TrialMembership.h"

#include "localserver/Days.h"
#include "localserver/Kept.h"
#include "localserver/StoredTimes.h"
#include "localserver/TopUp.h"
#include "localserver/events/News.h"
#include "native/net/AlertCodes.h"

namespace localserver {

namespace {

constexpr int DAY_CARD = 10177, WEEK_CARD = 10283;
constexpr int MINUTE = 60;

struct TrialMembership {
    static constexpr const char *KEY = "trial membership";
    int64_t end = 0;  // seconds of the calendar; 0: never had one
    DATA_FIELDS(end)
};

int64_t secondsLeft(const Player &player) {
    return std::max<int64_t>(kept<TrialMembership>(player).end - calendarOf(player).seconds(), 0);
}

// In units that have begun.
template <int UNIT>
News timeLeft(Player &player) {
    // Who never had a card has no news at all, while one that has run out is told as "0".
    if (kept<TrialMembership>(player).end == 0) return std::nullopt;
    // Rounds up: 61 seconds are (61 + 59) / 60 = 2 minutes, and 0 seconds stay 0.
    return std::to_string((secondsLeft(player) + UNIT - 1) / UNIT);
}

template <int DAYS>
bool useCard(Player &player, const Item &) {
    int64_t &end = kept<TrialMembership>(player).end;
    end = prolonged(player, end, DAYS * Calendar::SECONDS_A_DAY);
    player.alert("会员特权已开启");
    tellNews(player, TrialMembership::KEY);
    return true;
}

const ItemUses uses{{.type = DAY_CARD, .use = useCard<1>}, {.type = WEEK_CARD, .use = useCard<7>}};
const Bulletins bulletins{
    {TrialMembership::KEY, timeLeft<Calendar::SECONDS_A_DAY>, asAlert<AlertDataCode::VIP_DAYS_LEFT>},
    {TrialMembership::KEY, timeLeft<MINUTE>, asAlert<AlertDataCode::VIP_MINUTES_LEFT>},
};

}  // namespace

bool hasTrialMembership(const Player &player) {
    return secondsLeft(player) > 0;
}

bool mayUseMemberServices(const Player &player) {
    return vipLevel(player.me) > 0 || hasTrialMembership(player);
}

}  // namespace localserver
