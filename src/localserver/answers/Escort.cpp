// The escort: a cart follows the character to a townsman far away, and robbers wait on the road.

#include "localserver/Carts.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Talk.h"
#include "localserver/TaskNews.h"
#include "localserver/Townsfolk.h"
#include "localserver/Travel.h"
#include "localserver/events/Activities.h"
#include "localserver/instances/Challenges.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Npc.h"
#include "localserver/world/Storing.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// Takes one escort from the choice of a cart to the claim of its wages, with all of it in one kept
// Escort. The window rolls a grade and sets out; from then on followRoad, at every tick, pulls the
// cart along, starts the ambush and looks for robbery, lateness or arrival. Each of these closes
// the escort with a result, which stays until claim pays it and resets everything. When the owner
// leaves the game, watchLeftCart takes over for a while, and comeBack picks up what is left.
constexpr int TASK = 255, UNDER_WAY = 2, TIME = 30 * 60;
constexpr int ROLL_PRICE = 30'000;                           // gold
constexpr int BEST_CART_PRICE = 200, PROTECTION_PRICE = 50;  // ingots
constexpr int ARRIVAL = 6, LEASH = 7, ROBBERS = 3;           // tiles, tiles, men
constexpr int LEFT_ON_THE_ROAD = 60;                         // seconds, after its owner has left the game
constexpr const char *ESCORTS = "escorts", *POINTS = "escort points", *NAME = "押镖", *CHIEF = "夏镖头";
enum Result { NONE = 0, ARRIVED = 1, ROBBED = 2, FAILED = 4 };

// Grades count from 1, so the number of carts is also the best grade.
constexpr int BEST_GRADE = int(std::size(CARTS));

struct Route {
    const char *map, *receiver;
    int page;  // what he says when the cart has arrived
};
// The kept route is a position in this table, counted from 1, and talks below names each receiver
// by index. A new route needs its own rows there.
constexpr Route ROUTES[]{{"v02", "村长", 146}, {"v105", "李员外", 145}, {"v110", "邓归", 148}};

// The fields show the stage: a grade alone is a cart not yet under way, a deadline means on the
// road, and a result means wages to claim. The last two exclude each other, since finish clears
// the deadline when it sets the result. Cart and robbers aren't among the DATA_FIELDS; the cart is
// made anew from grade and health.
struct Escort {
    static constexpr const char *KEY = "escort";
    int grade = 0, route = 1;  // both from 1; grade 0: no cart
    int deadline = 0;          // seconds of the calendar; 0: not on the road
    bool guarded = false, transferred = false;
    bool ambushed = false;  // and that is over
    int health = 0;         // of the cart, as it was last on the road; 0: not yet
    int percent = 100;      // of the reward
    int result = NONE, endedAt = 0;
    DATA_FIELDS(grade, route, deadline, guarded, ambushed, transferred, health, percent, result, endedAt)

    std::shared_ptr<Monster> cart;
    std::vector<std::shared_ptr<Monster>> robbers;
    // No cart at all isn't a broken one: it may just not have been pulled onto the road yet.
    bool isBroken() const { return cart && !cart->alive(); }
    // The clamp keeps the index in range for any kept number; grade 0 reads as the first cart.
    const CartKind &kind() const { return CARTS[std::clamp(grade, 1, BEST_GRADE) - 1]; }
    const Route &way() const { return ROUTES[std::clamp(route, 1, int(std::size(ROUTES))) - 1]; }
};

// Neither on the road nor with wages unclaimed, so an unclaimed result blocks both a new cart and
// a new start.
bool mayEscort(const Player &player) {
    const Escort &escort = kept<Escort>(player);
    if (escort.deadline || escort.result) player.alert("请先完成当前的押镖任务");
    return !escort.deadline && !escort.result && hasLevel(player, CART_LEVEL) &&
           hasTriesLeft(player, cartsADay(player) - countToday(player, ESCORTS));
}

// --- the result

