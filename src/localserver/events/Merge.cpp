/*
 * Runs the event after a merger of servers, which rewards logins, top-ups, their ranking and each
 * day's spending through Ladders. The world shares one Merger, whose number and time tell which
 * merger it is and how long ago it was. Logins and deeds add to event sums while isRunning holds;
 * the ladders read them back, and can be claimed while isShown holds. The keys carry the merger's
 * number, so a new one starts from nothing without erasing anything.
 */
#include "localserver/events/Merge.h"

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/events/Ladder.h"
#include "localserver/events/News.h"
#include "localserver/events/Standings.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using namespace NetProtocol;

// The first day on which nothing is shown or claimable: with 5, day 4 is the last.
constexpr int CLOSING_DAY = 5;
constexpr int MERGING_AGE = 30;  // the server's day
constexpr size_t TOP_UP_FIELDS = 10;

struct Merger {
    static constexpr const char *KEPT_AS = "merger";
    int number = 0;    // so many there have been
    int64_t time = 0;  // of the last one; 0: none
    DATA_FIELDS(number, time)
};

Merger &mergerOf(const Player &player) {
    return player.map->world.shared<Merger>();
}

int dayOf(const Player &player) {
    return int(data::daysBegunSince(mergerOf(player).time, calendarOf(player).seconds()));
}

bool isRunning(const Player &player) {
    return isMerged(player) && dayOf(player) <= data::MERGE_EVENT_DAYS;
}

bool isShown(const Player &player) {
    return isMerged(player) && dayOf(player) < CLOSING_DAY;
}

std::string keyOf(const Player &player, const std::string &what) {
    return "merger " + std::to_string(mergerOf(player).number) + " " + what;
}

std::string dayKey(const Player &player, const std::string &what, int day) {
    return keyOf(player, what + " on day " + std::to_string(day));
}

int64_t toppedUp(const Player &player) {
    return eventSum(player, keyOf(player, "top-up"));
}

int64_t spentToday(const Player &player) {
    return eventSum(player, dayKey(player, "spending", dayOf(player)));
}

// --- progress

void noteLogin(Player &player) {
    if (!isRunning(player)) return;
    const std::string key = dayKey(player, "login", dayOf(player));
    // The ticks come here too, so whoever stays online into a new day is counted for it; the test
    // keeps the sum at 1.
    if (eventSum(player, key) == 0) addToEventSum(player, key, 1);
}

void countTopUp(Player &player, const Deed &deed) {
    if (!isRunning(player)) return;
    addToEventSum(player, keyOf(player, "top-up"), deed.amount);
    // The score is the whole sum, not this deed's amount. Below the first tier's need nobody
    // enters the ranking.
    if (toppedUp(player) >= data::eventLadder("merge.ranks").tiers.front().need)
        setScore(player, keyOf(player, "top-up"), toppedUp(player));
}

void countSpending(Player &player, const Deed &deed) {
    if (isRunning(player)) addToEventSum(player, dayKey(player, "spending", dayOf(player)), deed.amount);
}

// --- ladders

Ladder logins(Player &player) {
    // The tier's need is a day's number here: need 3 looks for a sum under "login on day 3".
    auto wasHere = [&player](int, int day) { return eventSum(player, dayKey(player, "login", day)) > 0; };
    return {player, "merge.login", wasHere, isShown(player), keyOf(player, "")};
}

Ladder ranks(Player &player) {
    const std::string contest = keyOf(player, "top-up");
    // While top-ups still count, no winners are asked for, so no place can be claimed before the
    // order is final.
    const std::vector<std::string> winners = leadersOf(player, contest, isRunning(player) ? 0 : 3);
    return {player, "merge.ranks", ownPlace(player, winners), isShown(player), keyOf(player, ""), contest};
}

Ladder topUps(Player &player) {
    return {player, "merge.topUp", upTo(toppedUp(player)), isShown(player), keyOf(player, "")};
}

Ladder spending(Player &player) {
    // The day is in the season as well as in the sum's key: tiers can be claimed anew the next
    // day, and what was left unclaimed is gone.
    return {player, "merge.spending", upTo(spentToday(player)), isShown(player), dayKey(player, "", dayOf(player))};
}

News writeRecord(Player &player) {
    if (!isShown(player)) return std::nullopt;
    std::vector<int> topUpStates = topUps(player).states();
    topUpStates.resize(TOP_UP_FIELDS);
    return listed({packed(logins(player).states()), std::to_string(toppedUp(player)),
                   ranks(player).anyClaimed() ? "1" : "0", listed(leadersOf(player, keyOf(player, "top-up"))),
                   listed(topUpStates), std::to_string(spentToday(player)), packed(spending(player).states()),
                   std::to_string(mergerOf(player).time)});
}

void sendRecord(Player &player, const std::string &record) {
    player.data(AlertDataCode::MERGE_DAY, std::to_string(dayOf(player)));
    player.data(AlertDataCode::MERGE_EVENT, record);
}

std::string merge(Player &player, const Words &words) {
    Merger &merger = mergerOf(player);
    const int day = std::clamp(numberAt(words, 0, 1), 0, 1000);
    // A new number opens new keys. Any other day given during a merger only shifts its time and
    // keeps the progress.
    if (day == 1 || merger.time == 0) ++merger.number;
    // The start is put day - 1 full days and one second back: for day 3, two days and a second.
    merger.time = day == 0 ? 0 : calendarOf(player).seconds() - int64_t(day - 1) * Calendar::SECONDS_A_DAY - 1;
    noteLogin(player);
    tellNews(player);
    return "";
}

void mergeWhenOld(Player &player) {
    // Tests the number, not the time: after the command's 0 the time is 0 but the number isn't, so
    // no merger starts by itself again.
    if (mergerOf(player).number == 0 && calendarOf(player).serverDay() >= MERGING_AGE) merge(player, {});
}

const Ticks ticks{{noteLogin}, {mergeWhenOld}};
const DeedRows deeds{{deed::TOPPED_UP, countTopUp}, {deed::SPENT_INGOTS, countSpending}};
const Bulletins bulletins{{"merge", writeRecord, sendRecord}};

const WordAnswers words{
    {cReqGiftHandle, "onGetDengLuReward", claimOn<logins>},
    {cReqGiftHandle, "onGetCongZiPaiHangReward", claimOn<ranks>},
    {cReqGiftHandle, "onGetHeFuFanLi", claimOn<topUps>},
    {cReqGiftHandle, "onGetHeFuXiaoFei", claimOn<spending>},
};

const Commands commands{
    {"merge", "[DAY]", "two servers become one; or it is this day since; 0: they never did", merge},
};

}  // namespace

// The time decides, as the number stays when the command takes a merger back.
bool isMerged(const Player &player) {
    return mergerOf(player).time != 0;
}

}  // namespace localserver
