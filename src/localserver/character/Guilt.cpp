/*
 * Decides who is guilty of a killing and lets the guilt wear off. judgeBlow notes who struck an
 * innocent first, and judgeKilling looks there to tell murder from self-defence, so blows have to
 * be judged before the death they cause. The notes are shared by the whole world and cleared of
 * old entries at each look. Each change of the PK value here goes through setPkValue, which stores
 * it and tells the map.
 */
#include "localserver/character/Guilt.h"

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using namespace NetProtocol;

constexpr int FOR_A_MURDER = 100;
constexpr int CLEARED = 200, CLEARING_PRICE = 200;
constexpr int SECONDS_A_POINT = 120;
constexpr int64_t SELF_DEFENCE = 60'000;                   // milliseconds, after the last blow of who began
constexpr std::string_view SECONDS_SERVED = "pk seconds";  // note: since the last point has faded

// Who has struck an innocent that had done him nothing: the two, and the time of the last blow. By name, which a new
// login doesn't change.
struct Assaults {
    // The striker comes first in the pair, the one struck second.
    std::map<std::pair<std::string, std::string>, int64_t> last;
};

Assaults &assaultsOn(const Map &map) {
    Assaults &assaults = map.world.shared<Assaults>();
    // An entry exactly 60 seconds old still counts.
    std::erase_if(assaults.last, [now = map.world.now()](auto &entry) { return now - entry.second > SELF_DEFENCE; });
    return assaults;
}

void clearForIngots(Player &player, uint32_t, const std::string &) {
    if (pkValueOf(player.me) == 0) return player.alert("你没有PK值，无需清除");
    // The price is the same however little there is to clear: 150 points would become -50, which
    // setPkValue raises to 0.
    if (player.pay(INGOTS, CLEARING_PRICE)) setPkValue(player, pkValueOf(player.me) - CLEARED);
}

void fade(Player &player) {
    if (pkValueOf(player.me) == 0) return;
    // Runs once a tick. The count goes from 119 back to 0, and that step takes a point, so the 100
    // points of one murder need 12000 ticks.
    const int served = (player.me.number(SECONDS_SERVED) + 1) % SECONDS_A_POINT;
    player.me.setNumber(SECONDS_SERVED, served);
    if (served == 0) setPkValue(player, pkValueOf(player.me) - 1);
}

void tellAtLogin(Player &player) {
    // Sets the value it already has, for the sake of the message to the map.
    if (int value = pkValueOf(player.me)) setPkValue(player, value);
}

const WordAnswers words{{cReqGiftHandle, "onReducePk", clearForIngots}};
const Ticks ticks{{fade}};
const Greetings greetings{{tellAtLogin}};

const Commands commands{
    {"pk", "VALUE", "sets the character's PK value",
     [](Player &player, const Words &words) -> std::string {
         setPkValue(player, numberAt(words, 0));
         return "";
     }},
};

}  // namespace

void setPkValue(Player &player, int value) {
    player.me.setNumber(PK_VALUE_NOTE, std::max(value, 0));
    player.map->tell(cNotifyPKStateChange, player.id, pkValueOf(player.me), pkStateOf(player.me));
}

void judgeBlow(Fighter &attacker, Fighter &victim) {
    const auto *one = dynamic_cast<Person *>(&commanderOf(attacker)),
               *other = dynamic_cast<Person *>(&commanderOf(victim));
    // Striking someone already guilty isn't an assault, nor is a blow where the map has no law.
    if (!one || !other || !victim.map->hasLaw() || pkStateOf(other->character()) > 0) return;
    Assaults &assaults = assaultsOn(*victim.map);
    // Whoever strikes back at a noted assailant isn't noted himself. If A hits B, B's answer
    // leaves no entry, while each further blow by A renews the time of his own.
    if (!assaults.last.contains({other->name, one->name}))
        assaults.last[{one->name, other->name}] = victim.map->world.now();
}

void judgeKilling(Fighter &killer, const Person &victim) {
    auto *culprit = dynamic_cast<Player *>(&commanderOf(killer));
    // The second test covers a player whose own pet or deed kills him.
    if (!culprit || culprit == &victim || !culprit->map || !culprit->map->hasLaw()) return;
    if (pkStateOf(victim.character()) > 0 || assaultsOn(*culprit->map).last.contains({victim.name, culprit->name}))
        return;
    // The value is lowered to make room before the addition, so the sum stops at INT32_MAX.
    setPkValue(*culprit, std::min(pkValueOf(culprit->me), INT32_MAX - FOR_A_MURDER) + FOR_A_MURDER);
    culprit->alert("你杀害了" + victim.name + "，PK值增加" + std::to_string(FOR_A_MURDER));
}

}  // namespace localserver