struct Wages {
    int experience = 0, gold = 0, points = 0;
};
Wages wagesOf(const Player &player) {
    const Escort &escort = kept<Escort>(player);
    // Divides before it multiplies, so the remainder is lost: 12,345 at 50 percent gives 123 * 50
    // = 6,150. Experience is paid for a robbed cart too, at the lower percent.
    Wages wages{.experience = escort.kind().experienceAt(player.level) / 100 * escort.percent};
    if (escort.result != ARRIVED) return wages;
    wages.gold = escort.kind().gold / 100 * escort.percent;
    // Points don't follow the percent: neither the double event nor a teleport changes them.
    wages.points = escort.kind().points;
    return wages;
}

void tellResult(Player &player) {
    const Escort &escort = kept<Escort>(player);
    // Silent without a result, so callers needn't test for one first.
    if (!escort.result) return;
    Wages wages = wagesOf(player);
    player.sendScript(s2c_yb_show_reward, 0, 0,
                      joined("", "st:", escort.result, ",exp:", wages.experience, ",pct:", escort.percent,
                             ",tm:", countToday(player, ESCORTS), ",sc:", wages.points, ",gld:", wages.gold,
                             ",ctm:", escort.endedAt));
}

// Takes the cart off the road but not out of the escort: its health is noted, and pullCart can
// build the next one from it. Does nothing if there is no cart.
void removeCart(Escort &escort) {
    std::shared_ptr<Monster> cart = std::move(escort.cart);
    if (cart) escort.health = cart->hp;
    if (cart && cart->map) cart->map->remove(*cart);
}

// Needs no player, so it can also close the escort of an owner who has left. He hears of it from
// comeBack.
void finish(Escort &escort, Result result, const Calendar &calendar) {
    removeCart(escort);
    escort.deadline = 0;
    escort.result = result;
    escort.endedAt = int(calendar.seconds());
    // Arrival keeps the percent gathered on the way. Otherwise it is replaced, doubling and
    // halving included: 0 when time ran out, 80 for a robbed cart with protection, 20 without.
    if (result != ARRIVED) escort.percent = result == FAILED ? 0 : escort.guarded ? 80 : 20;
}

void end(Player &player, Result result) {
    worldOf(player).shared<Storing>().isDue = true;
    finish(kept<Escort>(player), result, calendarOf(player));
    dropTask(player, TASK);
    tellResult(player);
}

// The window shows one result at a time: after the one comes the other.
void claim(Player &player, int shown, int, Text) {
    if (shown == ROBBERY_RESULT) {
        claimBooty(player);
        return tellResult(player);
    }
    Result result = Result(kept<Escort>(player).result);
    if (!result) return player.alert("没有可领取的奖励");
    // Worked out before the reset below, which wipes the grade and percent it depends on. The same
    // goes for result.
    Wages wages = wagesOf(player);
    // Refused before anything changes, so the wages can be claimed again once there is room.
    if (!player.hasRoomFor(GOLD, wages.gold)) return;
    // Back to grade 0 and 100 percent, which lets roll hand out a new cart.
    kept<Escort>(player) = {};
    player.me.addNumber(POINTS, wages.points);
    give(player, {{"金币", wages.gold}, {"经验", wages.experience}});
    if (result == ARRIVED) did(player, deed::WON_CHALLENGE, 1, NAME);
    tellBooty(player);
}

// --- on the road

void tellWay(Player &player) {
    const Route &way = kept<Escort>(player).way();
    tellTask(player, {.id = TASK,
                      .kind = "日常",
                      .title = NAME,
                      .goal = std::string("护送镖车给") + way.receiver,
                      .stand = TaskStand::UnderWay,
                      .state = UNDER_WAY,
                      .action = wayToTownsman(player.map->world, way.receiver)});
}

