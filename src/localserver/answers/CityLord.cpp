// The statue of the city's lord, who is worshipped and despised.

#include "engine/core/Clock.h"
#include "engine/core/Utf8.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Elixirs.h"
#include "localserver/Growth.h"
#include "localserver/PlainReplies.h"
#include "localserver/Townsfolk.h"
#include "localserver/Wording.h"
#include "localserver/character/Titles.h"
#include "localserver/social/City.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Roster.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using std::to_string;

constexpr int CHANCES = 10, FREE_CHANCES = 3, PRICE = 500;
constexpr int OPENS = 60, CLOSES = 23 * 3600;  // seconds of the day
constexpr int HIGHEST_REWARDED_LEVEL = 80, DESPISE_GOLD = 200'000;
constexpr int LORDS_TITLE = 127, GUARDS_TITLE = 128;
constexpr size_t RECORDS = 25, ANNOUNCEMENT_LENGTH = 30;

struct City {
    static constexpr const char *KEPT_AS = "city";
    std::string lord = "醉卧沙场", announcement = "王城之内，有我一日，便保诸位一日太平。";
    int day = 0, worships = 0, despises = 0;
    int favour = 0;                    // yesterday's worships less its despises
    std::vector<std::string> records;  // "name$kind$time$amount", the oldest first
    DATA_FIELDS(lord, announcement, day, worships, despises, favour, records)
};

struct Act {
    std::string_view counter;
    const char *letter;
    int level;
    int City::*sum;
    scriptmsg::FromServer answer;
};
constexpr Act WORSHIP{"worships", "w", 40, &City::worships, scriptmsg::s2c_worship};
constexpr Act DESPISE{"despises", "d", 50, &City::despises, scriptmsg::s2c_despise};

City &cityOf(const Player &player) {
    City &city = worldOf(player).shared<City>();
    const int today = calendarOf(player).today();
    if (city.day == today) return city;
    city.favour = city.day == today - 1 ? city.worships - city.despises : 0;
    city.worships = city.despises = 0;
    city.day = today;
    return city;
}

int actsToday(const Player &player) {
    return countToday(player, WORSHIP.counter) + countToday(player, DESPISE.counter);
}

std::string figureOf(const Character &lord) {
    const Look look = lookOf(lord);
    return joined("", "cloth&", look.cloth, "$weapon&", look.weapon, "$light&", look.cloak, "$job&", lord.job,
                  "$level&", lord.level);
}

void tellCity(const Player &player) {
    const City &city = cityOf(player);
    const Guild *guild = guildOf(worldOf(player), city.lord);
    std::string records;
    for (const std::string &record : city.records) appendTo(records, "@", record);

    std::string text = "anc=" + city.announcement + ",whp=" + to_string(city.worships);
    text += ",dsp=" + to_string(city.despises) + ",gld=" + (guild ? guild->name : "") + ",ldr=" + city.lord;
    text += ",acted=" + to_string(CHANCES - actsToday(player)) + "/" + to_string(CHANCES) + ",act=" + records;
    if (const Character *lord = characterNamed(worldOf(player), city.lord)) text += ",glf=" + figureOf(*lord);
    text += ",mwp=" + to_string(countToday(player, WORSHIP.counter));
    text += ",mdp=" + to_string(countToday(player, DESPISE.counter));
    player.sendScript(scriptmsg::s2c_wcbz_info, 0, 0, text);
}

// What the next act of this kind brings: half of the first one more than the last.
int rewardFor(const Player &player, const Act &act, int firstReward) {
    return firstReward * (countToday(player, act.counter) + 2) / 2;
}

