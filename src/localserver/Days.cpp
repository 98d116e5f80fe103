/*
 * Keeps counters that hold for one date, and runs what is due when a character meets a new one.
 * watchDay compares the calendar's date with the one noted in the character. If they differ, it
 * hands over what the old day left unclaimed, notes the new date, tells the client and runs the
 * rows of NewDays and DailyDues. The counters are found by date through countersOf, which the
 * leftovers turn back to the old day for a moment.
 */
#include "localserver/Days.h"

#include <algorithm>

#include "engine/core/Zone.h"
#include "localserver/Deeds.h"
#include "localserver/Guarded.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/Wording.h"
#include "localserver/events/News.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"

namespace localserver {

namespace {

constexpr const char *LAST_DAY = "last day";

struct Counter {
    std::string key;
    int count = 0;
    DATA_FIELDS(key, count)
};

struct DailyCounters {
    static constexpr const char *KEY = "today";
    int date = 0;
    std::vector<Counter> counters;
    DATA_FIELDS(date, counters)
};

// Not 0 only while handOverLeftovers asks its rows, so that countToday in them reads the counters
// of the day that ended. It is shared by all players and must be 0 again before anything else
// counts.
int closingDay = 0;  // the date that counts as today while its leftovers are taken

std::vector<Counter> &countersOf(const Player &player) {
    const int today = closingDay ? closingDay : calendarOf(player).today();
    auto isOfToday = [today](const DailyCounters &one) { return one.date == today; };
    DailyCounters &daily = recordOfPresent<DailyCounters>(player, isOfToday);
    daily.date = today;
    return daily.counters;
}

void handOverLeftovers(Player &player) {
    Rewards unclaimed;
    closingDay = player.me.number(LAST_DAY);
    for (const Leftover &row : Leftovers::all())
        guarded("leftovers", [&] { std::ranges::copy(row.take(player), std::back_inserter(unclaimed)); });
    // Back to the real date before the rewards are given, so that whatever giving them counts
    // falls on the new day.
    closingDay = 0;
    if (unclaimed.empty()) return;
    player.alert("昨日未领取的奖励已发放");
    giveSurely(player, unclaimed);
}

// On the third day, in a zone eight hours east: "3,28800".
std::string dayAndZone(const Player &player) {
    const Calendar &calendar = calendarOf(player);
    return joined(",", calendar.serverDay(), engine::secondsEast(calendar.seconds()));
}

// Summer time begins and ends within a day.
const Bulletins bulletins{
    {"server day", [](Player &player) -> News { return dayAndZone(player); }, asAlert<AlertDataCode::SERVER_DAY>}};

const Commands commands{
    {"nextday", "", "midnight passes for the server; the client's clock stays",
     [](Player &player, const Words &) -> std::string {
         calendarOf(player).skipDay();
         watchDay(player);
         return "";
     }},
    {"serverday", "DAY", "the server is so many days old",
     [](Player &player, const Words &words) -> std::string {
         calendarOf(player).setServerDay(numberAt(words, 0));
         tellServerDay(player);
         did(player, "server day", calendarOf(player).serverDay());
         return "";
     }},
};

}  // namespace

Calendar &calendarOf(const Player &player) {
    return player.map->world.calendar;
}

void tellServerDay(const Player &player) {
    player.data(AlertDataCode::SERVER_DAY, dayAndZone(player));
}

int countToday(const Player &player, std::string_view key) {
    const std::vector<Counter> &counters = countersOf(player);
    auto counter = std::ranges::find(counters, key, &Counter::key);
    return counter == counters.end() ? 0 : counter->count;
}

// The old counter goes before the new one is added, so a key occurs once at most.
void setToday(Player &player, std::string_view key, int count) {
    std::vector<Counter> &counters = countersOf(player);
    std::erase_if(counters, [key](const Counter &counter) { return counter.key == key; });
    counters.push_back({std::string(key), count});
}

int addToday(Player &player, std::string_view key, int more) {
    // Added in 64 bits and then clamped: 2147483647 and 1 more stays 2147483647 instead of
    // overflowing.
    const int count = int(std::clamp<int64_t>(int64_t(countToday(player, key)) + more, INT32_MIN, INT32_MAX));
    setToday(player, key, count);
    return count;
}

void watchDay(Player &player) {
    Calendar &calendar = calendarOf(player);
    calendar.update();
    // Any other date counts as new, also an earlier one after the clock was set back.
    if (player.me.number(LAST_DAY) == calendar.today()) return;
    handOverLeftovers(player);
    // Only now, because handOverLeftovers reads the old date from this note.
    player.me.setNumber(LAST_DAY, calendar.today());
    tellServerDay(player);
    for (const NewDay &row : NewDays::all()) guarded("new day", [&] { row.run(player); });
    // This count belongs to the date: when a date comes back with its counters still kept, it gets
    // to 2 and the dues are left out, though the rows above have run again.
    if (addToday(player, "dues settled") > 1) return;
    for (const DailyDue &row : DailyDues::all()) guarded("daily due", [&] { row.settle(player); });
}

bool hasTriesLeft(const Player &player, int left) {
    if (left <= 0) player.alert("今日次数已用完");
    return left > 0;
}

// With 3 a day and 2 counted, 1 is left: the call counts the third and returns true. The next
// finds 0 left, alerts and counts nothing.
bool takeTry(Player &player, std::string_view key, int aDay) {
    if (!hasTriesLeft(player, aDay - countToday(player, key))) return false;
    addToday(player, key);
    return true;
}

}  // namespace localserver
