// The start of each event is announced, and its word takes a player into it, or to the townsman who keeps it.

#include "localserver/events/Activities.h"

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Travel.h"
#include "localserver/events/EventBosses.h"
#include "localserver/events/News.h"
#include "localserver/instances/Challenges.h"
#include "localserver/social/City.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using data::Activity;

constexpr int NEWS_AGE = 60;  // seconds after a start, for who comes back from a broken line

// --- openings

// The client knows whom an event is for, but not the one whose notice has no row.
void announce(Player &player, const Activity &activity) {
    const bool isWorldBoss = activity.id == Activity::WORLD_BOSS;
    if (isWorldBoss && !activity.isFor(player.level, rebirthsOf(player.me))) return;
    const int id = isWorldBoss ? Activity::WORLD_BOSS_NOTICE : activity.id;
    player.data(AlertDataCode::EVENT_STARTS, std::to_string(id) + ",活动已经开始！");
    tellNews(player, "dragon");  // the client takes one of the starts for its coming
    tellNews(player, "bosses");  // and each start of a boss for its life
}

// True once for each opening.
bool isNews(Player &player, const Activity &activity) {
    const std::optional<int> opening = openingOf(player, activity);
    if (!opening || calendarOf(player).secondOfDay() - *opening * 60 > NEWS_AGE) return false;
    return addToday(player, "start of " + activity.name + " at " + std::to_string(*opening)) == 1;
}

void watchOpenings(Player &player) {
    for (const Activity &activity : data::propActivity) {
        watchFoesOf(player, activity);
        if (isNews(player, activity)) announce(player, activity);
    }
}

// --- ends

// What lies behind an event's door. Where the door shuts early, one may go on for a while.
constexpr struct {
    Activity::Id event;
    const char *map;
    int minutesMore;
} HALLS[]{
    {Activity::DEMON_SQUARE, "emgc", 30},
    {Activity::DEMON_HALL, "tianmo", 30},
    {Activity::PK_TREASURE, "duobao", 0},
};

bool isOver(const Player &player, const Activity &event, int minutesMore) {
    const auto *opening = event.latestOpening(calendarOf(player).local());
    if (!opening || !event.runsOn(calendarOf(player).local(), calendarOf(player).serverDay())) return true;
    const int closes = (*opening)[0] * 60 + (*opening)[1] + event.minutes() + minutesMore;
    return calendarOf(player).secondOfDay() >= closes * 60;
}

// The rulers of the city have their treasure there at any hour.
void emptyHalls(Player &player) {
    const auto hall = std::ranges::find(HALLS, player.map->row.id, [](const auto &one) { return one.map; });
    if (hall == std::end(HALLS) || !player.alive()) return;
    const Activity &event = *data::propActivity.find(hall->event);
    if (!isOver(player, event, hall->minutesMore)) return;
    if (hall->event == Activity::PK_TREASURE && isOfRulingGuild(player)) return;
    bring(player, HOME_MAP);
    player.alert(event.name + "已经结束");
}

// --- ways there

// The townsman at the entrance; "": an event of the open field.
std::string keeperOf(const Player &player, const Activity &event) {
    const Tile entrance{event.point.x, event.point.y};
    const Npc *keeper =
        player.map->world.map(event.point.map).nearest<Npc>(entrance, 0, [](const Npc &) { return true; });
    return keeper && !event.isFieldBoss() ? keeper->name : "";
}

template <int id>
void goToEntrance(Player &player, uint32_t, Text) {
    const Activity &event = *data::propActivity.find(id);
    if (travel(player, event.point.map, Tile{event.point.x, event.point.y}, keeperOf(player, event)))
        player.alert("已传送到" + event.name + "的活动地点");
}

// Whoever stands before the keeper is let in; from elsewhere it is a flight.
void enter(Player &player, uint32_t keeper, Activity::Id event, const char *map) {
    if (!mayTravel(player) || !admits(player, event)) return;
    Npc::near(player, keeper) ? bring(player, map) : travel(player, map);
}

