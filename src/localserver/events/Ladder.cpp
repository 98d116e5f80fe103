/*
 * Decides which tiers of an event's table a character has met, and pays each once a season. A
 * Ladder stores no progress itself: its `reached` function answers for a tier, while claims and
 * sums lie in the character's EventRecord under text keys. A claim turns the client's number into
 * an index, passes whyNot, gives the rewards and then notes its key.
 */
#include "localserver/events/Ladder.h"

#include "localserver/Kept.h"
#include "localserver/events/News.h"
#include "localserver/events/Standings.h"

namespace localserver {

namespace {

constexpr int64_t HIGHEST_SUM = INT32_MAX;

struct Sum {
    std::string key;
    int64_t amount = 0;
    DATA_FIELDS(key, amount)
};

struct EventRecord {
    static constexpr const char *KEY = "events";
    std::vector<std::string> claims;
    std::vector<Sum> sums;
    DATA_FIELDS(claims, sums)
};

// Keyed by the tier's index, not its number: moving tiers within a table would hand their claims
// to others. Season "s1" and index 2 of "merge.topUp" give "merge.topUp s1 2".
std::string claimKey(const Ladder &ladder, int index) {
    return std::string(ladder.id) + " " + ladder.season + " " + std::to_string(index);
}

int indexOf(const data::EventLadder &table, int number) {
    for (int i = 0; i < table.size(); ++i)
        if (table.numberOf(i) == number) return i;
    return -1;
}

// The index is tested before stateOf, which would read the tiers at -1.
const char *whyNot(const Ladder &ladder, int index) {
    if (!ladder.open) return "活动已结束";
    if (index < 0 || ladder.stateOf(index) == 0) return "条件未达到";
    return ladder.isClaimed(index) ? "奖励已经领取过了" : nullptr;
}

}  // namespace

bool Ladder::isClaimed(int index) const {
    return std::ranges::count(kept<EventRecord>(player).claims, claimKey(*this, index)) > 0;
}

bool Ladder::anyClaimed() const {
    return std::ranges::count(claimedFlags(), 1) > 0;
}

// A claim outweighs the condition: a claimed tier stays 2 even when `reached` no longer holds.
int Ladder::stateOf(int index) const {
    if (isClaimed(index)) return 2;
    return reached(index, table().tiers[size_t(index)].need) ? 1 : 0;
}

std::vector<int> Ladder::states() const {
    std::vector<int> states;
    for (int i = 0; i < table().size(); ++i) states.push_back(stateOf(i));
    return states;
}

std::vector<int> Ladder::claimedFlags() const {
    std::vector<int> flags;
    for (int i = 0; i < table().size(); ++i) flags.push_back(isClaimed(i));
    return flags;
}

void Ladder::claim(int number) const {
    const int index = indexOf(table(), number);
    claim(number, index < 0 ? Rewards() : rewardsOf(table().tiers[size_t(index)].rewards));
}

// The claim is noted only if give succeeds, so a failed one can be tried again. The news are named
// by the id up to its dot: "merge.ranks" tells "merge".
void Ladder::claim(int number, const Rewards &rewards) const {
    const int index = indexOf(table(), number);
    if (const char *refusal = whyNot(*this, index)) {
        player.alert(refusal);
    } else if (give(player, rewards)) {
        kept<EventRecord>(player).claims.push_back(claimKey(*this, index));
        if (!contest.empty()) settle(player, contest);
        player.alert("领取成功");
    }
    tellNews(player, id.substr(0, id.find('.')));
}

Ladder::Reached upTo(int64_t progress) {
    return [progress](int, int need) { return progress >= need; };
}

Ladder::Reached ownPlace(const Player &player, std::vector<std::string> names) {
    return [me = player.name, names = std::move(names)](int place, int) {
        return size_t(place) < names.size() && names[size_t(place)] == me;
    };
}

// {1, 0, 2} is read from the back: 2, 20, 201. Zeros at the end of the list vanish, so {1, 0, 0}
// gives "1", and a figure above 9 would spill into its neighbour.
std::string packed(const std::vector<int> &figures) {
    int64_t number = 0;
    for (auto figure = figures.rbegin(); figure != figures.rend(); ++figure) number = number * 10 + *figure;
    return std::to_string(number);
}

int64_t eventSum(const Player &player, const std::string &key) {
    const std::vector<Sum> &sums = kept<EventRecord>(player).sums;
    const auto sum = std::ranges::find(sums, key, &Sum::key);
    return sum == sums.end() ? 0 : sum->amount;
}

// Replaces the key's entry, for eventSum reads only the first it finds. The total is held between
// 0 and 2147483647: 2147483600 plus 100 stops at the latter.
void addToEventSum(Player &player, const std::string &key, int64_t amount) {
    const int64_t total = std::clamp<int64_t>(eventSum(player, key) + amount, 0, HIGHEST_SUM);
    std::vector<Sum> &sums = kept<EventRecord>(player).sums;
    std::erase_if(sums, [&key](const Sum &sum) { return sum.key == key; });
    sums.push_back({key, total});
}

}  // namespace localserver
