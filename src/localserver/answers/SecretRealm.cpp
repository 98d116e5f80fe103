// The secret realm: floor after floor, a reset to the first one, and a mop-up of those that were passed before.

#include "localserver/Days.h"
#include "localserver/Kept.h"
#include "localserver/StoredTimes.h"
#include "localserver/instances/Challenges.h"
#include "native/net/Protocol.h"
#include "native/shared/TowerHeights.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// Runs a tower of floors and the lobby around it. The kept realm holds the next floor, the record
// and a mop-up's times, and both the lobby's answers and the running instance work on it. In a run
// each cleared floor pays its prizes, moves the next floor up and rests until the player goes on.
// A mop-up instead waits out a time for the floors up to the record and pays them together when
// collected. Entering, resetting and mopping up all require that no mop-up is open.
constexpr int LEVEL = 70, FLOORS = resmng::REALM_FLOORS;
constexpr int COUNT_IN = 8, MOP_UP_TIME = 30;  // seconds; the second for each floor
constexpr int RESET_PRICE = 200, SPEED_PRICE = 50, RESET_SCROLL = 10834;
constexpr int MOST_DOUBLINGS = 20;
constexpr const char *RESETS = "realm resets", *SCROLL_RESETS = "realm scroll resets";
enum TimeNews { ENTERED = 0, NEXT_FLOOR = 1, NEW_TIME = 2 };

struct Realm {
    static constexpr const char *KEY = "secret realm";
    // Goes to FLOORS + 1 once the last floor is won; only a reset leads on from there.
    int floor = 1;                     // to be fought next
    int best = 0, bestSeconds = 0;     // the record, and how long its floor took
    // A start other than 0 blocks entry, reset and another mop-up until the prizes are collected,
    // even when the time is over.
    int mopUpStart = 0, mopUpEnd = 0;  // seconds of the calendar; 0: none
    DATA_FIELDS(floor, best, bestSeconds, mopUpStart, mopUpEnd)
};

// Floor n is worth 2000 + 100 * n experience, summed here from the first to the last. Floors 1 to
// 3 give (2000 + 50 * 4) * 3 = 6600, the same as 2100 + 2200 + 2300.
Rewards prizesFor(int firstFloor, int lastFloor) {
    int floors = lastFloor - firstFloor + 1;
    return {{"经验", (2000 + 50 * (firstFloor + lastFloor)) * floors}, {"进阶石", 2 * floors}};
}

bool hasRoomForPrizes(Player &player) {
    const int floor = kept<Realm>(player).floor;
    return hasRoomFor(player, prizesFor(floor, floor), Store::SecretRealm);
}

// One instance lasts for many floors: announceFloor counts in and sends the wave, cleared pays and
// rests, and goOn starts the next floor. The realm is held by reference, so progress is kept floor
// by floor.
class RealmRun : public Instance {
public:
    explicit RealmRun(Player &player) : Instance(player, "secret realm"), realm_(kept<Realm>(player)) {}

    void goOn() {
        // Taking the flag down at once makes a request during a fight, or a second one, do
        // nothing.
        if (!std::exchange(resting_, false)) return;
        if (realm_.floor > FLOORS) return leave();
        if (!hasRoomForPrizes(player)) return leaveSoon();
        beginNext();
        player.sendScript(s2c_kunlun_maptime, secondsLeft(), NEW_TIME);
        announceFloor();
    }

private:
    void begin() override {
        player.sendScript(s2c_kunlun_maptime, secondsLeft(), ENTERED);
        announceFloor();
    }

    void announceFloor() {
        player.sendScript(s2c_kunlun_maptime, secondsLeft(), NEXT_FLOOR, std::to_string(realm_.floor));
        // Foes gain a level every two floors: 50 on floor 1, 70 on floor 40.
        foeLevel = 50 + realm_.floor / 2;
        // Floors count from 1, waves from 0.
        after(COUNT_IN, [this] { sendWave(realm_.floor - 1); });
    }

    // Without room for its prizes the floor stays to be won.
    void cleared() override {
        int floor = realm_.floor;
        Rewards prizes = prizesFor(floor, floor);
        if (!give(player, prizes, Store::SecretRealm)) return leaveSoon();
        // Must come before best is raised, or the comparison would never hold, and before the time
        // limit changes. A floor won again after a reset leaves the old time alone.
        if (floor > realm_.best) realm_.bestSeconds = row.seconds - secondsLeft();
        realm_.best = std::max(realm_.best, floor);
        ++realm_.floor;
        resting_ = true;
        setTimeLimit(0);
        player.sendScript(s2c_kunlun_maptime, 0, NEW_TIME);

        std::string text;
        for (const Reward &prize : prizes) appendTo(text, "、", joined("x", prize.name, prize.count));
        player.sendScript(s2c_kunlun_prize, floor, realm_.best, text);
        setWon(floor);
    }

    Realm &realm_;
    bool resting_ = false;
};

// --- the lobby

// The first one of a day is free, and each further one costs twice as much as the one before.
int resetPrice(const Player &player) {
    const int resets = countToday(player, RESETS);
    // The resets of a day cost 0, 200, 400, 800 and so on. The doublings stop at 20, at 209715200,
    // as further shifts would soon overflow an int.
    return resets == 0 ? 0 : RESET_PRICE << std::min(resets - 1, MOST_DOUBLINGS);
}

