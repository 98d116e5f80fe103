#include "localserver/events/EventBosses.h"

#include "app/game/data/Events.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/events/Activities.h"
#include "localserver/events/News.h"
#include "localserver/events/Seasons.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Monster.h"
#include "native/net/AlertCodes.h"

namespace localserver {
namespace {

using data::Activity;

constexpr Tile BOSSES_PLACE{0, 4}, GENERALS_PLACE{0, -8};  // from the event's entrance
constexpr int FRONT = -4, FLANK = 7, SPACING = 3;  // the soldiers' line, and so many on each side of its middle
constexpr int ROAMING = 3;                         // tiles
constexpr std::string_view DRAGON = "至尊魔龙", ROBBER = "江洋大盗", ROBBER_CHIEF = "江洋大盗头领";
constexpr std::string_view SOLDIER = "恶魔仆从", GENERAL = "攻城魔将";

struct EventBosses {
    std::map<std::string, std::weak_ptr<Monster>, std::less<>> byName;
    std::vector<std::weak_ptr<Monster>> army;
    std::map<std::string, int, std::less<>> cameFor;  // the last opening, in minutes of the calendar's days
};

// The last opening in which all of an event's foes have fallen. It is kept, so that a new start of the server brings none
// of them back.
struct Victory {
    std::string event;
    int opening = 0;
    DATA_FIELDS(event, opening)
};
struct Victories {
    static constexpr const char *KEPT_AS = "victories over event bosses";
    std::vector<Victory> all;
    DATA_FIELDS(all)
};

EventBosses &bossesOf(const Player &player) {
    return worldOf(player).shared<EventBosses>();
}

bool isAlive(const Player &player, std::string_view name) {
    const auto boss = bossesOf(player).byName.find(name);
    const std::shared_ptr<Monster> monster = boss == bossesOf(player).byName.end() ? nullptr : boss->second.lock();
    return monster && monster->alive();
}

// --- their coming

// Who has not reached the event's level is left alone, and so is the town, which they are close to: but whoever strikes
// them has a fight.
std::shared_ptr<Monster> call(const Player &player, std::string_view name, const data::MapPoint &entrance, Tile place,
                              int leastLevel) {
    const Tile tile = Tile{entrance.x, entrance.y} + place;
    std::shared_ptr<Monster> monster = makeMonster(name, tile, ROAMING);
    monster->comesBack = false;
    monster->preysFrom = leastLevel;
    monster->defendsItself = true;
    worldOf(player).map(entrance.map).add(monster, tile);
    return monster;
}

void callBoss(const Player &player, std::string_view name, const data::MapPoint &entrance, int leastLevel = 1) {
    if (isAlive(player, name)) return;
    const bool promoted = name == ROBBER && isInSeason(player, "holiday");
    bossesOf(player).byName[std::string(name)] =
        call(player, promoted ? ROBBER_CHIEF : name, entrance, BOSSES_PLACE, leastLevel);
}

bool armyStands(const Player &player) {
    return std::ranges::any_of(bossesOf(player).army, [](const std::weak_ptr<Monster> &one) {
        const std::shared_ptr<Monster> monster = one.lock();
        return monster && monster->alive();
    });
}

void withdrawArmy(const Player &player) {
    for (const std::weak_ptr<Monster> &one : std::exchange(bossesOf(player).army, {}))
        if (const std::shared_ptr<Monster> monster = one.lock(); monster && monster->map)
            monster->map->remove(*monster);
}

// They stand on the road that beginners take. Nobody may have been online when the last army's time was over.
void callArmy(const Player &player, const Activity &siege) {
    withdrawArmy(player);
    auto enlist = [&](std::string_view name, Tile place) {
        bossesOf(player).army.push_back(call(player, name, siege.point, place, siege.need_level));
    };
    enlist(GENERAL, GENERALS_PLACE);
    for (int i = -FLANK; i <= FLANK; ++i) enlist(SOLDIER, {i * SPACING, FRONT});
}

// None leaves a fight.
void withdrawBoss(const Player &player, std::string_view name) {
    const auto boss = bossesOf(player).byName.find(name);
    const std::shared_ptr<Monster> monster = boss == bossesOf(player).byName.end() ? nullptr : boss->second.lock();
    if (monster && monster->map && monster->hp == monster->powers.maxHp) monster->map->remove(*monster);
}

// An opening is given by its minute of the day.
int numberOf(const Player &player, int opening) {
    constexpr int MINUTES_A_DAY = 24 * 60;
    return calendarOf(player).today() * MINUTES_A_DAY + opening;
}

int &lastVictory(const Player &player, std::string_view event) {
    std::vector<Victory> &all = worldOf(player).shared<Victories>().all;
    const auto known = std::ranges::find(all, event, &Victory::event);
    if (known != all.end()) return known->opening;
    all.push_back({std::string(event)});
    return all.back().opening;
}

// True once for each opening, and after a new start of the server if they hadn't fallen by then.
bool mustCome(const Player &player, std::string_view event, int minute, bool stand) {
    const int opening = numberOf(player, minute);
    int &victory = lastVictory(player, event);
    if (victory == opening) return false;
    if (std::exchange(bossesOf(player).cameFor[std::string(event)], opening) != opening) return true;
    if (!stand) victory = opening;
    return false;
}

void watchDragon(Player &player) {
    const Calendar &calendar = calendarOf(player);
    if (calendar.serverDay() != data::DRAGON_DAY || calendar.local().hour < data::DRAGON_HOUR) return;
    if (mustCome(player, DRAGON, data::DRAGON_HOUR * 60, isAlive(player, DRAGON)))
        callBoss(player, DRAGON, {data::DRAGON_MAP, data::DRAGON_X, data::DRAGON_Y});
}

// --- what the client is told

News dragonText(Player &player) {
    return isAlive(player, DRAGON) ? "true" : "false";
}

template <size_t index>
News deadBossText(Player &player) {
    const std::string name(data::FIELD_BOSSES[index]);
    if (isAlive(player, name)) return "";
    const std::optional<int> opening = openingOf(player, *data::activityNamed(name));
    const bool hasFallen = opening && lastVictory(player, name) == numberOf(player, *opening);
    return hasFallen || bossesOf(player).byName.contains(name) ? News(name) : std::nullopt;
}

void sendDeadBoss(Player &player, const std::string &name) {
    if (!name.empty()) player.data(AlertDataCode::FIELD_BOSS_DEAD, name);
}

const Ticks ticks{{watchDragon}};

const Bulletins bulletins{
    {"dragon", dragonText, asAlert<AlertDataCode::EVENT_BOSS>},
    {"bosses", deadBossText<0>, sendDeadBoss},
    {"bosses", deadBossText<1>, sendDeadBoss},
    {"bosses", deadBossText<2>, sendDeadBoss},
};

}  // namespace

void watchFoesOf(const Player &player, const Activity &activity) {
    const bool isSiege = activity.id == Activity::SIEGE;
    if (!isSiege && !activity.isFieldBoss()) return;
    const std::optional<int> opening = openingOf(player, activity);
    if (!opening) return isSiege ? withdrawArmy(player) : withdrawBoss(player, activity.name);
    if (!mustCome(player, activity.name, *opening, isSiege ? armyStands(player) : isAlive(player, activity.name)))
        return;
    isSiege ? callArmy(player, activity) : callBoss(player, activity.name, activity.point, activity.need_level);
}

}  // namespace localserver
