// Bosses: those of the world event, whom rivals fight too, those of the fields and of the holy battlefield, and the
// personal ones.

#include "app/game/data/Bosses.h"

#include "app/game/data/SpecialRings.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "localserver/StoredTimes.h"
#include "localserver/Talk.h"
#include "localserver/Townsfolk.h"
#include "localserver/events/Activities.h"
#include "localserver/events/ActivityRecord.h"
#include "localserver/events/EventBosses.h"
#include "localserver/events/News.h"
#include "localserver/instances/Challenges.h"
#include "localserver/instances/Entries.h"
#include "localserver/world/Loot.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace scriptmsg;
using data::Activity;

// Lets a player fight bosses in instances and keeps account of when each is back. Requests from
// the client end in visit, enterBattlefield or challenge, which check whether he may go in and
// then enter WorldBoss, LoneBoss or PersonalBoss. When the boss falls, the instance writes its
// rest into the player's Returns, which the entry checks and the tables of times read again. A
// fight of the world event also leaves a note of the place reached, and claimPrize turns that note
// into rewards.
constexpr int DROP_LUCK = 50, HOUR = 3600;
constexpr int RING_LUCK = 10;  // percent of the bosses that carry their ring

// When a boss that its player has killed is back, for him; seconds of the calendar.
struct Return {
    std::string boss;
    int at = 0, rest = 24 * HOUR;  // its whole rest
    DATA_FIELDS(boss, at, rest)
};
// Holds at most one entry for each name, since set erases the old one first. A boss without an
// entry counts as ready.
struct Returns {
    static constexpr const char *KEY = "personal bosses";
    std::vector<Return> returns;
    DATA_FIELDS(returns)

    int secondsUntil(Text boss, const Player &asker) const {
        auto found = std::find_if(returns.begin(), returns.end(), [&](auto &one) { return one.boss == boss; });
        return found == returns.end() ? 0 : int(localserver::secondsUntil(asker, found->at, found->rest));
    }
    // With 0 seconds the boss is back at once, which is how revive uses it.
    void set(Text boss, const Player &killer, int seconds) {
        std::erase_if(returns, [&](auto &one) { return one.boss == boss; });
        returns.push_back({boss, int(calendarOf(killer).seconds() + seconds), seconds});
    }
};

// A template because data::Boss and data::PersonalBoss are separate types that share the fields
// used here.
template <class Boss>
MonsterRow monsterOf(const Boss &boss, int level, int strength) {
    MonsterRow monster = bossRow(boss.name, boss.res_id, level, strength);
    monster.drops = boss.drop_items;
    monster.luck = DROP_LUCK;
    return monster;
}

// --- the world event

constexpr int JOINS_A_DAY = 5, RIVALS = 4;
constexpr const char *JOINS = "world boss", *WAITING_PRIZE = "world boss prize";
enum PrizeNews { PRIZE_WAITS = 1, PRIZE_GONE = 2 };

bool isOfEvent(const data::Boss &boss) {
    return data::rankPrizeInfo.find(boss.name) != nullptr;
}

// Whom he has paid for, and can still fight.
bool awaitsHim(const Player &player, int id) {
    // The id must stand in propBoss, as the result is used without a check.
    const data::Boss &boss = *data::propBoss.find(id);
    return isOfEvent(boss) && hasEntry(player, boss.name);
}

// Between two openings, the group of the next one, unless one of the last awaits him.
int rotationOf(const Player &player) {
    // A fight already paid for outweighs the calendar, or its boss would vanish from the list when
    // the groups change.
    for (const data::BossRotation &group : data::newboss)
        if (std::ranges::any_of(group.ids, [&](int id) { return awaitsHim(player, id); }))
            return int(&group - &*data::newboss.begin());
    // Seconds from today's midnight to the opening; divided by the length of a day they say how
    // many days ahead it lies. At 20:00 (72000) with 57600 seconds to go, the sum is 129600, so
    // one day: on server day 8 with five groups, that is group (8 + 1) % 5 = 4.
    const int opening =
        calendarOf(player).secondOfDay() + secondsUntil(player, *data::propActivity.find(Activity::WORLD_BOSS));
    return (calendarOf(player).serverDay() + opening / Calendar::SECONDS_A_DAY) % int(data::newboss.size());
}

bool standsToday(const Player &player, const data::Boss &boss) {
    const std::vector<int> &ids = data::newboss.rows()[size_t(rotationOf(player))].ids;
    return std::count(ids.begin(), ids.end(), boss.id) > 0;
}

