// The discount event: the tabs of res/data/server/discountTabs.json, which start anew each day. The client is sent each
// tab as a table literal, and sends "tehui_TAB_ROW" back.

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/Talk.h"
#include "localserver/events/EventContent.h"
#include "localserver/events/Ladder.h"
#include "localserver/events/News.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Runs the daily offers: today's counters hold both the progress towards a row and the claims made
// on it. Deeds and the time online raise the progress, tabText turns each tab with its row states
// into a literal, and sendTab sends it in numbered parts. A claim comes back with tab and row
// numbers, is checked against the same counters, and is counted only once the goods are given.
// Rewards that were earned but not fetched are handed over by takeUnclaimed. Rows are known by
// their position, so reordering tabs or rows during a day mixes up the claims.
enum Kind : int { REWARD = 1, REBATE, PICTURE, TIMED, LARGE, ROBBER_CHIEF, EXCHANGE };
// The title has this slot to itself; tab n goes to slot 1 + n, so the first tab is in slot 2.
constexpr int TITLE_SLOT = 1;
constexpr size_t PART_SIZE = 400;  // bytes

// Lets the time online be computed as now minus since, instead of adding up ticks.
struct Stay {
    static constexpr const char *KEY = "stay";
    int64_t since = 0;  // as if all of today's time online had been in one piece
    DATA_FIELDS(since)
};

// --- progress

int progressOf(const Player &player, const std::string &counted) {
    // The name in a tab's counts must match what is written below: "online", "top-up" or
    // "spending".
    return countToday(player, "discount " + counted);
}

// Sets the start back by what today already counts: with 600 seconds counted and the clock at
// 10000, since is 9400, and a minute later countStay finds 660.
void beginStay(Player &player) {
    kept<Stay>(player).since = calendarOf(player).seconds() - progressOf(player, "online");
}

void countStay(Player &player) {
    const int64_t seconds = calendarOf(player).seconds() - kept<Stay>(player).since;
    // A span shorter than the count, as after the clock was set back, moves the start and doesn't
    // lower the progress.
    if (seconds < progressOf(player, "online")) return beginStay(player);
    setToday(player, "discount online", int(std::clamp<int64_t>(seconds, 0, Calendar::SECONDS_A_DAY)));
}

// Capped before the narrowing: 3000000000 becomes 2147483647 and not a negative number.
int amountOf(const Deed &deed) {
    return int(std::min<int64_t>(deed.amount, INT32_MAX));
}

// Both count from 1.
std::string commandOf(size_t tab, size_t row) {
    // Both the word the client sends back and the key of the daily claim counter, such as
    // "tehui_2_3".
    return "tehui_" + std::to_string(tab) + "_" + std::to_string(row);
}

// 0: not reached, 1: ready to be claimed, 2: claimed. The claim is looked at first, because the
// progress stays above the need afterwards.
int stateOf(const Player &player, const DiscountTab &tab, const DiscountRow &row, const std::string &command) {
    if (countToday(player, command) > 0) return 2;
    return progressOf(player, tab.counts) >= row.need ? 1 : 0;
}

// --- literals

std::string table(const std::vector<std::string> &fields) {
    return "{" + listed(fields) + "}";
}

// Two items give {{"a",3},{"b",1}}, or {"a","b"} with names only.
std::string itemsText(const std::vector<data::NamedPrize> &items, bool namesOnly = false) {
    std::vector<std::string> entries;
    for (const data::NamedPrize &item : items)
        entries.push_back(namesOnly ? inQuotes(item.name) : table({inQuotes(item.name), std::to_string(item.count)}));
    return table(entries);
}

// The kind comes first and decides the shape of the rest. Pictures, the robber chief and exchanges
// return early, as they have no state to show.
std::string rowText(const Player &player, const DiscountTab &tab, const DiscountRow &row, const std::string &command) {
    const std::string kind = std::to_string(row.kind);
    if (row.kind == PICTURE) return table({kind, "0", inQuotes(row.caption)});
    if (row.kind == ROBBER_CHIEF) return table({kind, "{0,0}", itemsText(row.rewards, true)});
    if (row.kind == EXCHANGE)
        return table({kind, table({itemsText(row.costs), itemsText(row.rewards)}), inQuotes(command)});

    // Throws if the row has no rewards, so each kind that gets this far needs at least one.
    const data::NamedPrize &first = row.rewards.at(0);
    // A rebate shows only its first prize, though a claim gives all of them.
    const std::string content =
        row.kind == REBATE ? inQuotes("返还" + std::to_string(first.count) + first.name) : itemsText(row.rewards);
    std::vector<std::string> fields{kind, inQuotes(row.caption), content,
                                    std::to_string(stateOf(player, tab, row, command)), inQuotes(command)};
    if (row.kind == TIMED)
        fields.insert(fields.end(), {std::to_string(row.need), std::to_string(kept<Stay>(player).since), "0"});
    return table(fields);
}

template <size_t number>
News tabText(Player &player) {
    // Lets more bulletins be registered than there are tabs in the data.
    if (number > discountTabs.size()) return std::nullopt;
    const DiscountTab &tab = discountTabs.rows()[number - 1];
    std::vector<std::string> rows;
    for (const DiscountRow &row : tab.offers)
        rows.push_back(rowText(player, tab, row, commandOf(number, rows.size() + 1)));
    // The progress is appended to the tab's own text; without such a text no number is shown.
    const std::string status =
        tab.status.empty() ? "" : tab.status + std::to_string(progressOf(player, tab.counts)) + "元宝";
    return table({inQuotes(tab.caption), table(rows), inQuotes(tab.rules[0]), inQuotes(tab.rules[1]),
                  inQuotes(tab.rules[2]), inQuotes("(活动进行中)"), inQuotes(status), inQuotes(tab.action),
                  std::to_string(tab.actionCode)});
}

