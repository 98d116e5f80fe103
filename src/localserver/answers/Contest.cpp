// The martial contest. Two rivals are always about to fight: one may bet on them and watch, or fight the defender.

#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "localserver/Townsfolk.h"
#include "localserver/character/Titles.h"
#include "localserver/instances/Challenges.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

constexpr int LEVEL = 40, COUNT_IN = 5, BOUT_TIME = 600, AFTERMATH = 5;  // the last three in seconds
constexpr int STAKES[]{100, 500, 1000}, WINNERS_SHARE = 95;              // percent of what the losers have staked
constexpr int SPECTATORS = 12, OTHERS_STAKE = 1500, OVERLORD_TITLE = 129;
enum Side { NOBODY, DEFENDER, CHALLENGER };

struct Contestant {
    static constexpr const char *KEY = "contest";
    int bout = 0;  // chooses the two rivals
    int wins = 0, side = 0, stake = 0;
    int favourite = NOBODY;  // wins the bout that he watches, whatever takes him away from it
    DATA_FIELDS(bout, wins, side, stake, favourite)
};

const StrollerRow &fighterOn(int side, const Player &player) {
    return rival(2 * kept<Contestant>(player).bout + side);
}

// Returns what he is told.
std::string settle(Player &player, int winner, const std::string &name) {
    Contestant &own = kept<Contestant>(player);
    const int stake = std::exchange(own.stake, 0);
    if (own.side == winner) player.shift(INGOTS, stake + stake * WINNERS_SHARE / 100);
    own.favourite = NOBODY;
    return name + "获胜";
}

std::vector<Ranked> overlords(const Player &player) {
    return rankingWith(player, kept<Contestant>(player).wins, {7, 5, 3});
}

// What both ways into the ring share: the count-in, the bout's time, and the way out after it.
class Ring : public Instance {
public:
    explicit Ring(Player &player) : Instance(player, "contest") {}

protected:
    virtual void fight() = 0;

    void countIn() {
        player.sendScript(s2c_yanwu_maptime, COUNT_IN);
        after(COUNT_IN + 1, [this] {
            setTimeLimit(BOUT_TIME);
            player.sendScript(s2c_yanwu_begin, int(calendarOf(player).seconds()));
            fight();
        });
    }
    // False when the bout is over already.
    bool end() {
        if (std::exchange(ended_, true)) return false;
        setTimeLimit(0);
        player.sendScript(s2c_yanwu_end);
        ++kept<Contestant>(player).bout;
        after(AFTERMATH, [this] { leave(); });
        return true;
    }

private:
    bool ended_ = false;
};

class Duel : public Ring {
public:
    using Ring::Ring;

    void beatDrum() { std::exchange(drummed_, true) ? player.alert("比武已经开始") : countIn(); }

private:
    void begin() override {
        player.sendScript(s2c_yanwu_enter, 1);
        player.alert("击鼓后比武开始");
    }
    void fight() override {
        constexpr int STRENGTH = 6;
        sendRival(fighterOn(DEFENDER, player), field(), STRENGTH).attackNext(player);
    }
    void cleared() override {
        if (!end()) return;
        ++kept<Contestant>(player).wins;
        player.sendScript(s2c_yanwu_win);
        if (overlords(player).front().name == player.name) awardTitle(player.me, OVERLORD_TITLE);
        setWon();
    }
    void playerDied() override { lose(); }
    void timeIsUp() override { lose(); }
    void lose() {
        if (!end()) return;
        player.alert("比武失败");
        dismissFoes();
    }

    bool drummed_ = false;
};

// Once the bout has begun, the stake is at risk. No spectator can take a hand.
class Audience : public Ring {
public:
    explicit Audience(Player &player) : Ring(player) { mapRow.safe = {row.field, EVERYWHERE}; }

    bool admitsSkills() const override { return false; }

private:
    static constexpr int EVERYWHERE = 60;

    void begin() override {
        player.sendScript(s2c_yanwu_enter, 0);
        defender_ = &addRival(fighterOn(DEFENDER, player));
        challenger_ = &addRival(fighterOn(CHALLENGER, player));
        drawFavourite();
        countIn();
    }
    // The chances are even, whatever the jobs are: a lot decides which of them hardly feels the other's blows. It is
    // stored before the first one, so that nobody ends the program to save his stake.
    void drawFavourite() {
        constexpr int ABSORBED = 80 * PERCENT;
        const Side favourite = map().world.chance(50) ? DEFENDER : CHALLENGER;
        kept<Contestant>(player).favourite = favourite;
        on(favourite).powers.absorbed = ABSORBED;
    }
    void fight() override {
        hasBegun_ = true;
        if (!defender_->alive() || !challenger_->alive()) return timeIsUp();
        defender_->hunt(*challenger_);
        challenger_->hunt(*defender_);
        after(1, [this] { fight(); });
    }
    // Whoever has more of his health left has won.
    void timeIsUp() override {
        const int winner = healthOf(*defender_) >= healthOf(*challenger_) ? DEFENDER : CHALLENGER;
        if (end()) player.alert(settle(player, winner, on(winner).name));
    }
    // It goes on without him.
    void leaving() override {
        int &favourite = kept<Contestant>(player).favourite;
        if (!hasBegun_) favourite = NOBODY;
        if (hasBegun_ && end()) alertSoon(player, settle(player, favourite, on(favourite).name));
    }