// Until he can fight it, a level aside; nothing: it never comes again. A boss of another day's group waits for
// midnight.
std::optional<int> secondsAway(const Player &player, const data::Boss &boss) {
    // Only this branch can answer with nothing; the others give a number.
    if (comesAtItsHour(boss.name)) return secondsUntil(player, boss);
    // Comes before the rest and the opening hours, since a fight that was paid for is open in
    // spite of both.
    if (awaitsHim(player, boss.id)) return 0;
    const int rest = kept<Returns>(player).secondsUntil(boss.name, player);
    if (!isOfEvent(boss)) return rest;
    if (!standsToday(player, boss)) return Calendar::SECONDS_A_DAY - calendarOf(player).secondOfDay();
    // Both must have passed, so the longer wait counts: 600 seconds of rest and 3600 to the
    // opening make 3600.
    return std::max(rest, secondsUntil(player, *data::propActivity.find(Activity::WORLD_BOSS)));
}

void offerPrize(Player &player) {
    if (std::string prize = player.me.note(WAITING_PRIZE); !prize.empty())
        player.sendScript(s2c_world_boss_prize, PRIZE_WAITS, 0, prize);
}

// What waits is "name@place".
void claimPrize(Player &player, int, int, Text boss) {
    std::string waiting = player.me.note(WAITING_PRIZE);
    // The "@" belongs to the comparison: without it, a name that merely begins another boss's name
    // would match too.
    const data::RankPrizes *prizes = waiting.starts_with(boss + "@") ? data::rankPrizeInfo.find(boss) : nullptr;
    if (!prizes) return player.alert("没有可领取的奖励");
    // The name is cut off first, so that a digit in it isn't taken for the place. A place beyond
    // the list gets the last prize: with five prizes, "@7" counts as 5.
    size_t place = std::clamp<size_t>(size_t(firstNumberIn(waiting.substr(boss.size()))), 1, prizes->places.size());
    // If the rewards can't be given, the note stays and the prize is offered again. It is erased
    // only after the giving, so nothing is lost.
    if (!give(player, rewardsOf(prizes->places[place - 1]))) return offerPrize(player);
    player.me.setNote(WAITING_PRIZE, "");
    player.sendScript(s2c_world_boss_prize, PRIZE_GONE);
}

constexpr const char *GUARD = "护阵使者", *LEAVE = "leave";

// One boss against the player and four rivals. begin sends them in, report keeps the rivals
// hunting and the client informed, and killed closes the fight and leaves the note for claimPrize.
class WorldBoss : public Instance {
public:
    WorldBoss(Player &player, const data::Boss &boss) : Instance(player, "world boss"), boss_(boss) {
        // The name by which awaitsHim looks for an entry.
        fight = boss.name;
        mapRow.name = boss.mapname;
        mapRow.npcs.push_back({.name = GUARD,
                               .look = 5005,
                               .at = {"middle", -2, 7},
                               .lines = {"伤害越高，奖励越丰厚。", "想走的话，我送你回去。"},
                               .buttons = {{"离开", "talk", LEAVE}}});
    }

private:
    void begin() override {
        // The boss has to last against five fighters, so its health is multiplied by 2 * 5: 1000
        // becomes 10000. The new maximum is copied to hp as well, or the boss would arrive
        // wounded.
        auto toughen = [](Foe &foe) { foe.hp = foe.powers.maxHp *= 2 * (RIVALS + 1); };
        Foe &boss = send(monsterOf(boss_, player.level / 2, 25), field(), toughen);
        for (int i = 0; i < RIVALS; ++i) rivals_.push_back(&addRival(rival(i)));
        player.sendScript(s2c_open_worldboss_blood, 1, boss.hp, boss.name);
        report();
    }

    void report() {
        // Ends the chain of reports: once the boss is gone, no further one is booked.
        if (foes().empty()) return;
        Foe &boss = *foes().front();
        // Told anew with each report, so that the rivals keep to the boss.
        for (Stroller *one : rivals_) one->hunt(boss);
        std::string ranks;
        for (const auto &[name, damage] : boss.damages())
            appendTo(ranks, ",", "[" + inQuotes(name) + "]=" + std::to_string(damage));
        player.sendScript(s2c_world_boss_rank, 0, 0,
                          joined("", "{bname=", inQuotes(boss.name), ",chp=", boss.hp, ",mhp=", boss.powers.maxHp,
                                 ",rank={", ranks, "},pinj=", ownDamage(boss), "}"));
        // Half way between two reports the client gets the health alone. The boss may have fallen
        // by then, so foes() is asked before the reference is used.
        after(0.5, [this, &boss] {
            if (!foes().empty()) player.sendScript(s2c_world_boss_update_blood, boss.hp);
        });
        after(1, [this] { report(); });
    }

