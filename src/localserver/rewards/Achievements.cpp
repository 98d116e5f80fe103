// Achievements. Each reads one measure of the character, which its row names: most often the greatest amount with which
// a deed of that name was told. Their points unlock titles, whose bonus costs a hundredth of the points each day.
#include "app/game/data/Achievements.h"

#include "app/game/data/Titles.h"
#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/Wording.h"
#include "localserver/social/Roster.h"
#include "localserver/social/Teams.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using data::Achievement;

constexpr size_t PART_LENGTH = 600;
constexpr int GOLD_A_UNIT = 10'000, SECONDS_AN_HOUR = 3600, UPKEEP_SHARE = 100;

struct Measure {
    std::string name;
    int value = 0;
    DATA_FIELDS(name, value)
};

// Each measure stands here once, with its greatest value. secondsOnline is the raw count from
// which the hours are derived.
struct Record {
    static constexpr const char *KEY = "achievements";
    std::vector<Measure> measures;
    std::vector<int> claimed;
    int secondsOnline = 0;
    DATA_FIELDS(measures, claimed, secondsOnline)
};

int measured(const Player &player, std::string_view name) {
    const std::vector<Measure> &measures = kept<Record>(player).measures;
    // A measure that was never noted counts as 0.
    const auto found = std::ranges::find(measures, name, &Measure::name);
    return found == measures.end() ? 0 : found->value;
}

bool isClaimed(const Player &player, const Achievement &achievement) {
    return std::ranges::count(kept<Record>(player).claimed, achievement.id) > 0;
}

// --- telling

std::string stateOf(const Player &player, const Achievement &achievement) {
    // Capped for the client: a measure of 120 is shown as 100 of 100.
    const int progress = std::min(measured(player, achievement.measure), achievement.param);
    return joined(",", achievement.id, progress, achievement.param, int(isClaimed(player, achievement)));
}

// The points come first: they redraw nothing.
void send(Player &player, std::string_view states) {
    player.sendScript(scriptmsg::s2c_achieve_point, player.me.number(ACHIEVEMENT_POINTS_NOTE));
    // Rounds up: 1300 characters make 1899 / 600 = 3 parts, of 600, 600 and 100. A cut may fall
    // within an entry, so the parts mean something only when joined in order. Empty states send
    // the points alone.
    const size_t parts = (states.size() + PART_LENGTH - 1) / PART_LENGTH;
    for (size_t i = 0; i < parts; ++i)
        player.sendScript(scriptmsg::s2c_achieve_info, int(parts), int(i + 1),
                          states.substr(i * PART_LENGTH, PART_LENGTH));
}

void tellAll(Player &player) {
    std::string states;
    for (const Achievement &achievement : data::achieveData) appendTo(states, ",", stateOf(player, achievement));
    send(player, states);
}

// --- measuring

// Returns the achievements that are reached by it. A measure never falls, and one that no achievement reads isn't kept.
std::vector<const Achievement *> note(Player &player, std::string_view name, int64_t amount) {
    // Amounts beyond the range of int are held at its greatest value instead of wrapping to a
    // negative one.
    const int before = measured(player, name), value = int(std::min<int64_t>(amount, INT_MAX));
    if (value <= before || !std::ranges::count(data::achieveData, name, &Achievement::measure)) return {};
    std::vector<Measure> &measures = kept<Record>(player).measures;
    // The old value goes before the new one is added, so that a name never stands twice and
    // measured finds the right one.
    std::erase_if(measures, [name](const Measure &measure) { return measure.name == name; });
    measures.push_back({std::string(name), value});

    std::vector<const Achievement *> reached;
    // Only thresholds that are crossed now count, those above the old value and up to the new one.
    // From 4 to 10, thresholds of 5 and 10 are reached, but one of 3 isn't reached again.
    for (const Achievement &achievement : data::achieveData)
        if (achievement.measure == name && before < achievement.param && value >= achievement.param)
            reached.push_back(&achievement);
    return reached;
}

// Of several that are reached at once, the greatest gets the banner.
void raise(Player &player, std::string_view name, int64_t amount) {
    // The last one reached is the greatest only as long as the table lists a measure's
    // achievements by rising threshold. Progress that reaches nothing is kept but not sent.
    const std::vector<const Achievement *> reached = note(player, name, amount);
    if (reached.empty()) return;
    player.send(NetProtocol::cNotifyAchieveDone, reached.back()->id, reached.back()->achievepoint);
    tellAll(player);
}