    static int healthOf(const Stroller &one) { return int(int64_t(one.hp) * 1000 / one.powers.maxHp); }
    Stroller &on(int side) const { return side == DEFENDER ? *defender_ : *challenger_; }

    Stroller *defender_ = nullptr, *challenger_ = nullptr;  // they stay on the map
    bool hasBegun_ = false;
};

// --- the window

// "name&power&0&rate&gender&job&stakes"
std::string fighterRecord(const Player &player, Side side) {
    const Contestant &own = kept<Contestant>(player);
    Character fighter = rivalOf(fighterOn(side, player), player.level);
    return joined("&", fighter.name, combatPower(fighter), 0, 50, fighter.gender, fighter.job,
                  OTHERS_STAKE + (own.side == side ? own.stake : 0));
}

void tellInfo(Player &player, int, int, Text) {
    Ranked overlord = overlords(player).front();
    Look look = overlord.name == player.name ? player.look : lookOf(rivalOf(rival(0), 70));
    std::string dress = "{" + joined(",", look.cloth, look.weapon, look.cloak, 0, 0, 0, 0) + "}";
    const Contestant &own = kept<Contestant>(player);
    player.sendScript(s2c_yanwu_info, SPECTATORS, 0,
                      joined("|", fighterRecord(player, DEFENDER), fighterRecord(player, CHALLENGER),
                             joined("&", overlord.name, overlord.score, dress), own.stake, own.wins));
}

void tellOverlords(Player &player, int, int, Text) {
    std::string list;
    int place = 0;
    for (const Ranked &one : overlords(player)) appendTo(list, ",", joined("", ++place, "=", one.name, "&", one.score));
    player.sendScript(s2c_yanwu_masterinfo, 0, 0, list);
}

void bet(Player &player, int side, int stake, Text) {
    Contestant &own = kept<Contestant>(player);
    bool offered = std::count(std::begin(STAKES), std::end(STAKES), stake) && (side == DEFENDER || side == CHALLENGER);
    if (!offered) return player.alert("不能这样下注");
    if (own.stake) return player.alert("每位观众只能下注一次");
    if (!Instance::mayEnter(player) || !player.hasRoomFor(INGOTS, stake) || !player.shift(INGOTS, -stake)) return;
    own.side = side;
    own.stake = stake;
    player.sendScript(s2c_yanwu_bet, stake);
}

void cancelBet(Player &player, int, int, Text) {
    if (!kept<Contestant>(player).stake) return player.alert("你还没有下注");
    if (Instance::of<Ring>(player)) return player.alert("比武已经开始");
    player.shift(INGOTS, std::exchange(kept<Contestant>(player).stake, 0));
    player.sendScript(s2c_yanwu_betcancel);
}

// The bout that he watched when the server ended.
void tellResult(Player &player) {
    Contestant &own = kept<Contestant>(player);
    if (!own.favourite) return;
    alertSoon(player, settle(player, own.favourite, fighterOn(own.favourite, player).name));
    ++own.bout;
}

const Greetings greetings{{tellResult}};

const ScriptAnswers scripts{
    {c2s_yanwu_info, tellInfo},
    {c2s_yanwu_masterinfo, tellOverlords},
    {c2s_yanwu_bet, bet},
    {c2s_yanwu_betcancel, cancelBet},
    {c2s_yanwu_fight,
     [](Player &player, int, int, Text) {
         if (kept<Contestant>(player).stake) return player.alert("演武双方不能下注，请先取消下注");
         if (Instance::mayEnter(player) && hasLevel(player, LEVEL)) Instance::enter<Duel>(player, nullptr);
     }},
    {c2s_yanwu_bystander,
     [](Player &player, int, int, Text) {
         if (!kept<Contestant>(player).stake) return player.alert("下注后即可入场");
         if (Instance::mayEnter(player)) Instance::enter<Audience>(player, nullptr);
     }},
    {c2s_yanwu_jigu,
     [](Player &player, int, int, Text) {
         if (Duel *duel = Instance::of<Duel>(player)) duel->beatDrum();
     }},
    {c2s_yanwu_leave,
     [](Player &player, int, int, Text) {
         if (Ring *ring = Instance::of<Ring>(player)) ring->leave();
     }},
};

const NpcAnswers talks{{"擂台执事", "gos", [](Player &player, const Npc &) { player.sendScript(s2c_yanwu_npctalk); }}};

}  // namespace
}  // namespace localserver