void pullCart(Player &player, Escort &escort) {
    if (!escort.cart) {
        escort.cart = std::make_shared<Cart>(escort.kind(), player.level, player.tile, player.self<Fighter>());
        // A new cart starts with its own full health, so the noted one caps it: 400 left of 1,000
        // stays 400. Without this, leaving the game and coming back would mend it.
        if (escort.health) escort.cart->hp = std::min(escort.cart->hp, escort.health);
    }
    // Half a turn of the eight directions, so the tile at the character's back.
    Tile behind = player.tile + stepTo(player.direction + 4);
    // True for a cart just made as well as for one left on the map he came from.
    if (escort.cart->map != player.map) return player.map->add(escort.cart, behind);
    if (distance(escort.cart->tile, player.tile) > LEASH) escort.cart->jumpTo(behind);
}

void ambush(Player &player, Escort &escort) {
    player.alert("有山贼来劫镖了！");
    for (int i = 0; i < ROBBERS; ++i) {
        // The three come from directions 0, 3 and 6, each two steps away, and so stand around the
        // character.
        Tile tile = player.tile + stepTo(3 * i) + stepTo(3 * i);
        // At three quarters of the character's level: 30 for level 40.
        auto robber = std::make_shared<Foe>(monsterAt("山贼", player.level * 3 / 4), tile);
        player.map->add(robber, tile);
        robber->attackNext(*escort.cart);
        escort.robbers.push_back(robber);
        // Robbers stay a minute at most. The callback shares ownership, so it works even after the
        // escort has dropped its list.
        player.map->world.after(60'000, [robber] {
            if (robber->map) robber->map->remove(*robber);
        });
    }
}

// The first call off safe ground starts the ambush. Later ones wait until every robber is dead or
// gone from the map, and then ambushed stops further calls for this escort.
void watchAmbush(Player &player, Escort &escort) {
    const auto threatens = [](const auto &robber) { return robber->map && robber->alive(); };
    if (!escort.robbers.empty())
        escort.ambushed = std::ranges::none_of(escort.robbers, threatens);
    else if (!player.map->isSafe(player.tile))
        ambush(player, escort);
}

void followRoad(Player &player) {
    Escort &escort = kept<Escort>(player);
    if (!escort.deadline) return;
    // Tested before the deadline, so a cart that broke in the last moment still pays a robbed
    // cart's share, and before pullCart, which would drag the wreck along.
    if (escort.isBroken()) return end(player, ROBBED);
    if (calendarOf(player).seconds() >= escort.deadline) return end(player, FAILED);
    // The cart stays where it is meanwhile, but the two tests above still run: time doesn't stop
    // in an instance or in death.
    if (Instance::of(player) || !player.alive()) return;
    pullCart(player, escort);
    escort.health = escort.cart->hp;
    auto receives = [&escort](Npc &npc) { return npc.name == escort.way().receiver; };
    // Tested before the ambush, so none starts on the tick that ends the escort. The return
    // matters, as end has already removed the cart.
    if (player.map->nearest<Npc>(player.tile, ARRIVAL, receives)) return end(player, ARRIVED);
    if (!escort.ambushed) watchAmbush(player, escort);
}

// Its owner has left the game, and others may still rob it. He stays its master: it is safe from whom he was.
void watchLeftCart(World &world, std::shared_ptr<Fighter> owner, std::shared_ptr<Monster> cart, int seconds) {
    Character *character = world.characters.find(owner->name);
    // A different cart, or none, means the owner is back or the escort is over, and this watch
    // ends.
    if (!character || kept<Escort>(*character).cart != cart) return;
    Escort &escort = kept<Escort>(*character);
    if (escort.isBroken()) return finish(escort, ROBBED, world.calendar);
    // After 60 rounds of a second, or at the deadline, the cart only disappears. The escort stays
    // open, and followRoad decides on it when the owner returns.
    if (seconds == 0 || world.calendar.seconds() >= escort.deadline) return removeCart(escort);
    escort.health = cart->hp;
    // Owner and cart are captured by value, which keeps both alive between the rounds.
    world.after(1000, [=, &world] { watchLeftCart(world, owner, cart, seconds - 1); });
}

// An ambush leaves with him, and begins anew when he is back.
void leaveCart(Player &player) {
    Escort &escort = kept<Escort>(player);
    // Emptying the list is what lets watchAmbush start again. An ambush already marked as over
    // stays so.
    for (const std::shared_ptr<Monster> &robber : std::exchange(escort.robbers, {}))
        if (robber->map) robber->map->remove(*robber);
    if (escort.cart) watchLeftCart(worldOf(player), player.self<Fighter>(), escort.cart, LEFT_ON_THE_ROAD);
}

