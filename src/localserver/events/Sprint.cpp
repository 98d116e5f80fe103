// The six contests of the server's first week. What was won can be claimed for some days more.

#include "app/game/data/Achievements.h"
#include "app/game/data/SoulVessels.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Soul.h"
#include "localserver/character/GodPower.h"
#include "localserver/events/Ladder.h"
#include "localserver/events/Merge.h"
#include "localserver/events/News.h"
#include "localserver/events/Standings.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace AlertDataCode;

constexpr int DAYS_TO_CLAIM = 3;
constexpr int WANTED_STRENGTHENING = 9;
constexpr size_t FLAGS_A_NUMBER = 9;
constexpr const char *TOPPED_UP = "sprint top-up", *SPENT = "sprint spending";
constexpr const char *SOUL = "sprint.soulRanks", *GOD_POWER = "sprint.godPowerRanks", *FAME = "sprint.fameRanks";

bool isRunning(const Player &player) {
    return calendarOf(player).serverDay() < data::OPENING_DAYS && !isMerged(player);
}

bool isShown(const Player &player) {
    return calendarOf(player).serverDay() < data::OPENING_DAYS + DAYS_TO_CLAIM && !isMerged(player);
}

// --- progress

std::string strengtheningRace(int pieces) {
    return "sprint.strengthening " + std::to_string(pieces);
}

// The race has its ladder's name, and so has the sum that holds the level reached in time.
void noteLevel(Player &player, const char *race, int level) {
    if (level > eventSum(player, race)) addToEventSum(player, race, level - eventSum(player, race));
    if (level >= data::eventLadder(race).tiers.front().need) setScore(player, race);
}

int soulGradeOf(const Player &player) {
    return data::soulGrade(soulLevel(player.me));
}

// Of older servers: they took the soul's levels for its grades.
void correctSoulGrade(Player &player) {
    const int noted = int(eventSum(player, SOUL));
    if (noted <= soulGradeOf(player)) return;
    addToEventSum(player, SOUL, data::soulGrade(noted) - noted);
    if (data::soulGrade(noted) < data::eventLadder(SOUL).tiers.front().need) withdraw(player, SOUL);
}

void watchProgress(Player &player) {
    correctSoulGrade(player);
    if (!isRunning(player)) return;
    noteLevel(player, SOUL, soulGradeOf(player));
    noteLevel(player, GOD_POWER, godPowerOf(player.me));
    noteLevel(player, FAME, data::achievementLevel(player.me.number(ACHIEVEMENT_POINTS_NOTE)));
    auto counts = [](const Item &item) { return item.position < 0 && item.level >= WANTED_STRENGTHENING; };
    for (auto pieces = std::ranges::count_if(player.me.items, counts); pieces > 0; --pieces)
        setScore(player, strengtheningRace(int(pieces)));
}

template <const char *const &sum>
void count(Player &player, const Deed &deed) {
    if (isRunning(player)) addToEventSum(player, sum, deed.amount);
}

// --- ladders

Ladder bySum(Player &player, std::string_view ladder, const char *sum) {
    return {player, ladder, upTo(eventSum(player, sum)), isShown(player)};
}

Ladder topUps(Player &player) {
    return bySum(player, "sprint.topUp", TOPPED_UP);
}
Ladder spending(Player &player) {
    return bySum(player, "sprint.spending", SPENT);
}
Ladder soulLevels(Player &player) {
    return bySum(player, "sprint.soul", SOUL);
}
Ladder godPowerLevels(Player &player) {
    return bySum(player, "sprint.godPower", GOD_POWER);
}
Ladder titles(Player &player) {
    return bySum(player, "sprint.fame", FAME);
}

template <const char *const &race>
Ladder places(Player &player) {
    return {player, race, ownPlace(player, leadersOf(player, race)), isShown(player), "", race};
}

std::vector<std::string> firstSmiths(const Player &player) {
    std::vector<std::string> names;
    for (const data::EventTier &tier : data::eventLadder("sprint.strengthening").tiers)
        names.push_back(leadersOf(player, strengtheningRace(tier.need), 1).front());
    return names;
}