// In parts, none of which ends within a character.
template <size_t number>
void sendTab(Player &player, const std::string &text) {
    // In UTF-8 the bytes after a character's first have 10 as their top bits. The bound on i stops
    // the search at the end of the text.
    auto continuesCharacter = [&text](size_t i) { return i < text.size() && (text[i] & 0xC0) == 0x80; };
    std::vector<std::string> parts;
    for (size_t begin = 0, end; begin < text.size(); begin = end) {
        // A part may run a few bytes over the size to finish its character. The last one is cut
        // short by substr: 1000 bytes of plain ASCII go as 400, 400 and 200.
        end = begin + PART_SIZE;
        while (continuesCharacter(end)) ++end;
        parts.push_back(text.substr(begin, end - begin));
    }
    // Count and place share one number: three parts are sent as 3001, 3002 and 3003. This holds
    // for fewer than 1000 parts.
    for (size_t i = 0; i < parts.size(); ++i)
        player.sendScript(scriptmsg::s2c_tehui_huodong, TITLE_SLOT + number, int(parts.size() * 1000 + i + 1),
                          parts[i]);
}

template <size_t number>
constexpr Bulletin TAB{"discount", tabText<number>, sendTab<number>};

// --- claims

bool exchange(Player &player, const DiscountRow &row, const std::string &command) {
    // Here need is the number of exchanges allowed in a day, not a progress: with 3, the fourth is
    // refused. That refusal goes before the one for lacking materials.
    const Rewards costs = rewardsOf(row.costs), goods = rewardsOf(row.rewards);
    const std::vector<Item> given = portionsOf(player, costs);
    const char *refusal = countToday(player, command) >= row.need ? "今日兑换次数已用完"
                          : given.empty()                         ? "兑换所需的材料不足"
                                                                  : nullptr;
    if (refusal) player.alert(refusal);
    return !refusal && player.bag.trade(given, [&] { return give(player, goods); });
}

// The kinds that are claimed once a day on reaching a progress.
bool isEarned(const DiscountRow &row) {
    return row.kind != PICTURE && row.kind != ROBBER_CHIEF && row.kind != EXCHANGE;
}

bool reward(Player &player, const DiscountTab &tab, const DiscountRow &row, const std::string &command) {
    // A row that can't be earned counts as not reached, so a claim made up for a picture is
    // refused.
    const int state = isEarned(row) ? stateOf(player, tab, row, command) : 0;
    if (state != 1) player.alert(state == 0 ? "条件未达到" : "奖励已经领取过了");
    return state == 1 && give(player, rewardsOf(row.rewards));
}

void claim(Player &player, uint32_t, const std::string &numbers) {
    // Unsigned, so that one comparison covers both ends: 0 or a negative number, less 1, wraps to
    // a huge value and fails like one that is too high.
    const size_t tabNumber = size_t(numberIn(numbers, 0)), rowNumber = size_t(numberIn(numbers, 1));
    if (tabNumber - 1 >= discountTabs.size()) return;
    const DiscountTab &tab = discountTabs.rows()[tabNumber - 1];
    if (rowNumber - 1 >= tab.offers.size()) return;
    const DiscountRow &row = tab.offers[rowNumber - 1];

    const std::string command = commandOf(tabNumber, rowNumber);
    if (!(row.kind == EXCHANGE ? exchange(player, row, command) : reward(player, tab, row, command))) return;
    // Only after success, so a claim that failed, as for want of room, can be repeated. For an
    // exchange the count goes on to the daily limit; for a reward the first one closes the row.
    addToday(player, command);
    player.alert(row.kind == EXCHANGE ? "兑换成功" : "领取成功");
    tellNews(player);
}

// Marks each row as claimed while collecting, so a second call on the same day finds nothing. It
// reads today's counters and therefore has to run before they start anew.
Rewards takeUnclaimed(Player &player) {
    Rewards unclaimed;
    size_t tabNumber = 0;
    for (const DiscountTab &tab : discountTabs) {
        ++tabNumber;
        size_t rowNumber = 0;
        for (const DiscountRow &row : tab.offers) {
            // Counted up before any row is skipped, so the numbers agree with those tabText gave
            // out.
            const std::string command = commandOf(tabNumber, ++rowNumber);
            if (!isEarned(row) || stateOf(player, tab, row, command) != 1) continue;
            addToday(player, command);
            std::ranges::copy(rewardsOf(row.rewards), std::back_inserter(unclaimed));
        }
    }
    return unclaimed;
}

// Moving the start at each greeting keeps the time away from counting as online. 1001 is part one
// of one, numbered as in sendTab.
void greet(Player &player) {
    beginStay(player);
    player.sendScript(scriptmsg::s2c_tehui_huodong, TITLE_SLOT, 1001, "每日特惠");
}

const Greetings greetings{{greet}};
const NewDays days{{beginStay}};
const Leftovers leftovers{{takeUnclaimed}};
const Ticks ticks{{countStay}};
const DeedRows deeds{
    {deed::TOPPED_UP, [](Player &player, const Deed &deed) { addToday(player, "discount top-up", amountOf(deed)); }},
    {deed::SPENT_INGOTS,
     [](Player &player, const Deed &deed) { addToday(player, "discount spending", amountOf(deed)); }},
};
// Each tab needs its own entry, since its number is a template argument; a seventh tab in the data
// would not be sent without one.
const Bulletins bulletins{TAB<1>, TAB<2>, TAB<3>, TAB<4>, TAB<5>, TAB<6>};
const WordAnswers words{{NetProtocol::cReqGiftHandle, "tehui", claim}};

}  // namespace
}  // namespace localserver
