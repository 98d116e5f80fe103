// The city's lord is stronger than he is. Yesterday's worship adds to that, yesterday's contempt takes from it.

#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/social/City.h"
#include "localserver/social/Roster.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

constexpr std::string_view BLESSING = "lords blessing";  // note: percent of its gains; 0 for all others
constexpr int ATTACK = 300, LIFE = 900;
constexpr int TIERS[]{1, 51, 101, 201, 501};  // from so many voices on
constexpr int PERCENT_A_TIER = 10;
constexpr Status LORD = Status(resmng::STATUS_TYPE_WCBZ);
constexpr Status BELOVED = Status(resmng::STATUS_TYPE_WANRENMI), HATED = Status(resmng::STATUS_TYPE_WANRENDI);

int tierOf(int voices) {
    return int(std::ranges::count_if(TIERS, [voices](int least) { return voices >= least; }));
}

// Until midnight; a value of 0 ends it.
void show(Player &player, Status status, int value) {
    const int seconds = Calendar::SECONDS_A_DAY - calendarOf(player).secondOfDay();
    if (value > 0 || player.has(status)) player.setStatus(status, value > 0 ? seconds : 0, value);
}

void watchThrone(Player &player) {
    const bool rules = lordOfCity(worldOf(player)) == player.name;
    const int favour = rules ? favourOfLord(player) : 0;
    const int percent = rules ? 100 + PERCENT_A_TIER * (tierOf(favour) - tierOf(-favour)) : 0;
    if (percent == player.me.number(BLESSING) && rules == player.has(LORD)) return;

    player.me.setNumber(BLESSING, percent);
    player.recount();
    show(player, LORD, rules);
    show(player, BELOVED, tierOf(favour));
    show(player, HATED, tierOf(-favour));
}

void addBonus(const Character &me, Bonus &bonus) {
    const int percent = me.number(BLESSING);
    bonus.addToAttacks({0, ATTACK * percent / 100});
    bonus.hp += LIFE * percent / 100;
}

const Ticks ticks{{watchThrone}};
const BonusSources bonuses{{addBonus}};

}  // namespace
}  // namespace localserver