Ladder strengthening(Player &player) {
    return {player, "sprint.strengthening", ownPlace(player, firstSmiths(player)), isShown(player)};
}

void claimStrengthening(Player &player, uint32_t, const std::string &number) {
    const int pieces = numberIn(number, 0, 1);
    Ladder ladder = strengthening(player);
    ladder.contest = strengtheningRace(pieces);
    ladder.claim(pieces);
}

// --- news

std::string sumText(const Player &player, const char *sum) {
    return std::to_string(eventSum(player, sum));
}

// Three names, and whether the own prize is claimed.
template <const char *const &race>
std::string raceText(Player &player) {
    return listed(leadersOf(player, race)) + (places<race>(player).anyClaimed() ? ",1" : ",0");
}

std::string topUpText(Player &player) {
    return sumText(player, TOPPED_UP) + "," + listed(topUps(player).states());
}

// The sum goes first: only the states redraw the window.
void sendTopUps(Player &player, const std::string &text) {
    const size_t comma = text.find(',');
    player.data(EVENT_TOP_UP, text.substr(0, comma));
    player.data(SPRINT_TOP_UP, text.substr(comma + 1));
}

std::string spendingText(Player &player) {
    return sumText(player, SPENT) + "," + listed(spending(player).claimedFlags());
}

std::string strengtheningText(Player &player) {
    std::vector<std::string> entries = firstSmiths(player);
    const std::vector<int> claimed = strengthening(player).claimedFlags();
    for (size_t i = 0; i < entries.size(); ++i) entries[i] += "#" + std::to_string(claimed[i]);
    return listed(entries);
}

std::string soulText(Player &player) {
    const std::vector<int> claimed = soulLevels(player).claimedFlags();
    const auto middle = claimed.begin() + FLAGS_A_NUMBER;
    return listed({sumText(player, SOUL), raceText<SOUL>(player), packed({claimed.begin(), middle}),
                   packed({middle, claimed.end()})});
}

std::string godPowerText(Player &player) {
    return listed(
        {sumText(player, GOD_POWER), raceText<GOD_POWER>(player), listed(godPowerLevels(player).claimedFlags())});
}

std::string fameText(Player &player) {
    return raceText<FAME>(player) + "," + packed(titles(player).states());
}

template <std::string (*text)(Player &)>
News whileShown(Player &player) {
    return isShown(player) ? News(text(player)) : std::nullopt;
}

const Ticks ticks{{watchProgress}};
const DeedRows deeds{{deed::TOPPED_UP, count<TOPPED_UP>}, {deed::SPENT_INGOTS, count<SPENT>}};

const Bulletins bulletins{
    {"sprint", whileShown<topUpText>, sendTopUps},
    {"sprint", whileShown<spendingText>, asAlert<SPRINT_SPENT>},
    {"sprint", whileShown<strengtheningText>, asAlert<SPRINT_STRENGTHEN>},
    {"sprint", whileShown<soulText>, asAlert<SPRINT_SOUL>},
    {"sprint", whileShown<godPowerText>, asAlert<SPRINT_GOD_POWER>},
    {"sprint", whileShown<fameText>, asAlert<SPRINT_FAME>},
};

const WordAnswers words{
    {cReqGiftHandle, "getcongzifanli", claimOn<topUps>},
    {cReqGiftHandle, "getxiaofei", claimOn<spending>},
    {cReqGiftHandle, "getqianghua", claimStrengthening},
    {cReqGiftHandle, "getyuanshen", claimOn<soulLevels>},
    {cReqGiftHandle, "getyuanshenrank", claimOn<places<SOUL>>},
    {cReqGiftHandle, "getshenli", claimOn<godPowerLevels>},
    {cReqGiftHandle, "getshenlirank", claimOn<places<GOD_POWER>>},
    {cReqGiftHandle, "getyangming", claimOn<titles>},
    {cReqGiftHandle, "getyangmingrank", claimOn<places<FAME>>},
};

}  // namespace
}  // namespace localserver