    // Zero if the player never hit it.
    int ownDamage(Foe &boss) const {
        auto own = boss.damages().find(player.name);
        return own == boss.damages().end() ? 0 : own->second;
    }

    void killed(Foe &boss) override {
        // interval is in minutes: 30 becomes 1800 seconds. The rest begins even if the rivals did
        // all the damage.
        kept<Returns>(player).set(boss_.name, player, boss_.interval * 60);
        player.sendScript(s2c_open_worldboss_blood, 0);
        // Without any damage of his own he gets no place, no prize and no victory.
        if (const int own = ownDamage(boss)) reward(boss, own);
        linger();
    }

    void reward(Foe &boss, int own) {
        // Counts those who did strictly more, so equals share a place: with damages of 500, 300
        // and 300, both of the latter are second.
        auto better = std::count_if(boss.damages().begin(), boss.damages().end(),
                                    [own](const auto &other) { return other.second > own; });
        player.me.setNote(WAITING_PRIZE, joined("@", boss_.name, better + 1));
        offerPrize(player);
        // A name without a bracket stays whole: find then gives npos, and adding 1 wraps round to
        // 0.
        did(player, "killed " + boss_.name.substr(boss_.name.find(']') + 1));  // without "[世界]", for achievements
        setWon();
    }

    const data::Boss &boss_;
    std::vector<Stroller *> rivals_;  // they stay on the map
};

// While the fight goes on, the guard asks as the exit does.
void leaveByGuard(Player &player, const Npc &guard) {
    // Null when he isn't in such a fight; then the guard does nothing.
    WorldBoss *fight = Instance::of<WorldBoss>(player);
    if (!fight) return;
    if (fight->foes().empty()) return fight->leave();
    say(player, guard, talkPage({"首领倒下之前，退出将失去所有奖励"}, {{"离开", "talk", "leaveInstance"}}));
}

// --- fields and battlefields

class LoneBoss : public Instance {
public:
    LoneBoss(Player &player, std::string_view rowId, const data::Boss &boss) : Instance(player, rowId), boss_(boss) {
        mapRow.name = boss.mapname;
        fight = boss.name;
    }

private:
    void begin() override {
        showTimeAndExit();
        // Somewhat weaker than the player: at level 60 he meets level 45. The strength grows with
        // bloodType, starting from 10.
        MonsterRow monster = monsterOf(boss_, player.level * 3 / 4, 10 + boss_.bloodType);
        carryOneOf(monster, gearAt(player.level));
        // Every line of the boss's drop list adds its own choice, on top of the gear for the
        // player's level.
        for (Text line : boss_.drop) carryOneOf(monster, promisedBy(line));
        for (const data::RingEntry &ring : data::ringCatalogue)
            if (ring.boss == boss_.name && map().world.chance(RING_LUCK)) monster.drops.push_back({ring.name});
        send(monster, field());
    }
    void cleared() override {
        // Set on victory alone, so whoever leaves early finds the boss still there.
        kept<Returns>(player).set(boss_.name, player, boss_.interval * 60);
        setWon();
        linger();
    }

    const data::Boss &boss_;
};

// Whether he may go in to it now; says what stands in his way. Without an event it can be fought at any hour.
bool admits(const Player &player, const data::Boss &boss, const Activity *event) {
    // With an event, the activity's own conditions replace the boss's least level.
    if (event ? !admits(player, *event) : !hasLevel(player, boss.leastLevel())) return false;
    // The first reason that holds is the one that is told.
    const char *refusal = rebirthsOf(player.me) < boss.limit                      ? "转生等级不足"
                          : isOfEvent(boss) && !standsToday(player, boss)         ? "活动还未开始"
                          : kept<Returns>(player).secondsUntil(boss.name, player) ? "BOSS尚未刷新"
                                                                                  : nullptr;
    if (refusal) player.alert(refusal);
    return !refusal;
}

void joinEvent(Player &player, const data::Boss &boss) {
    // The try is taken after all other conditions, so a refusal doesn't use one of the five.
    const auto pay = [&] {
        return admits(player, boss, data::propActivity.find(Activity::WORLD_BOSS)) &&
               takeTry(player, JOINS, JOINS_A_DAY);
    };
    // There is room for one note only; another fight would overwrite the prize that still waits.
    if (!player.me.note(WAITING_PRIZE).empty()) return player.alert("请先领取上一次的排名奖励");
    Instance::enter<WorldBoss>(player, pay, boss);
}

