// Two events on maps where the dead come back by themselves: the battlefield of gods and demons, and the mount hall.

#include "localserver/Days.h"
#include "localserver/Townsfolk.h"
#include "localserver/events/Activities.h"
#include "localserver/instances/Challenges.h"
#include "localserver/world/Stroller.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Runs two daily events as instances of their own. A townsman's answer calls join, which hands
// enter a check that takes the day's try; begin then sends the first foes, and killed, cleared and
// timeIsUp carry the event on. Whoever dies is set back at the entrance after a short wait. The
// battlefield is decided by points when the time runs out, while the hall is won once no wave is
// left. The hall's prize waits as a count in the player's record until it is claimed.
constexpr int LEVEL = 45;

// Once a day, against foes that grow with the character.
class DailyEvent : public Instance {
public:
    // Whole numbers, rounded down: a player of level 45 meets foes of level 33.
    DailyEvent(Player &player, std::string_view rowId) : Instance(player, rowId) { foeLevel = player.level * 3 / 4; }

    template <class Kind>
    static void join(Player &player, const Npc &) {
        // takeTry comes last, so a closed event or too low a level costs no try.
        const auto pay = [&] {
            return Kind::isOpen(player) && hasLevel(player, LEVEL) && takeTry(player, Kind::ROW, 1);
        };
        if (mayEnter(player)) enter<Kind>(player, pay);
    }
    static bool isOpen(const Player &) { return true; }
    bool raisesTheDead() const override { return true; }

protected:
    void playerDied() override {
        player.alert("你已阵亡，即将在入口复活");
        after(REVIVAL_TIME, [this] {
            player.revive(false);
            player.jumpTo(map().ground.at(row.start));
        });
    }

private:
    static constexpr int REVIVAL_TIME = 3;  // seconds
};

// --- gods and demons: the player and two rivals stand for the gods; the demons score by holding the field.

class Battlefield : public DailyEvent {
public:
    static constexpr const char *ROW = "battlefield";
    explicit Battlefield(Player &player) : DailyEvent(player, ROW) {}
    bool unitesPeople() const override { return true; }

private:
    static constexpr int ALLIES = 2, KILL_POINTS = 10, HOLD_POINTS = 5, HOLD_TIME = 5;

    void begin() override {
        showTimeAndExit();
        for (int i = 0; i < ALLIES; ++i) addRival(rival(i));
        sendWave(0);
        tellScores();
        after(HOLD_TIME, [this] { hold(); });
    }
    void hold() {
        // Each call books the next one, so the demons gain 5 points every 5 seconds. In a minute
        // that makes 60, which the gods need six kills to match.
        demons_ += HOLD_POINTS;
        tellScores();
        after(HOLD_TIME, [this] { hold(); });
    }
    void killed(Foe &foe) override {
        // The kill belongs to whoever did the most damage, not to whoever struck last. The gods
        // score for it in either case.
        ++kills_[mostOf(foe.damages())];
        gods_ += KILL_POINTS;
        tellScores();
    }
    // The same wave comes again, so the field fills up until the time is out.
    void cleared() override { sendWave(0); }
    void timeIsUp() override {
        // A draw goes to the demons.
        bool victory = gods_ > demons_;
        player.alert(victory ? "神族获胜！" : "魔族获胜");
        // The cap comes before the doubling: 30 kills bring 30 percent, or 60 after a victory, and
        // 70 kills bring 50 or 100.
        int percent = std::min(kills_[player.name], 50) * (victory ? 2 : 1);
        player.gainExperience(shareOfLevel(player.level, percent));
        if (victory) setWon();
        dismissFoes();
        leaveSoon();
    }

    static std::string mostOf(const std::map<std::string, int> &scores) {
        // Among equals the name that sorts first wins. An empty map gives end(), which has to be
        // ruled out before best is read.
        auto best =
            std::max_element(scores.begin(), scores.end(), [](auto &a, auto &b) { return a.second < b.second; });
        return best == scores.end() || !best->second ? "无" : best->first;
    }
    void tellScores() {
        std::string leader = mostOf(kills_);
        int own = kills_[player.name];
        // Without a leader this adds an entry of zero under "无", which mostOf still takes for
        // nobody.
        player.data(AlertDataCode::BATTLE_SCORES, joined(",", gods_, demons_, leader, kills_[leader] * KILL_POINTS));
        player.data(AlertDataCode::BATTLE_OWN_SCORE, joined(",", own * KILL_POINTS, own));
    }

    std::map<std::string, int> kills_;
    int gods_ = 0, demons_ = 0;
};

// --- the mount hall

constexpr const char *HALL_PRIZE = "mount hall prize";

void offerHallPrize(Player &player) {
    if (player.me.number(HALL_PRIZE)) player.sendScript(scriptmsg::s2c_zuoqi_huodong_prize, 0, 0, "1");
}

void claimHallPrize(Player &player, int, int, Text) {
    int waiting = player.me.number(HALL_PRIZE);
    if (!waiting) return player.alert("没有可领取的奖励");
    // The count falls only if the prize could be given; otherwise it stays and is offered again
    // below.
    if (give(player, {{"普通坐骑经验丹", 4}})) player.me.setNumber(HALL_PRIZE, waiting - 1);
    offerHallPrize(player);
}

class MountHall : public DailyEvent {
public:
    static constexpr const char *ROW = "mount hall";
    explicit MountHall(Player &player) : DailyEvent(player, ROW) {}
    static bool isOpen(const Player &player) { return admits(player, data::Activity::MOUNT_HALL); }

private:
    static constexpr int LORDS_STRENGTH = 10;

    void begin() override {
        showTimeAndExit();
        nextWave();
    }
    void prepare(MonsterRow &monster) override {
        if (monster.strength >= LORDS_STRENGTH) monster.drops.push_back({"超级坐骑经验丹"});
    }
    void cleared() override {
        if (nextWave()) return;
        // Counted first, since offerHallPrize reads this number and stays silent at zero.
        player.me.addNumber(HALL_PRIZE);
        offerHallPrize(player);
        giveSurely(player, {{"高级坐骑经验丹"}});
        setWon();
        linger();
    }
};

const NpcAnswers talks{
    {"战场使者", "jrsmzc", DailyEvent::join<Battlefield>},
    {"麒麟殿使者", "goqlsd", DailyEvent::join<MountHall>},
};
const ScriptAnswers scripts{{scriptmsg::c2s_zuoqi_huodong_prize, claimHallPrize}};
const Greetings greetings{{offerHallPrize}};

}  // namespace
}  // namespace localserver