void enterDemonSquare(Player &player, uint32_t keeper, Text) {
    enter(player, keeper, Activity::DEMON_SQUARE, "emgc");
}

void enterDemonHall(Player &player, uint32_t keeper, Text) {
    enter(player, keeper, Activity::DEMON_HALL, "tianmo");
}

void joinPkTreasure(Player &player) {
    enter(player, 0, Activity::PK_TREASURE, "duobao");
}

const Ticks ticks{{watchOpenings}, {emptyHalls}};

const WordAnswers words{
    {cReqNPCTalk, "jremgc", enterDemonSquare},
    {cReqNPCTalk, "tmd", enterDemonHall},
    {cReqPlayerTalk, "jremgc", enterDemonSquare},
    {cReqPlayerTalk, "tmd", enterDemonHall},
    {cReqPlayerTalk, "ayll", goToEntrance<3>},
    {cReqPlayerTalk, "wlzb", goToEntrance<4>},
    {cReqPlayerTalk, "jydd", goToEntrance<5>},
    {cReqPlayerTalk, "dyym", goToEntrance<6>},
    {cReqPlayerTalk, "gotofire", goToEntrance<8>},
    {cReqPlayerTalk, "yabiao", goToEntrance<9>},
    {cReqPlayerTalk, "hhzb", goToEntrance<10>},
    {cReqPlayerTalk, "gwgc", goToEntrance<11>},
    {cReqPlayerTalk, "binghuodao", goToEntrance<12>},
    {cReqPlayerTalk, "gotobaihua", goToEntrance<13>},
    {cReqPlayerTalk, "qlsd", goToEntrance<14>},
    {cReqPlayerTalk, "dbsd", [](Player &player, uint32_t, Text) { joinPkTreasure(player); }},
};
const ScriptAnswers scripts{
    {scriptmsg::c2s_enterDbsd2, [](Player &player, int, int, Text) { joinPkTreasure(player); }},
};

const Commands commands{
    {"announce", "ACTIVITY", "an event with opening hours is announced, by its id",
     [](Player &player, const Words &words) -> std::string {
         const Activity *activity = data::propActivity.find(numberAt(words, 0));
         if (!activity) return "there is no such activity";
         announce(player, *activity);
         return "";
     }},
};

}  // namespace

bool isRunning(const Player &player, Activity::Id event) {
    const Calendar &calendar = calendarOf(player);
    return data::propActivity.find(event)->isOpen(calendar.local(), calendar.serverDay());
}

std::optional<int> openingOf(const Player &player, const Activity &event) {
    if (secondsUntil(player, event) > 0) return std::nullopt;
    const auto [hour, minute] = *event.latestOpening(calendarOf(player).local());
    return hour * 60 + minute;
}

int secondsUntil(const Player &player, const Activity &event) {
    const Calendar &calendar = calendarOf(player);
    const engine::LocalTime now = calendar.local();
    return event.isOpen(now, calendar.serverDay()) ? 0 : event.nextOpening(now, calendar.serverDay()).seconds;
}

bool admits(const Player &player, const Activity &event) {
    if (secondsUntil(player, event) > 0) {
        const bool isLater = calendarOf(player).serverDay() < event.server_start_day;
        const std::string from = isLater ? joined("", "开区第", event.server_start_day + 1, "天起，") : "";
        player.alert("活动时间未到：" + from + event.timetext);
        return false;
    }
    return event.isFor(player.level, rebirthsOf(player.me)) || hasLevel(player, event.need_level);
}

bool admits(const Player &player, Activity::Id event) {
    return admits(player, *data::propActivity.find(event));
}

Rewards prizesOf(Activity::Id event) {
    Rewards prizes;
    for (const std::string &name : data::propActivity.find(event)->reward) prizes.emplace_back(name);
    return prizes;
}

}  // namespace localserver