// Takes null for a boss that wasn't found, so callers can pass on the result of a lookup. Bosses
// with an hour of their own are sorted out first, as they aren't fought in an instance from here.
void visit(Player &player, const data::Boss *boss) {
    if (!boss) return player.alert("没有这个BOSS");
    if (comesAtItsHour(boss->name)) return goToEventBoss(player, *boss);
    if (!Instance::mayEnter(player)) return;
    if (isOfEvent(*boss)) return joinEvent(player, *boss);
    // A field boss costs nothing, so there is no payment to hand over.
    if (admits(player, *boss, nullptr)) Instance::enter<LoneBoss>(player, nullptr, "field boss", *boss);
}

void goToBoss(Player &player, uint32_t, Text id) {
    visit(player, data::propBoss.find(firstNumberIn(id)));
}

// To the one who drops a ring of the catalogue.
void goToRingBoss(Player &player, int entry, int, Text) {
    const data::RingEntry *ring = data::ringCatalogue.find(entry);
    // The ring names its boss, and the boss is sought by that name. If either is missing, the
    // result is end(), which becomes null for visit.
    const auto boss = ring ? std::ranges::find(data::propBoss, ring->boss, &data::Boss::name) : data::propBoss.end();
    visit(player, boss == data::propBoss.end() ? nullptr : &*boss);
}

void enterBattlefield(Player &player, int number, int, Text) {
    const data::Boss *guardian = data::propShengZhuangZC.find(number);
    if (!guardian) return player.alert("没有这个战场");
    // Takes the place of a payment: it only checks the level, the event and the boss's rest.
    const auto isOpen = [&] { return admits(player, *guardian, data::propActivity.find(Activity::BATTLEFIELD)); };
    if (Instance::mayEnter(player)) Instance::enter<LoneBoss>(player, isOpen, "holy battlefield", *guardian);
}

// "name,seconds...#group#joins#name,seconds...#open". While the event is closed, the client shows the group behind the
// one that is named.
void tellTimes(Player &player) {
    const bool isOpen = isRunning(player, Activity::WORLD_BOSS);
    std::vector<std::string> fights;
    std::ranges::transform(data::rankPrizeInfo, std::back_inserter(fights), &data::RankPrizes::id);
    std::string fields, event;
    for (const data::Boss &boss : data::propBoss)
        if (const std::optional<int> seconds = secondsAway(player, boss))
            appendTo(isOfEvent(boss) ? event : fields, ",", joined(",", boss.name, *seconds));
    const int joins = std::max(triesUsed(player, JOINS, fights), 0);  // a fight of yesterday may await him
    player.data(AlertDataCode::WORLD_BOSSES,
                joined("#", fields, rotationOf(player) + isOpen, joins, event, isOpen ? "true" : "false"));
}

// Who can be fought now: the times are told anew when that changes.
News bossesThatAreUp(Player &player) {
    std::string names;
    for (const data::Boss &boss : data::propBoss)
        if (secondsAway(player, boss) == 0) appendTo(names, ",", boss.name);
    return names;
}

// --- personal bosses

constexpr int PERSONAL_BOSSES = 6;  // their type of challenge
constexpr int PERSONAL_LEVEL = 40, CHALLENGES_A_DAY = 3, MOST_BOUGHT = 10;
constexpr int FIRST_PRICE = 50, REVIVAL_PRICE = 50;  // ingots; the second for each grade
constexpr const char *CHALLENGES = "personal boss", *BOUGHT = "personal bosses bought";

int challengesLeft(const Player &player) {
    // Bought challenges widen the day's limit: with 2 bought and 4 used, 3 + 2 - 4 = 1 is left.
    return CHALLENGES_A_DAY + countToday(player, BOUGHT) - triesUsed(player, CHALLENGES, {CHALLENGES});
}

int secondsUntil(const Player &player, const data::PersonalBoss &boss) {
    return kept<Returns>(player).secondsUntil(boss.name, player);
}

void tellPersonalTimes(Player &player) {
    std::string times;
    // For each boss its id, the seconds until it is back and the price of reviving it: 150 ingots
    // at tag 3.
    for (const data::PersonalBoss &boss : data::propPersonalBoss)
        appendTo(times, ",", joined(",", boss.id, secondsUntil(player, boss), REVIVAL_PRICE * boss.tag));
    player.data(AlertDataCode::PERSONAL_BOSSES_BOUGHT, std::to_string(countToday(player, BOUGHT)));
    player.sendScript(s2c_personal_boss_info, challengesLeft(player), 0, times);
}

