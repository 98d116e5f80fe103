// The values that townsmen's pages show, and that their gifts depend on.

#include <cstdio>

#include "localserver/Days.h"
#include "localserver/Growth.h"
#include "localserver/PlainReplies.h"
#include "localserver/Rewards.h"
#include "localserver/Soul.h"
#include "localserver/StoredTimes.h"
#include "localserver/Talk.h"
#include "localserver/TopUp.h"
#include "localserver/Townsfolk.h"
#include "localserver/Wording.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

// Works out the texts that fill the gaps in townsmen's pages. The table of values ties a name to a
// function that takes the player and an optional argument and returns a string, even for numbers.
// The time of entering is written by the greeting at the end and read by minutesOnline. One
// townsman's page on the first top-up is answered here as well.
constexpr const char *ENTERED_AT = "entered at";

std::string timeOfDay(const Player &player, Text) {
    engine::LocalTime now = calendarOf(player).local();
    char text[16];
    // Two digits each, so five past nine reads "09:05".
    std::snprintf(text, sizeof text, "%02d:%02d", now.hour, now.minute);
    return text;
}

std::string date(const Player &player, Text) {
    engine::LocalTime now = calendarOf(player).local();
    return std::to_string(now.month) + "月" + std::to_string(now.day) + "日";
}

std::string minutesOnline(const Player &player, Text) {
    // Whole minutes only: 150 seconds give 2.
    return std::to_string(secondsSince(player, player.me.number(ENTERED_AT)) / 60);
}

// Who has topped up most, or second most ...
std::string patron(const Player &player, Text rank) {
    std::vector<const Character *> patrons;
    for (const Character &character : player.map->world.characters.all())
        if (character.toppedUp > 0) patrons.push_back(&character);
    // The sort is stable, so among equal sums the order of the world's list decides and places
    // don't jump about between two looks.
    std::stable_sort(patrons.begin(), patrons.end(), [](auto *a, auto *b) { return a->toppedUp > b->toppedUp; });
    // Rank 1 is place 0. A rank of 0 gives -1, which turns into a huge size_t, fails the test
    // below and shows the vacant text like any rank beyond the list.
    size_t place = size_t(numberIn(rank, 0) - 1);
    return place < patrons.size() ? patrons[place]->name : "虚位以待";
}

std::string owned(const Player &player, Text name) {
    int count = 0;
    // Adds up the stacks in the bag, so 5 and 3 make 8. Pieces that are worn don't count.
    for (const Item &item : player.me.items)
        if (item.type == Reward(name).typeId && Bag::isInBag(item.position)) count += item.count;
    return std::to_string(count);
}

// "innocent" turns a comparison into "1" or "0", so a page can test it like the other numbers.
const TalkValues values{
    {"time", timeOfDay},
    {"date", date},
    {"minutes", minutesOnline},
    {"patron", patron},
    {"own", owned},
    {"map", [](const Player &player, Text) { return player.map->row.name; }},
    {"topped up", [](const Player &player, Text) { return std::to_string(player.me.toppedUp); }},
    {"vip", [](const Player &player, Text) { return std::to_string(vipLevel(player.me)); }},
    {"soul stones", [](const Player &player, Text) { return std::to_string(soulStones(player.me)); }},
    {"pk", [](const Player &player, Text) { return std::to_string(pkValueOf(player.me)); }},
    {"innocent", [](const Player &player, Text) { return std::to_string(pkStateOf(player.me) < RED_NAME_STATE); }},
};

// The pack itself is claimed in its own window.
void explainFirstTopUp(Player &player, const Npc &npc) {
    const char *advice = player.me.toppedUp > 0 ? "你已充过值了，礼包在屏幕上方的「首充」里领。"
                                                : "头一回充值，不论多少，都能在屏幕上方的「首充」里领一份厚礼。";
    say(player, npc,
        talkPage({"{color='#ff8000'}首充礼包", advice, "不充值也不叫你空手，每日另有一份补偿。"},
                 {{"公测每日补偿", "talk", "gcbc"}, {"返回", "talk", FIRST_PAGE}}));
}

const NpcAnswers answers{{"福利官", "ck10", explainFirstTopUp}};

// Set anew at each greeting, so the minutes run from the latest entry and not over all visits.
const Greetings greetings{{[](Player &player) { player.me.setNumber(ENTERED_AT, int(calendarOf(player).seconds())); }}};

}  // namespace
}  // namespace localserver
