/*
 * Works out rows, status line and number of claimable rewards for each contest from records in the
 * client state. tiers picks a builder by contest; soul, god power and fame put rows for levels or
 * titles first and let withRace append those of the first three players. claimable counts the
 * built rows where it can, but looks at the raw records where a missing flag must not raise a dot.
 * Record fields are found by position, so the constants below must match the order that is sent.
 */
#include "app/game/panel/events/SprintRules.h"

#include <span>

#include "app/game/model/UserDataInfo.h"
#include "native/role/GameRole.h"

using resmng::Fields;
using resmng::getBitValue;
using ui::RewardState;

namespace sprint {

namespace {

// Indexed by level minus one; levelName treats a level beyond the table like none.
constexpr std::string_view SOUL_NAMES[]{"一级神武元神",  "二级圣武元神",  "三级威武元神",  "四级洪武元神",
                                        "五级尊武元神",  "六级神威元神",  "七级至尊元神",  "八级鸿天元神",
                                        "九级昊天元神",  "十级傲天元神",  "啸天元神·乾坤", "破天元神·无极",
                                        "鸿钧元神·玄武", "九霄元神·白虎", "通天元神·朱雀", "十绝元神·青龙"};
constexpr std::string_view GOD_POWER_NAMES[]{"一级神力", "二级神力", "三级神力",   "四级神力",
                                             "五级神力", "六级神力", "七级神力",   "八级神力",
                                             "九级神力", "十级神力", "十一级神力", "十二级神力"};
constexpr const char *NOT_BEGUN = "未激活";

// Soul and god power: the own level, three winners, the own flag of that race, then the flags of the levels.
constexpr int OWN_LEVEL = 0, WINNERS = 1, LEVEL_FLAGS = 5, FLAGS_A_NUMBER = 9;
// Fame: three winners, the own flag, the packed states of the titles.
constexpr int FAME_WINNERS = 0, TITLE_STATES = 4;
// Also the distance from the first winner to the own flag: 1 + 3 = 4 for soul and god power, 0 + 3
// = 3 for fame.
constexpr int PLACES = 3;

// A number that is missing reads as 0, which means not met for topping up and not claimed for
// spending.
int numberAt(const std::vector<int> &numbers, int index) {
    return size_t(index) < numbers.size() ? numbers[size_t(index)] : 0;
}

// An empty name stands for a place nobody has taken, so it must not match even while the role has
// no name yet.
bool isMe(const std::string &name) {
    return !name.empty() && name == role().mName;
}

RewardTier::Text winnerText(const std::string &name) {
    return {"Label_RewardedPlayer", "(" + (name.empty() ? "暂无玩家" : name) + ")"};
}

// "name#flag"; the name may hold a "#" of its own.
struct FirstSmith {
    explicit FirstSmith(const std::string &entry) {
        // The last "#" divides: "a#b#1" gives the name "a#b" and flag 1. Without any, the whole
        // entry is the name and the flag stays -1.
        const size_t mark = entry.rfind('#');
        name = entry.substr(0, mark);
        // A lone "0" in place of the name means that nobody has won yet.
        if (name == "0") name.clear();
        if (mark != std::string::npos) flag = resmng::toNumber(entry.substr(mark + 1), -1);
    }
    std::string name;
    int flag = -1;
};

RewardTiers topUpTiers() {
    RewardTiers tiers = tiersOf("sprint.topUp", rowlayout::FIVE_CELLS,
                                [](int i, int) { return sentState(numberAt(info().congzi_fanli_info, i)); });
    for (RewardTier &tier : tiers) tier.gotMark = false;
    return tiers;
}

RewardTiers spendingTiers() {
    return tiersOf("sprint.spending", rowlayout::FIVE_CELLS, [](int i, int need) {
        return reachedState(info().total_xiao_fei >= need, numberAt(info().xiao_fei_reward_info, i) > 0);
    });
}

RewardTiers strengtheningTiers() {
    RewardTiers tiers = tiersOf("sprint.strengthening", rowlayout::STRENGTHEN, [](int i, int) {
        const FirstSmith smith(info().qiang_hua_reward_info.text(i));
        // Only flag 1 is claimed, so the winner's row is claimable with -1 as well;
        // claimableStrengthening is stricter and wants 0.
        return reachedState(isMe(smith.name), smith.flag == 1);
    });
    for (size_t i = 0; i < tiers.size(); ++i) {
        RewardTier &tier = tiers[i];
        tier.gotText = tier.state == RewardState::Claimed ? "已完成" : "";
        // The entry is read again because a finished row holds no name. The winner is shown only
        // to others.
        const FirstSmith smith(info().qiang_hua_reward_info.text(int(i)));
        if (!isMe(smith.name)) tier.texts = {winnerText(smith.name)};
    }
    return tiers;
}

// The first three to get somewhere: their names stand in the record from `first` on, and then the own flag.
RewardTiers withRace(RewardTiers tiers, std::string_view ladder, const Fields &record, int first) {
    RewardTiers race = tiersOf(ladder, rowlayout::RACE, [&](int place, int) {
        // One flag serves all three places, so it can only show on the row that bears the own
        // name.
        return reachedState(isMe(record.text(first + place)), record.num(first + PLACES) > 0);
    });
    // place moves along with the rows, so the names must stand in the order of the ladder.
    for (int place = 0; RewardTier & tier : race) {
        const data::NamedPrize &prize = tier.rewards.front();
        tier.texts = {winnerText(record.text(first + place++)),
                      {"Label_RewardMoney", std::to_string(prize.count) + prize.name}};
        // Race rows go to the end; currentTitle relies on this to stop at the first of them.
        tiers.push_back(tier);
    }
    return tiers;
}

RewardTiers soulTiers() {
    const Fields &record = info().yuan_shen_reward_info;
    RewardTiers levels = tiersOf("sprint.soul", rowlayout::TWO_CELLS, [&](int i, int level) {
        // Nine flags are packed into each number. Row 10, counted from 0, is in field 5 + 1 = 6,
        // at digit 10 % 9 + 1 = 2.
        const int flag = getBitValue(record.big(LEVEL_FLAGS + i / FLAGS_A_NUMBER), i % FLAGS_A_NUMBER + 1);
        return reachedState(record.num(OWN_LEVEL) >= level, flag > 0);
    });
    return withRace(std::move(levels), "sprint.soulRanks", record, WINNERS);
}

RewardTiers godPowerTiers() {
    const Fields &record = info().shen_li_reward_info;
    RewardTiers levels = tiersOf("sprint.godPower", rowlayout::TWO_CELLS, [&](int i, int level) {
        // Unlike the soul's, these flags aren't packed: each level has a field of its own, so row
        // 3 reads field 8.
        return reachedState(record.num(OWN_LEVEL) >= level, record.num(LEVEL_FLAGS + i) > 0);
    });
    return withRace(std::move(levels), "sprint.godPowerRanks", record, WINNERS);
}

RewardTiers fameTiers() {
    const Fields &record = info().yang_ming_reward_info;
    RewardTiers titles = tiersOf("sprint.fame", rowlayout::TWO_CELLS, [&](int i, int) {
        // The state alone decides, and the ladder's need is ignored: 0 is not met, 1 claimable,
        // more is claimed.
        const int state = getBitValue(record.big(TITLE_STATES), i + 1);
        return reachedState(state > 0, state > 1);
    });
    return withRace(std::move(titles), "sprint.fameRanks", record, FAME_WINNERS);
}

// The ending is added to a real level only: level 5 with "护体" gives "五级神力护体", level 0 just
// NOT_BEGUN.
std::string levelName(std::span<const std::string_view> names, const Fields &record, std::string_view ending = {}) {
    const int level = record.num(OWN_LEVEL);
    if (level < 1 || size_t(level) > names.size()) return NOT_BEGUN;
    return std::string(names[size_t(level - 1)]).append(ending);
}

std::string currentTitle() {
    std::string title = NOT_BEGUN;
    for (const RewardTier &tier : fameTiers()) {
        // Race rows are known by the address of their layout. A gap ends the walk: with states 2,
        // 0, 1 the first title is the current one, though the third is reached.
        if (tier.layout == &rowlayout::RACE || tier.state == RewardState::NotMet) break;
        title = tier.caption;
    }
    return title;
}

// A tier whose flag the server hasn't sent can be claimed, but has no dot.
int claimableSpending() {
    RewardTiers tiers = spendingTiers();
    // Cuts and never grows: with six rows and four flags sent, only the first four count.
    tiers.resize(std::min(tiers.size(), info().xiao_fei_reward_info.size()));
    return countClaimable(tiers);
}

// Likewise.
int claimableStrengthening() {
    int count = 0;
    for (int i = 0; i < data::eventLadder("sprint.strengthening").size(); ++i) {
        const FirstSmith smith(info().qiang_hua_reward_info.text(i));
        count += isMe(smith.name) && smith.flag == 0;
    }
    return count;
}

}  // namespace

RewardTiers tiers(Contest contest) {
    // In the order of Contest, which is the index here; a new contest needs its builder at the
    // same place.
    constexpr RewardTiers (*BUILDERS[])(){topUpTiers, spendingTiers, strengtheningTiers,
                                          soulTiers,  godPowerTiers, fameTiers};
    return BUILDERS[contest - TOP_UP]();
}

std::string status(Contest contest) {
    switch (contest) {
        case TOP_UP:
            return "活动累计充值：" + std::to_string(info().server_activity_congzi_yuanbao) + "元宝";
        case SPENDING:
            return "当前消费" + std::to_string(info().total_xiao_fei) + "元宝";
        case SOUL:
            return "当前:" + levelName(SOUL_NAMES, info().yuan_shen_reward_info);
        case GOD_POWER:
            return "当前:" + levelName(GOD_POWER_NAMES, info().shen_li_reward_info, "护体");
        case FAME:
            return "当前:" + currentTitle();
        default:
            return "";
    }
}

// For soul, god power and fame the count includes race rows, so a won place raises the dot too.
int claimable(Contest contest) {
    if (contest == TOP_UP) return int(std::ranges::count(info().congzi_fanli_info, 1));
    if (contest == SPENDING) return claimableSpending();
    if (contest == STRENGTHENING) return claimableStrengthening();
    return countClaimable(tiers(contest));
}

}  // namespace sprint