// Returns what this one brings; 0 when it is refused.
int perform(Player &player, const Act &act, int firstReward) {
    City &city = cityOf(player);
    const int now = calendarOf(player).secondOfDay();
    const std::string refusal = city.lord.empty()              ? "城主空缺 无法操作"
                                : player.level < act.level     ? "需" + to_string(act.level) + "级开启"
                                : actsToday(player) >= CHANCES ? "您今天次数用完了"
                                : now < OPENS || now >= CLOSES ? "请在每天00:01-23:00前来"
                                                               : "";
    if (!refusal.empty()) player.alert(refusal);
    if (!refusal.empty() || (actsToday(player) >= FREE_CHANCES && !player.pay(INGOTS, PRICE))) return 0;

    const int reward = rewardFor(player, act, firstReward);
    addToday(player, act.counter);
    ++(city.*act.sum);
    city.records.push_back(joined("$", player.name, act.letter, talkValue(player, "time"), reward));
    if (city.records.size() > RECORDS) city.records.erase(city.records.begin());
    player.sendScript(act.answer, 0, 0, city.records.back());
    tellCity(player);
    did(player, "faced the city lord");
    return reward;
}

void worship(Player &player, int, int, const std::string &) {
    if (actsToday(player) >= FREE_CHANCES && !canLearn(player)) return;
    const int level = std::min(player.level, HIGHEST_REWARDED_LEVEL);
    if (int experience = perform(player, WORSHIP, 100 * level * level)) player.gainExperience(experience);
}

void despise(Player &player, int, int, const std::string &) {
    if (!player.hasRoomFor(GOLD, rewardFor(player, DESPISE, DESPISE_GOLD))) return;
    if (int gold = perform(player, DESPISE, DESPISE_GOLD)) player.earn(GOLD, gold);
}

void proclaim(Player &player, int, int, const std::string &text) {
    City &city = cityOf(player);
    if (city.lord != player.name) return player.alert("只有城主才能编辑");
    if (text.find_first_of(",=") != std::string::npos || engine::utf8::length(text) > ANNOUNCEMENT_LENGTH)
        return player.alert("含有非法字符");
    city.announcement = text;
    player.sendScript(scriptmsg::s2c_edt_announce);
    tellCity(player);
}

const ScriptAnswers scripts{
    {scriptmsg::c2s_wcbz_info, [](Player &player, int, int, const std::string &) { tellCity(player); }},
    {scriptmsg::c2s_worship, worship},
    {scriptmsg::c2s_despise, despise},
    {scriptmsg::c2s_edt_announce, proclaim},
};
const NpcAnswers talks{
    {"城主雕像", FIRST_PAGE, [](Player &player, const Npc &) { player.sendScript(scriptmsg::s2c_wcbz_show); }},
};
const TitleRules titles{
    {LORDS_TITLE, [](const Player &player) { return lordOfCity(worldOf(player)) == player.name; }},
    {GUARDS_TITLE, isOfRulingGuild},
};
const Repairs repairs{{[](World &world) {
    if (City &city = world.shared<City>(); !characterNamed(world, city.lord)) city.lord.clear();
}}};
const NameChanges names{{[](World &world, const Character &character, const std::string &next) {
    if (City &city = world.shared<City>(); city.lord == character.name) city.lord = next;
}}};

const Commands commands{
    {"lord", "[NAME|nobody]", "the character, or somebody else, is the city's lord",
     [](Player &player, const Words &words) -> std::string {
         std::string name = textAt(words, 0, player.name);
         if (name != "nobody" && !characterNamed(worldOf(player), name)) return "nobody has this name";
         cityOf(player).lord = name == "nobody" ? "" : name;
         tellCity(player);
         return "";
     }},
};

}  // namespace

const std::string &lordOfCity(World &world) {
    return world.shared<City>().lord;
}

bool isOfRulingGuild(const Player &player) {
    const Guild *guild = guildOf(worldOf(player), player.name);
    return guild && guild == guildOf(worldOf(player), lordOfCity(worldOf(player)));
}

int favourOfLord(const Player &player) {
    return cityOf(player).favour;
}

void crown(const Player &player) {
    City &city = cityOf(player);
    city.lord = player.name;
    city.worships = city.despises = city.favour = 0;
    announce(worldOf(player), player.name + "攻下皇宫，成为王城城主");
}

}  // namespace localserver