void countHelp(Player &player, const Deed &deed) {
    // The amount is 1 each time, so this notes whether such a foe was ever killed, not how often.
    raise(player, "killed " + std::string(deed.subject), 1);
}

void countKill(Player &player, const Deed &deed) {
    // Measures keep a maximum, so a running total has to be the kept value plus the new amount.
    raise(player, "kills", measured(player, "kills") + deed.amount);
    countHelp(player, deed);
}

void watch(Player &player) {
    // Each call counts as one second. The division rounds down, so 7199 seconds are 1 hour, and
    // note drops the calls that bring nothing higher.
    raise(player, "hours online", ++kept<Record>(player).secondsOnline / SECONDS_AN_HOUR);
    raise(player, "gold", player.me.gold / GOLD_A_UNIT);
    if (teamOf(worldOf(player), player.name)) raise(player, "joined a team", 1);
}

// What a character comes with gets no banner.
void greet(Player &player) {
    // Noted without raise: the thresholds are passed silently, and watch, finding the same gold
    // later, raises no banner for it. The rewards can still be claimed.
    note(player, deed::REACHED_LEVEL, player.me.level);
    note(player, "gold", player.me.gold / GOLD_A_UNIT);
    tellAll(player);
}

// --- rewards and titles

void setPoints(Player &player, int points) {
    // The level is taken before the points are overwritten, so that clothes change only when a
    // title is gained or lost, be it by a claim or by the upkeep.
    const int before = data::achievementLevel(player.me.number(ACHIEVEMENT_POINTS_NOTE));
    player.me.setNumber(ACHIEVEMENT_POINTS_NOTE, points);
    if (data::achievementLevel(points) != before) player.changeClothes();
}

void claim(Player &player, int list, int id, const std::string &) {
    const Achievement *achievement = data::achieveData.find(id);
    // The list must fit as well, so an id asked for under another list is refused like an unknown
    // one.
    if (!achievement || achievement->h != list) return player.alert("没有这项成就");
    if (isClaimed(player, *achievement)) return player.alert("奖励已经领取过了");
    if (measured(player, achievement->measure) < achievement->param) return player.alert("成就尚未达成");
    if (!player.hasRoomFor(BOUND_INGOTS, achievement->bd)) return;

    // Everything that can refuse stands above this line; from here on the claim is noted, paid and
    // counted as a whole. The state is sent last, so that it shows the achievement as claimed.
    kept<Record>(player).claimed.push_back(id);
    player.earn(BOUND_INGOTS, achievement->bd);
    setPoints(player, player.me.number(ACHIEVEMENT_POINTS_NOTE) + achievement->achievepoint);
    send(player, stateOf(player, *achievement));
}

void payUpkeep(Player &player) {
    const int points = player.me.number(ACHIEVEMENT_POINTS_NOTE);
    // 1250 points lose 12 and leave 1238. Without a title nothing is taken, and below 100 points
    // the share rounds down to 0.
    if (data::achievementLevel(points) > 0) setPoints(player, points - points / UPKEEP_SHARE);
}

// "物理防御增加:3-5"
void addTitleBonus(const Character &me, Bonus &bonus) {
    constexpr std::string_view GAINS = "增加:";
    const data::AchievementTitle *title =
        data::propAchieve.find(data::achievementLevel(me.number(ACHIEVEMENT_POINTS_NOTE)));
    if (!title) return;
    // Each line is a copy, so the table stays as it is. The example above becomes "物理防御 +3-5"; a
    // line without the mark gives no bonus.
    for (std::string line : title->add)
        if (const size_t at = line.find(GAINS); at != line.npos)
            bonus.addDescribed(line.replace(at, GAINS.size(), " +"));
}

// Through the last row a deed's own name serves as a measure, so an achievement that reads the
// amount of a deed already told needs no code here.
const DeedRows deeds{
    {deed::KILLED, countKill},
    {"helped to kill", countHelp},
    {deed::ANY, [](Player &player, const Deed &deed) { raise(player, deed.name, deed.amount); }},
};
const Ticks ticks{{watch}};
const Greetings greetings{{greet}};
const DailyDues dues{{payUpkeep}};
const BonusSources bonuses{{addTitleBonus}};

const WordAnswers words{
    {NetProtocol::cReqGiftHandle, "getAchieveInfo",
     [](Player &player, uint32_t, const std::string &) { tellAll(player); }},
};
const ScriptAnswers scripts{{scriptmsg::c2s_get_achieve_reward, claim}};

}  // namespace
}  // namespace localserver
