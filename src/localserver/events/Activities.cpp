// The events with opening hours (data::propActivity): their start is announced, their bosses come, and their words
// take a player to them. And the dragon of a new server's second day.

#include "app/game/data/Activities.h"

#include "app/game/data/Events.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/events/News.h"
#include "localserver/events/Seasons.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int ANNOUNCING = 5;  // seconds after a start
constexpr int WORLD_BOSS_NOTICE = 99, PK_TREASURE = 15;
constexpr int BOSS_RADIUS = 3;
constexpr std::string_view DRAGON = "至尊魔龙", ROBBER = "江洋大盗", ROBBER_CHIEF = "江洋大盗头领";

// --- bosses

struct EventBosses {
    std::map<std::string, std::weak_ptr<Monster>, std::less<>> byName;
    int dragonCameOn = 0;  // a date
};

EventBosses &bossesOf(const Player &player) {
    return player.map->world.shared<EventBosses>();
}

bool isAlive(const Player &player, std::string_view name) {
    const auto boss = bossesOf(player).byName.find(name);
    const std::shared_ptr<Monster> monster = boss == bossesOf(player).byName.end() ? nullptr : boss->second.lock();
    return monster && monster->alive();
}

void callBoss(const Player &player, std::string_view name, const data::MapPoint &place) {
    if (isAlive(player, name)) return;
    const bool promoted = name == ROBBER && isInSeason(player, "holiday");
    const Tile tile{place.x, place.y};
    const std::shared_ptr<Monster> boss = makeMonster(promoted ? ROBBER_CHIEF : name, tile, BOSS_RADIUS);
    boss->comesBack = false;
    player.map->world.map(place.map).add(boss, tile);
    bossesOf(player).byName[std::string(name)] = boss;
}

void watchDragon(Player &player) {
    const Calendar &calendar = calendarOf(player);
    if (calendar.serverDay() != data::DRAGON_DAY || calendar.local().hour < data::DRAGON_HOUR) return;
    if (std::exchange(bossesOf(player).dragonCameOn, calendar.today()) != calendar.today())
        callBoss(player, DRAGON, {data::DRAGON_MAP, data::DRAGON_X, data::DRAGON_Y});
}

News dragonText(Player &player) {
    return isAlive(player, DRAGON) ? "true" : "false";
}

template <size_t index>
News deadBossText(Player &player) {
    const std::string name(data::FIELD_BOSSES[index]);
    if (!bossesOf(player).byName.contains(name)) return std::nullopt;
    return isAlive(player, name) ? "" : name;
}

void sendDeadBoss(Player &player, const std::string &name) {
    if (!name.empty()) player.data(AlertDataCode::FIELD_BOSS_DEAD, name);
}

// --- starts

void announce(Player &player, const data::Activity &activity) {
    if (activity.isFieldBoss()) callBoss(player, activity.name, activity.point);
    const int id = activity.callback == "sjboss" ? WORLD_BOSS_NOTICE : activity.id;
    player.data(AlertDataCode::EVENT_STARTS, std::to_string(id) + ",活动已经开始！");
    tellNews(player, "dragon");  // the client takes one of the starts for its coming
}

void watchStarts(Player &player) {
    const Calendar &calendar = calendarOf(player);
    const engine::LocalTime now = calendar.local();
    if (now.second >= ANNOUNCING) return;
    for (const data::Activity &activity : data::propActivity) {
        const bool starts = std::ranges::count(activity.opentime, std::array{now.hour, now.minute}) > 0;
        if (!starts || !activity.runsOn(now, calendar.serverDay())) continue;
        if (addToday(player, "start of " + activity.name + " at " + std::to_string(now.hour)) == 1)
            announce(player, activity);
    }
}

// --- ways there

bool admits(Player &player, const data::Activity &activity) {
    const Calendar &calendar = calendarOf(player);
    const bool open = activity.isOpen(calendar.local(), calendar.serverDay());
    if (!open) player.alert("活动时间未到！");
    if (open && player.level < activity.need_level) player.alert("需要等级" + std::to_string(activity.need_level) + "级");
    return open && player.level >= activity.need_level;
}

void goToEntrance(Player &player, const data::Activity &activity) {
    player.goTo(activity.point.map, {activity.point.x, activity.point.y});
}

template <int id>
void visit(Player &player, uint32_t, const std::string &) {
    goToEntrance(player, *data::propActivity.find(id));
}

void enterDemonSquare(Player &player, uint32_t, const std::string &) {
    if (admits(player, *data::propActivity.find(1))) player.goTo("emgc");
}

void joinPkTreasure(Player &player, int, int, const std::string &) {
    if (admits(player, *data::propActivity.find(PK_TREASURE))) player.goTo("duobao");
}

const Ticks ticks{{watchStarts}, {watchDragon}};

const Bulletins bulletins{
    {"dragon", dragonText, asAlert<AlertDataCode::EVENT_BOSS>},
    {"bosses", deadBossText<0>, sendDeadBoss},
    {"bosses", deadBossText<1>, sendDeadBoss},
    {"bosses", deadBossText<2>, sendDeadBoss},
};

const WordAnswers words{
    {cReqPlayerTalk, "jremgc", enterDemonSquare},
    {cReqPlayerTalk, "tmd", visit<2>},
    {cReqPlayerTalk, "ayll", visit<3>},
    {cReqPlayerTalk, "wlzb", visit<4>},
    {cReqPlayerTalk, "jydd", visit<5>},
    {cReqPlayerTalk, "dyym", visit<6>},
    {cReqPlayerTalk, "gotofire", visit<8>},
    {cReqPlayerTalk, "yabiao", visit<9>},
    {cReqPlayerTalk, "hhzb", visit<10>},
    {cReqPlayerTalk, "gwgc", visit<11>},
    {cReqPlayerTalk, "binghuodao", visit<12>},
    {cReqPlayerTalk, "gotobaihua", visit<13>},
    {cReqPlayerTalk, "qlsd", visit<14>},
    {cReqPlayerTalk, "dbsd", visit<PK_TREASURE>},
};
const ScriptAnswers scripts{{scriptmsg::c2s_enterDbsd2, joinPkTreasure}};

const Commands commands{
    {"announce", "ACTIVITY", "an event with opening hours is announced, by its id",
     [](Player &player, const Words &words) -> std::string {
         const data::Activity *activity = data::propActivity.find(numberAt(words, 0));
         if (!activity) return "there is no such activity";
         announce(player, *activity);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