int mopUpLeft(const Player &player) {
    const Realm &realm = kept<Realm>(player);
    return int(secondsUntil(player, realm.mopUpEnd, realm.mopUpEnd - realm.mopUpStart));
}

void tellMopUp(const Player &player) {
    player.sendScript(s2c_kunlun_mopup, kept<Realm>(player).mopUpStart, mopUpLeft(player));
}

void openLobby(Player &player, int, int, Text) {
    if (!hasLevel(player, LEVEL)) return;
    const Realm &realm = kept<Realm>(player);
    std::string ranks;
    int place = 0;
    for (const Ranked &one : rankingWith(player, realm.best, {86, 61, 47, 30, 12})) {
        // The player's own row shows his real time; the others' is made from their score, so 86
        // floors show 232 seconds.
        int seconds = one.name == player.name ? realm.bestSeconds : 60 + 2 * one.score;
        appendTo(ranks, "|,|", joined("|&|", ++place, one.name, one.score, seconds));
    }
    player.sendScript(s2c_kunlun_info, realm.floor, resetPrice(player),
                      joined("||", realm.best, ranks, countToday(player, SCROLL_RESETS)));
    if (realm.mopUpStart) tellMopUp(player);
}

bool isIdle(const Player &player) {
    if (kept<Realm>(player).mopUpStart) player.alert("扫荡中，请先领取扫荡奖励");
    // The mop-up is tested first, so that its notice is not followed by one about level or entry.
    return !kept<Realm>(player).mopUpStart && hasLevel(player, LEVEL) && Instance::mayEnter(player);
}

void enterRealm(Player &player, int, int, Text) {
    // Tested first, since the check for room would otherwise ask about the prizes of a floor past
    // the last.
    if (kept<Realm>(player).floor > FLOORS) return player.alert("已通关全部秘境，请重置后再来");
    if (isIdle(player) && hasRoomForPrizes(player)) Instance::enter<RealmRun>(player, nullptr);
}

void reset(Player &player, int, int, Text) {
    if (!isIdle(player)) return;
    if (kept<Realm>(player).floor == 1) return player.alert("当前已是第1层，无需重置");
    int price = resetPrice(player);
    // A free reset touches neither scroll nor ingots. One scroll a day may stand in for the price;
    // takeKind comes last in the condition, so none is used up when the others fail.
    if (price && !countToday(player, SCROLL_RESETS) && player.bag.takeKind(RESET_SCROLL)) {
        addToday(player, SCROLL_RESETS);
    } else if (price && !player.pay(INGOTS, price)) {
        return;
    }
    // Resets by scroll count here too and raise the next price, which is the one sent below.
    addToday(player, RESETS);
    kept<Realm>(player).floor = 1;
    player.sendScript(s2c_kunlun_reset, resetPrice(player), countToday(player, SCROLL_RESETS));
}

void startMopUp(Player &player, int, int, Text) {
    Realm &realm = kept<Realm>(player);
    if (!isIdle(player)) return;
    if (realm.floor > realm.best) return player.alert("只能扫荡已通关的层数");
    realm.mopUpStart = int(calendarOf(player).seconds());
    // Both ends count: from floor 3 to a record of 7 are five floors, 150 seconds.
    realm.mopUpEnd = realm.mopUpStart + MOP_UP_TIME * (realm.best - realm.floor + 1);
    tellMopUp(player);
}

void hurryMopUp(Player &player, int, int, Text) {
    // The time left is asked first, so a finished mop-up costs nothing. Only the end is cleared;
    // the start must stay for the prizes to be collected.
    if (mopUpLeft(player) && player.pay(INGOTS, SPEED_PRICE)) kept<Realm>(player).mopUpEnd = 0;
    tellMopUp(player);
}

void endMopUp(Player &player, int, int, Text) {
    Realm &realm = kept<Realm>(player);
    if (!realm.mopUpStart || mopUpLeft(player)) return tellMopUp(player);
    Rewards prizes = prizesFor(realm.floor, realm.best);
    // When the prizes can't be given, the floor and the times stay as they are and he can collect
    // later.
    if (!give(player, prizes, Store::SecretRealm)) return;
    realm.floor = realm.best + 1;
    realm.mopUpStart = realm.mopUpEnd = 0;
    player.sendScript(s2c_kunlun_mopupprize, realm.floor, 0, mopUpText(prizes));
}

const ScriptAnswers scripts{
    {c2s_kunlun_info, openLobby},
    {c2s_kunlun_enter, enterRealm},
    {c2s_kunlun_goon,
     [](Player &player, int, int, Text) {
         if (RealmRun *run = Instance::of<RealmRun>(player)) run->goOn();
     }},
    {c2s_kunlun_leave,
     [](Player &player, int, int, Text) {
         if (RealmRun *run = Instance::of<RealmRun>(player)) run->leave();
     }},
    {c2s_kunlun_reset, reset},
    {c2s_kunlun_mopup, startMopUp},
    {c2s_kunlun_mopupspeed, hurryMopUp},
    {c2s_kunlun_mopupprize, endMopUp},
};

}  // namespace
}  // namespace localserver
