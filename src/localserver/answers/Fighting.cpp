// Life and death, and what a character is ready for.

#include <algorithm>

#include "app/game/data/Revival.h"
#include "localserver/Answers.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/TopUp.h"
#include "localserver/events/News.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Answers requests to revive, to change the attack mode and to save shortcuts, and adds console
// commands for level, experience, life, statuses and monsters. Reviving on the spot has to be paid
// for, while going home skips payment. The day's count of free revivals links the payment with the
// bulletin that reports how many are left.
constexpr int REVIVAL_PILL = 10297;
constexpr int MOST_MONSTERS = 200;  // of one console command
// Both the key of the day's counter and the name of the bulletin.
constexpr std::string_view FREE_REVIVALS = "free revivals";

int freeRevivalsLeft(const Player &player) {
    // If the allowance is below today's count, say 3 against 5, this gives 0 and not -2;
    // payForRevival compares with exactly 0.
    return std::max(vipOf(player.me).relivetime - countToday(player, FREE_REVIVALS), 0);
}

// A member's free revivals go first, then pills, then ingots.
bool payForRevival(Player &player) {
    // A pill that is taken ends the test, so ingots are asked for only when there was none.
    if (freeRevivalsLeft(player) == 0)
        return player.bag.takeKind(REVIVAL_PILL) || player.pay(INGOTS, data::REVIVAL_PRICE);
    addToday(player, FREE_REVIVALS);
    tellNews(player);
    return true;
}

void revive(Player &player, Packet &in) {
    int kind = in.read_int();
    // A second request after the revival ends here, before it can cost anything.
    if (player.alive() || data::decidesForTheDead(player.map->row.id)) return;
    if (kind == resmng::TAG_RELIVE_BACK_TO_HOME) return player.revive(true);
    // Payment comes first, so whoever cannot pay stays dead.
    if (!payForRevival(player)) return;
    player.revive(false);
    did(player, "revived on the spot");
}

void tellAttackMode(Player &player) {
    player.send(cResChangeAttackMode, player.me.attackMode);
}

const Answers rows{
    {cReqRelive, revive},
    {cReqChangeAttackMode,
     [](Player &player, Packet &in) {
         player.me.attackMode = in.read_int();
         tellAttackMode(player);
     }},
    {cReqSaveShortcut,
     [](Player &player, Packet &in) {
         player.me.wheel.clear();
         // Values in braces are read from left to right, so the three ints keep their order on the
         // wire. The old wheel is replaced as a whole.
         for (int n = in.readCount(12); n > 0; --n)
             player.me.wheel.push_back({in.read_int(), in.read_int(), in.read_int()});
     }},
};

const Greetings greetings{{tellAttackMode}};

const Bulletins bulletins{
    {FREE_REVIVALS, [](Player &player) -> News { return std::to_string(freeRevivalsLeft(player)); },
     asAlert<AlertDataCode::FREE_REVIVALS>},
};

const Commands commands{
    {"level", "LEVEL", "makes the character this strong",
     [](Player &player, const Words &words) -> std::string {
         player.setLevel(numberAt(words, 0, player.level + 1));
         return "";
     }},
    {"exp", "AMOUNT", "gives experience",
     [](Player &player, const Words &words) -> std::string {
         player.gainExperience(numberAt(words, 0, 1000));
         return "";
     }},
    {"hp", "HP [MP]", "sets both",
     [](Player &player, const Words &words) -> std::string {
         // A missing number keeps the present value and a negative one becomes 0. As heal takes
         // differences, "hp 100" at 300 hp passes -200 for hp and 0 for mp.
         const int hp = std::max(numberAt(words, 0, player.hp), 0), mp = std::max(numberAt(words, 1, player.mp), 0);
         player.heal(hp - player.hp, mp - player.mp);
         return "";
     }},
    {"die", "", "the character dies",
     [](Player &player, const Words &) -> std::string {
         player.suffer(player, {.damage = 1'000'000'000, .delay = 0, .magic = true});
         return "";
     }},
    {"revive", "[home]", "and lives again",
     [](Player &player, const Words &words) -> std::string {
         if (!player.alive()) player.revive(textAt(words, 0) == "home");
         return "";
     }},
    {"monster", "NAME [COUNT]", "puts monsters beside the character",
     [](Player &player, const Words &words) -> std::string {
         // Without a count there is one monster; 500 is cut to 200, and 0 or less places none.
         for (int i = 0, count = std::min(numberAt(words, 1, 1), MOST_MONSTERS); i < count; ++i) {
             auto monster = makeMonster(textAt(words, 0), player.tile, 3);
             if (!monster) return "there is no such monster";
             monster->comesBack = false;
             // The first stands where the player faces, and each further one is a direction on.
             player.map->add(monster, player.tile + stepTo(player.direction + i));
         }
         return "";
     }},
    {"status", "NUMBER SECONDS [VALUE]", "a status of the character",
     [](Player &player, const Words &words) -> std::string {
         player.setStatus(Status(numberAt(words, 0)), numberAt(words, 1, 30), numberAt(words, 2, 1));
         return "";
     }},
};

}  // namespace
}  // namespace localserver