class PersonalBoss : public Instance {
public:
    PersonalBoss(Player &player, const data::PersonalBoss &boss) : Instance(player, CHALLENGES), boss_(boss) {
        mapRow.name = boss.mapname;
    }

private:
    void begin() override {
        // The level follows from the boss, not from the player: id 5 stands at 24 + 20 = 44.
        send(monsterOf(boss_, 24 + 4 * boss_.id, 12), field());
        player.sendScript(s2c_enter_personal_boss);
    }
    void cleared() override {
        // time_cd is already in seconds, unlike the interval of the other bosses.
        kept<Returns>(player).set(boss_.name, player, boss_.time_cd);
        player.sendScript(s2c_finish_personal_boss);
        setWon();
        linger();
    }

    const data::PersonalBoss &boss_;
};

void challenge(Player &player, uint32_t, Text id) {
    const data::PersonalBoss *boss = data::propPersonalBoss.find(firstNumberIn(id));
    if (!boss) return player.alert("没有这个BOSS");
    if (!Instance::mayEnter(player) || !hasLevel(player, PERSONAL_LEVEL)) return;
    if (secondsUntil(player, *boss)) return player.alert("BOSS尚未刷新");
    // Counts the challenge only if one is left. addToday gives the new count, which is above zero
    // and so lets him in.
    const auto pay = [&] { return hasTriesLeft(player, challengesLeft(player)) && addToday(player, CHALLENGES); };
    Instance::enter<PersonalBoss>(player, pay, *boss);
}

void revive(Player &player, uint32_t, Text id) {
    const data::PersonalBoss *boss = data::propPersonalBoss.find(firstNumberIn(id));
    // The price is asked last, so nobody pays for an unknown boss or for one that is already back.
    if (boss && secondsUntil(player, *boss) && player.pay(INGOTS, REVIVAL_PRICE * boss->tag))
        kept<Returns>(player).set(boss->name, player, 0);
    // Told whatever came of it, so the client's table is right after a refusal, too.
    tellPersonalTimes(player);
}

void buyChallenge(Player &player, uint32_t, Text) {
    int bought = countToday(player, BOUGHT);
    // The price doubles with each purchase of the day: 50, 100, 200, up to 25600 for the tenth.
    // The limit is checked first, which also keeps the shift small.
    if (!hasTriesLeft(player, MOST_BOUGHT - bought) || !player.pay(INGOTS, FIRST_PRICE << bought)) return;
    addToday(player, BOUGHT);
    tellPersonalTimes(player);
}

const ScriptAnswers scripts{
    {c2s_worldboss_reftime, [](Player &player, int, int, Text) { tellTimes(player); }},
    {c2s_world_boss_prize, claimPrize},
    {c2s_enter_szzc, enterBattlefield},
    {c2s_specialring_gotofind, goToRingBoss},
};

const NpcAnswers talks{{GUARD, LEAVE, leaveByGuard}};

const WordAnswers words{
    {cReqGiftHandle, "WorldBoss", goToBoss},
    {cReqGiftHandle, "onGetPersonalBossInfo", [](Player &player, uint32_t, Text) { tellPersonalTimes(player); }},
    {cReqGiftHandle, "onEnterPersonalBoss", challenge},
    {cReqGiftHandle, "onResetPersonalBoss", revive},
    {cReqPlayerTalk, "bosstz",
     [](Player &player, uint32_t, Text) {
         if (hasLevel(player, PERSONAL_LEVEL)) openChallengeWindow(player, PERSONAL_BOSSES);
     }},
    {cReqGiftHandle, "gmbstzcs", buyChallenge},
    {cReqGiftHandle, "onLeavePersonalBoss",
     [](Player &player, uint32_t, Text) {
         // Null in any other instance, so this word can't end a different kind of fight.
         if (PersonalBoss *fight = Instance::of<PersonalBoss>(player)) fight->leave();
     }},
};

const ActivityFields fields{
    {activity::BOSS_FIGHTS_1, [](Player &player) { return std::to_string(countToday(player, CHALLENGES)); }},
    {activity::BOSS_FIGHTS_2, [](Player &player) { return std::to_string(countToday(player, JOINS)); }},
};

const Bulletins bulletins{
    {"boss times", bossesThatAreUp, [](Player &player, const std::string &) { tellTimes(player); }}};

const Greetings greetings{
    {offerPrize},
    {tellPersonalTimes},
};

}  // namespace
}  // namespace localserver
