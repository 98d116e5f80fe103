// The rewards of a new server. Their state stands in the activity record.

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/events/ActivityRecord.h"
#include "localserver/events/Ladder.h"
#include "localserver/events/News.h"
#include "localserver/events/Standings.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr const char *TOPPED_UP = "opening top-up", *POINTS = "charge points";
constexpr int LEAST_TOP_UP_FOR_POINTS = 10'000, INGOTS_A_POINT = 100;

bool isOpening(const Player &player) {
    return calendarOf(player).serverDay() < data::OPENING_DAYS;
}

void countTopUp(Player &player, const Deed &deed) {
    if (deed.amount >= LEAST_TOP_UP_FOR_POINTS) addToEventSum(player, POINTS, deed.amount / INGOTS_A_POINT);
    if (!isOpening(player)) return;
    addToEventSum(player, TOPPED_UP, deed.amount);
    setScore(player, TOPPED_UP, eventSum(player, TOPPED_UP));
}

Ladder weapon(Player &player) {
    return {player, "newServer.weapon", upTo(eventSum(player, TOPPED_UP)), isOpening(player)};
}

Ladder ranks(Player &player) {
    const std::vector<std::string> winners = leadersOf(player, TOPPED_UP, isOpening(player) ? 0 : 3);
    return {player, "newServer.ranks", ownPlace(player, winners), true, "", TOPPED_UP};
}

Ladder levels(Player &player) {
    return {player, "newServer.levels", upTo(player.level)};
}

Ladder guildGift(Player &player) {
    return {player, "newServer.guild", upTo(!player.guild.empty()),
            calendarOf(player).serverDay() < data::GUILD_GIFT_DAYS};
}

void claimWeapon(Player &player, uint32_t, const std::string &) {
    const Ladder ladder = weapon(player);
    ladder.claim(1, {ladder.table().tiers.front().rewards.at(size_t(player.job - resmng::CARRER_ZS))});
}

void claimRank(Player &player, uint32_t, const std::string &) {
    const std::vector<std::string> leaders = leadersOf(player, TOPPED_UP);
    ranks(player).claim(int(std::ranges::find(leaders, player.name) - leaders.begin()) + 1);
}

// As often as the points last.
void spendPoints(Player &player, uint32_t, const std::string &number) {
    const std::vector<data::EventTier> &tiers = data::eventLadder("newServer.points").tiers;
    const auto tier = std::ranges::find(tiers, numberIn(number), &data::EventTier::need);
    if (tier == tiers.end() || eventSum(player, POINTS) < tier->need) return player.alert("充值积分不足");
    if (!give(player, rewardsOf(tier->rewards))) return;
    addToEventSum(player, POINTS, -tier->need);
    player.alert("领取成功");
    tellNews(player);
}

template <Ladder (*ladderOf)(Player &)>
std::string claimedText(Player &player) {
    return ladderOf(player).anyClaimed() ? "1" : "0";
}

template <size_t place>
std::string leaderText(Player &player) {
    return leadersOf(player, TOPPED_UP)[place];
}

const DeedRows deeds{{deed::TOPPED_UP, countTopUp}};

const ActivityFields fields{
    {activity::LEVEL_REWARDS, [](Player &player) { return packed(levels(player).claimedFlags()) + "0"; }},
    {activity::WEAPON_CLAIMED, claimedText<weapon>},
    {activity::CHARGE_POINTS, [](Player &player) { return std::to_string(eventSum(player, POINTS)); }},
    {activity::RANKING_CLAIMED, claimedText<ranks>},
    {activity::GUILD_GIFT_CLAIMED, claimedText<guildGift>},
    {activity::TOPPED_UP, [](Player &player) { return std::to_string(eventSum(player, TOPPED_UP)); }},
    {activity::FIRST_PLACE, leaderText<0>},
    {activity::FIRST_PLACE + 1, leaderText<1>},
    {activity::FIRST_PLACE + 2, leaderText<2>},
};

const WordAnswers words{
    {cReqPlayerTalk, "xqczshl", claimWeapon},
    {cReqPlayerTalk, "lqczpmj", claimRank},
    {cReqPlayerTalk, "jrhhlb", claimOn<guildGift>},
    {cReqGiftHandle, "lq", spendPoints},
};

// Wire form: int row.
const Answers rows{{cResLevelReward, [](Player &player, Packet &in) { levels(player).claim(in.read_int()); }}};

}  // namespace
}  // namespace localserver