// The cart comes to him.
void comeBack(Player &player) {
    Escort &escort = kept<Escort>(player);
    // The cart may have broken since the last round of watchLeftCart, so this is settled before
    // removeCart drops it.
    if (escort.isBroken()) return end(player, ROBBED);
    removeCart(escort);
    if (escort.deadline) tellWay(player);
    tellResult(player);
}

Tile destinationOf(const Player &player, const Route &way) {
    const Map &map = player.map->world.map(way.map);
    // The receiver has to be among the townsfolk of the route's map, since the position found is
    // used directly.
    auto receiver = std::find_if(map.row.npcs.begin(), map.row.npcs.end(),
                                 [&way](const NpcRow &npc) { return npc.name == way.receiver; });
    return map.ground.at(receiver->at);
}

void walkOn(Player &player, int, int, Text) {
    const Escort &escort = kept<Escort>(player);
    if (!escort.deadline) return;
    Tile goal = destinationOf(player, escort.way());
    // Only sends the client the way; he still walks, and the wages stay whole.
    player.send(NetProtocol::cNotifyFindRoadGotoNotify, std::string(escort.way().map), goal.x, goal.y, "", 0);
}

// Whatever saves the road costs half the wages.
void cutShort(Player &player) {
    Escort &escort = kept<Escort>(player);
    // The deadline is tested first, so a teleport before setting out leaves no mark. The exchange
    // makes the halving happen once, however often he teleports: 200 becomes 100 and stays there.
    if (!escort.deadline || std::exchange(escort.transferred, true)) return;
    escort.percent /= 2;
    player.alert("传送押镖，奖励减半");
}

void transfer(Player &player, int, int, Text) {
    const Escort &escort = kept<Escort>(player);
    // Aims two tiles from the receiver, within ARRIVAL, so the next tick can end the escort. The
    // halving isn't done here but by cutShort, on the "teleported" deed.
    if (escort.deadline) travel(player, escort.way().map, destinationOf(player, escort.way()) + Tile{0, 2});
}

// --- the window

void tellInfo(Player &player, int, int, Text) {
    const Escort &escort = kept<Escort>(player);
    // Escorts and robberies are counted apart but share one daily limit, which is why cartsADay
    // appears twice.
    player.sendScript(s2c_yb_info, 0, 0,
                      joined("", "bc:", escort.grade, ",lx:", escort.route, ",yb:", countToday(player, ESCORTS),
                             ",myb:", cartsADay(player), ",jb:", robberiesToday(player), ",mjb:", cartsADay(player),
                             ",sc:", player.me.number(POINTS)));
}

void roll(Player &player, int buysBest, int takes, Text) {
    Escort &escort = kept<Escort>(player);
    World &world = player.map->world;
    int before = escort.grade;
    // Taking needs an empty hand and rolling needs a cart, so the two flags must differ. At the
    // best grade there is nothing left to pay for.
    if (!mayEscort(player) || (takes != 0) == (before != 0) || before == BEST_GRADE) return;
    if (!takes && !(buysBest ? player.pay(INGOTS, BEST_CART_PRICE) : player.pay(GOLD, ROLL_PRICE))) return;
    // The route is drawn once, with the first cart, and later rolls leave it alone.
    if (takes) escort.route = world.random.between(1, int(std::size(ROUTES)));
    // A paid roll never lowers the grade: a cart of grade 2 that rolls 1 stays at 2, though the
    // gold is spent.
    escort.grade = takes ? 1 : buysBest ? BEST_GRADE : std::max(before, rollCartGrade(world));
    player.sendScript(s2c_yb_fresh, escort.grade, escort.route, std::to_string(before));
}

