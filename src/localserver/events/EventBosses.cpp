#include "localserver/events/EventBosses.h"

#include "app/game/data/Events.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Travel.h"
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
constexpr int FRONT = -4, FLANK = 7, SPACING = 3;          // the soldiers' line, and so many on each side of its middle
constexpr int ROAMING = 1;                                 // tiles: farther off they would hide townsmen
constexpr std::string_view DRAGON = "至尊魔龙", ROBBER = "江洋大盗", ROBBER_CHIEF = "江洋大盗头领";
constexpr std::string_view SOLDIER = "恶魔仆从", GENERAL = "攻城魔将";

// An opening is a minute of the calendar's days.
struct Party {
    int opening = 0;  // for which they have come
    std::vector<std::weak_ptr<Monster>> foes;
};
struct EventBosses {
    std::map<std::string, Party, std::less<>> parties;  // by their event
};

// Who of a party has fallen, by their places in it. It is kept, so that a new start of the server brings none of them
// back.
struct Losses {
    std::string event;
    int opening = 0;
    std::vector<int> fallen;
    DATA_FIELDS(event, opening, fallen)
};
struct AllLosses {
    static constexpr const char *KEPT_AS = "losses of event bosses";
    std::vector<Losses> all;
    DATA_FIELDS(all)
};

std::map<std::string, Party, std::less<>> &partiesOf(const Player &player) {
    return worldOf(player).shared<EventBosses>().parties;
}

bool isAlive(const std::weak_ptr<Monster> &foe) {
    const std::shared_ptr<Monster> monster = foe.lock();
    return monster && monster->alive();
}

bool isAlive(const Player &player, std::string_view boss) {
    const auto party = partiesOf(player).find(boss);
    return party != partiesOf(player).end() &&
           std::ranges::any_of(party->second.foes, [](auto &foe) { return isAlive(foe); });
}

// --- their coming

// Who comes, and where to.
std::vector<std::pair<std::string_view, Tile>> lineUpOf(const Player &player, std::string_view event) {
    if (event == ROBBER && isInSeason(player, "holiday")) return {{ROBBER_CHIEF, BOSSES_PLACE}};
    if (event != data::propActivity.find(Activity::SIEGE)->name) return {{event, BOSSES_PLACE}};
    std::vector<std::pair<std::string_view, Tile>> army{{GENERAL, GENERALS_PLACE}};
    for (int i = -FLANK; i <= FLANK; ++i) army.push_back({SOLDIER, {i * SPACING, FRONT}});
    return army;
}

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

Losses &lossesOf(const Player &player, std::string_view event, int opening) {
    std::vector<Losses> &all = worldOf(player).shared<AllLosses>().all;
    auto known = std::ranges::find(all, event, &Losses::event);
    if (known == all.end()) known = all.insert(all.end(), {std::string(event)});
    if (known->opening != opening) *known = {std::string(event), opening, {}};
    return *known;
}

// Who falls is noted at once: nobody meets him again by ending the server right after the victory.
void noteFallen(const Player &player, std::string_view event, const Party &party) {
    std::vector<int> &fallen = lossesOf(player, event, party.opening).fallen;
    for (int i = 0; i < std::ssize(party.foes); ++i)
        if (!isAlive(party.foes[size_t(i)]) && !std::ranges::count(fallen, i)) fallen.push_back(i);
}

// Once for each opening, and after a new start of the server those who hadn't fallen by then.
void muster(const Player &player, std::string_view event, int minute, const data::MapPoint &entrance,
            int leastLevel = 1) {
    constexpr int MINUTES_A_DAY = 24 * 60;
    const int opening = calendarOf(player).today() * MINUTES_A_DAY + minute;
    Party &party = partiesOf(player)[std::string(event)];
    if (std::exchange(party.opening, opening) == opening) return noteFallen(player, event, party);
    const std::vector<int> &fallen = lossesOf(player, event, opening).fallen;
    const auto lineUp = lineUpOf(player, event);
    party.foes.resize(lineUp.size());
    for (int i = 0; i < std::ssize(lineUp); ++i) {
        std::weak_ptr<Monster> &foe = party.foes[size_t(i)];
        const auto &[name, place] = lineUp[size_t(i)];
        if (!isAlive(foe) && !std::ranges::count(fallen, i)) foe = call(player, name, entrance, place, leastLevel);
    }
}

void withdraw(const Player &player, std::string_view event, bool fromFights) {
    const auto party = partiesOf(player).find(event);
    if (party == partiesOf(player).end()) return;
    for (const std::weak_ptr<Monster> &foe : party->second.foes) {
        const std::shared_ptr<Monster> monster = foe.lock();
        if (monster && monster->map && (fromFights || monster->hp == monster->powers.maxHp))
            monster->map->remove(*monster);
    }
}

// --- the dragon

const data::MapPoint DRAGONS_ENTRANCE{data::DRAGON_MAP, data::DRAGON_X, data::DRAGON_Y};

// 0 or less: its hour has begun.
int secondsUntilDragon(const Player &player) {
    const Calendar &calendar = calendarOf(player);
    const int days = data::DRAGON_DAY - calendar.serverDay();
    return days * Calendar::SECONDS_A_DAY + data::DRAGON_HOUR * 3600 - calendar.secondOfDay();
}

void watchDragon(Player &player) {
    if (calendarOf(player).serverDay() != data::DRAGON_DAY) return withdraw(player, DRAGON, false);
    if (secondsUntilDragon(player) <= 0) muster(player, DRAGON, data::DRAGON_HOUR * 60, DRAGONS_ENTRANCE);
}

// --- what the client is told

News dragonText(Player &player) {
    return isAlive(player, DRAGON) ? "true" : "false";
}

template <size_t index>
News deadBossText(Player &player) {
    const std::string name(data::FIELD_BOSSES[index]);
    if (isAlive(player, name)) return "";
    return partiesOf(player).contains(name) ? News(name) : std::nullopt;
}

void sendDeadBoss(Player &player, const std::string &name) {
    if (!name.empty()) player.data(AlertDataCode::FIELD_BOSS_DEAD, name);
}

// The blow may still be under way, so nobody is called or sent away here.
void hearOfKill(Player &player, const Deed &) {
    for (const auto &[event, party] : partiesOf(player)) noteFallen(player, event, party);
}

const Ticks ticks{{watchDragon}};
const DeedRows deeds{{deed::KILLED, hearOfKill}};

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
    if (const std::optional<int> opening = openingOf(player, activity))
        muster(player, activity.name, *opening, activity.point, activity.need_level);
    else
        withdraw(player, activity.name, isSiege);
}

bool comesAtItsHour(std::string_view boss) {
    return boss == DRAGON || boss == ROBBER_CHIEF || std::ranges::count(data::FIELD_BOSSES, boss);
}

std::optional<int> secondsUntil(const Player &player, const data::Boss &boss) {
    if (isAlive(player, boss.name)) return 0;
    if (const Activity *event = data::activityNamed(boss.name))
        return event->nextOpening(calendarOf(player).local(), calendarOf(player).serverDay()).seconds;
    const int seconds = secondsUntilDragon(player);
    return seconds > 0 ? std::optional(seconds) : std::nullopt;
}

void goToEventBoss(Player &player, const data::Boss &boss) {
    const Activity *event = data::activityNamed(boss.name);
    const data::MapPoint &entrance = event ? event->point : DRAGONS_ENTRANCE;
    if (!isAlive(player, boss.name)) return player.alert("BOSS尚未刷新");
    if (hasLevel(player, boss.leastLevel())) travel(player, entrance.map, Tile{entrance.x, entrance.y});
}

}  // namespace localserver
