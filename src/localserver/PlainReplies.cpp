/*
 * Answers a word said to a townsman out of the table of talks. replyPlainly() picks the reply, and
 * answer() takes it through its conditions, the trade and then the toast, the page and the
 * journey. Limited replies are counted under a tally, by the day, by the week or for good. Texts
 * in the table can ask for values by name through talkValue(), and the value "left" is provided
 * here from those same tallies.
 */
#include "localserver/PlainReplies.h"

#include "engine/core/Log.h"
#include "localserver/Days.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/Townsfolk.h"
#include "localserver/Travel.h"
#include "localserver/events/Activities.h"
#include "localserver/world/World.h"

namespace localserver {

namespace {

constexpr const char *LAST_PAGE = "last page";
constexpr int DAYS_A_WEEK = 7, FIRST_MONDAY = 4;  // of the calendar's days

// --- limits. The same word is the same gift, whoever hands it out.

struct Week {
    static constexpr const char *KEY = "replies of the week";
    int number = 0;
    std::vector<std::string> replies;  // one as often as it was given
    DATA_FIELDS(number, replies)
};

std::vector<std::string> &repliesOfWeek(const Player &player) {
    // Weeks change on Mondays: days 4 to 10 are week 0, and day 11 begins week 1.
    const int number = (calendarOf(player).today() - FIRST_MONDAY) / DAYS_A_WEEK;
    Week &week = recordOfPresent<Week>(player, [number](const Week &one) { return one.number == number; });
    // A record made anew starts with number 0 and has to be stamped, or the test above wouldn't
    // know it at the next call.
    week.number = number;
    return week.replies;
}

std::string tallyOf(const Reply &reply) {
    // For example "reply 101b 110"; a reply that holds after any page ends in 0. The tally is
    // stored, so a change to the word or the page in the table starts the count afresh.
    return "reply " + reply.word + " " + std::to_string(reply.after);
}

int timesLeft(const Player &player, const Reply &reply) {
    const std::string tally = tallyOf(reply);
    const int given = reply.limit == "day"    ? countToday(player, tally)
                      : reply.limit == "week" ? int(std::ranges::count(repliesOfWeek(player), tally))
                                              : player.me.number(tally);
    // A reply without a limit always has one time left, which lets it pass the test in whyNot().
    return reply.limit.empty() ? 1 : reply.times - given;
}

// Has to use the same tally and the same store for each limit as timesLeft(), or the limit would
// never be reached. A reply without a limit leaves no trace.
void noteGiven(Player &player, const Reply &reply) {
    const std::string tally = tallyOf(reply);
    if (reply.limit == "day") addToday(player, tally);
    if (reply.limit == "week") repliesOfWeek(player).push_back(tally);
    if (reply.limit == "ever") player.me.addNumber(tally);
}

// "101b 110": how often that word can still be said after that page.
std::string timesLeftOf(const Player &player, const std::string &rest) {
    for (const TalkRow &npc : talks)
        for (const Reply &reply : npc.replies)
            if (reply.word + " " + std::to_string(reply.after) == rest) return std::to_string(timesLeft(player, reply));
    return "0";
}

const TalkValues values{{"left", timesLeftOf}};

// --- one reply

// "": nothing.
std::string whyNot(Player &player, const Reply &reply) {
    // The first condition that fails gives the text, so the order of the tests decides what the
    // player reads.
    if (player.me.level < reply.level) return "需要等级" + std::to_string(reply.level) + "级";
    if (!reply.needs.value.empty() && numberIn(talkValue(player, reply.needs.value), 0) < reply.needs.least)
        return reply.needs.refusal;
    if (timesLeft(player, reply) <= 0)
        return reply.limit == "day" ? "今日次数已用完" : reply.limit == "week" ? "本周已经领取过了" : "你已经领取过了";
    // Each item is looked up by itself, so that the refusal can name the one that is lacking.
    for (const data::NamedPrize &item : reply.take)
        if (portionsOf(player, {item}).empty()) return Reward(item).name + "不足";
    return "";
}

bool trade(Player &player, const Reply &reply) {
    Rewards gifts;
    for (const Reply::Gift &gift : reply.give) gifts.emplace_back(gift.name, gift.count);
    return player.bag.trade(portionsOf(player, rewardsOf(reply.take)), [&] {
        // Room is tested before any money is taken, and the gift is noted only after it was paid
        // for.
        if (!hasRoomFor(player, gifts)) return false;
        // A price of 0 is skipped. A reply should name one money only, since gold would be paid
        // before the ingots are even tested.
        if ((reply.gold && !player.pay(GOLD, reply.gold)) || (reply.ingots && !player.pay(INGOTS, reply.ingots)))
            return false;
        noteGiven(player, reply);
        return give(player, gifts);
    });
}

void showPage(Player &player, const Npc &npc, const Reply &reply) {
    std::vector<std::string> filled;
    for (const std::string &value : reply.values)
        filled.push_back(value.starts_with('$') ? talkValue(player, value.substr(1)) : value);
    // Remembered so that the player's next word can be matched against the `after` of a reply.
    player.me.setNumber(LAST_PAGE, reply.page);
    say(player, npc, numberedPage(reply.page, filled));
}

void letThrough(Player &player, const Journey &journey) {
    if (journey.at.place.empty()) return void(bring(player, journey.map));
    bring(player, journey.map, player.map->world.map(journey.map).ground.at(journey.at));
}

void answer(Player &player, const Npc &npc, const Reply &reply) {
    if (reply.activity && !admits(player, data::Activity::Id(reply.activity))) return;
    if (std::string refusal = whyNot(player, reply); !refusal.empty()) return player.alert(refusal);
    // Tested before the trade, so that nobody pays for a journey that can't be made.
    if (!reply.go.map.empty() && !mayTravel(player)) return;
    if (!trade(player, reply)) return;
    if (!reply.toast.empty()) player.alert(reply.toast);
    if (reply.page) showPage(player, npc, reply);
    if (!reply.go.map.empty()) letThrough(player, reply.go);
}

}  // namespace

std::string talkValue(const Player &player, const std::string &name) {
    // The first row whose name begins the text wins, so no value's name should be the beginning of
    // another's.
    const TalkValue *value = TalkValues::find([&name](const TalkValue &row) { return name.starts_with(row.name); });
    // What follows the name and one blank is the rest: "own 恶魔果" gives "恶魔果". A name with nothing
    // behind it gives "", as the minimum keeps substr() from throwing beyond the end.
    if (value) return value->of(player, name.substr(std::min(name.size(), value->name.size() + 1)));
    engine::logError("server: a talk asks for the unknown value \"%s\"", name.c_str());
    return "";
}

bool replyPlainly(Player &player, const Npc &npc, std::string_view word) {
    const TalkRow *row = talks.find(npc.name);
    if (!row) return false;
    for (const Reply &reply : row->replies) {
        // The first match in the table's order is taken, and an `after` of 0 fits any page. A
        // reply for a certain page therefore has to stand above a general one with the same word.
        if (reply.word != word || (reply.after && reply.after != player.me.number(LAST_PAGE))) continue;
        answer(player, npc, reply);
        // True even when the reply was refused: the word was known, and the player has been dealt
        // with.
        return true;
    }
    return false;
}

}  // namespace localserver