void setOut(Player &player, int guarded, int, Text) {
    Escort &escort = kept<Escort>(player);
    if (!escort.grade) return player.alert("请先领取镖车");
    // Protection is paid last, after all that could still refuse the start.
    if (!mayEscort(player) || !Instance::mayEnter(player) || (guarded && !player.pay(INGOTS, PROTECTION_PRICE))) return;
    // Settled at the start: 200 percent then holds for the whole road, even if the event ends on
    // the way.
    if (isRunning(player, data::Activity::DOUBLE_ESCORT)) escort.percent *= 2;
    escort.guarded = guarded;
    escort.deadline = int(calendarOf(player).seconds() + TIME);
    // Counted on setting out, so a robbed or late cart uses up a try as well.
    addToday(player, ESCORTS);
    pullCart(player, escort);
    tellWay(player);
    did(player, deed::ENTERED_CHALLENGE, 1, NAME);
}

void openWindow(Player &player, const Npc &) {
    kept<Escort>(player).result ? tellResult(player) : player.sendScript(s2c_yb_show);
}

const ScriptAnswers scripts{
    {c2s_yb_info, tellInfo},    {c2s_yb_fresh, roll}, {c2s_yb_husong, setOut},
    {c2s_yb_get_reward, claim}, {c2s_yb_hs, walkOn},  {c2s_yb_cs, transfer},
};
// The chief's button tells how the task stands.
void greet(Player &player, const Npc &chief) {
    constexpr int OFFER_PAGE = 141, ON_THE_ROAD_PAGE = 143, FINISHED_PAGE = 144, PLAIN_PAGE = 149;
    const Escort &escort = kept<Escort>(player);
    const int left = std::max(cartsADay(player) - countToday(player, ESCORTS), 0);
    // Later lines overrule earlier ones: an open escort shows its own page even when no tries are
    // left.
    int page = left > 0 && player.level >= CART_LEVEL ? OFFER_PAGE : PLAIN_PAGE;
    if (escort.deadline) page = ON_THE_ROAD_PAGE;
    if (escort.result) page = FINISHED_PAGE;
    say(player, chief, numberedPage(page, {"镖车品质越高，赏金越厚。", joined("", "今日还可押镖", left, "次。")}));
}

void settle(Player &player, const Npc &) {
    if (!kept<Escort>(player).result) return player.alert("没有可领取的奖励");
    tellResult(player);
}

// Stands in for the receivers' usual first page, so anyone without a delivery for this very
// townsman must get his normal lines and buttons.
void greetAsReceiver(Player &player, const Npc &npc) {
    const Escort &escort = kept<Escort>(player);
    bool delivered = escort.result == ARRIVED && npc.name == escort.way().receiver;
    say(player, npc, delivered ? numberedPage(escort.way().page) : talkPage(npc.row.lines, npc.row.buttons));
}

const NpcAnswers talks{
    {CHIEF, FIRST_PAGE, greet},
    {CHIEF, "101", openWindow},
    {CHIEF, "102", settle},
    {ROUTES[0].receiver, FIRST_PAGE, greetAsReceiver},
    {ROUTES[1].receiver, FIRST_PAGE, greetAsReceiver},
    {ROUTES[2].receiver, FIRST_PAGE, greetAsReceiver},
    {ROUTES[0].receiver, "101", settle},
    {ROUTES[1].receiver, "101", settle},
    {ROUTES[2].receiver, "101", settle},
};
const DeedRows deeds{{"teleported", [](Player &player, const Deed &) { cutShort(player); }}};
const Ticks ticks{{followRoad}};
const Farewells farewells{{leaveCart}};
const Greetings greetings{{comeBack}};
// Takes the cart away under a changed name but keeps its health, and the next tick of followRoad
// brings a new one.
const NameChanges names{{[](World &world, const Character &character, const std::string &) {
    removeCart(kept<Escort>(*world.characters.find(character.name)));
}}};

const Commands commands{
    {"rob", "", "the character's cart is robbed",
     [](Player &player, const Words &) -> std::string {
         if (!kept<Escort>(player).deadline) return "the character escorts no cart";
         // Goes the same way as a real robbery, with the same 80 or 20 percent.
         end(player, ROBBED);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
