/*
 * Runs carts that can be robbed, and the reward for it. A cart's death credits the winning player
 * through rob, which uses up one of the day's tries and adds to the booty kept in the player's
 * numbers; claimBooty later turns that into experience. The scout's talk lets a lone player call
 * up a masterless cart with guards, whose death takes the same path.
 */
#include "localserver/Carts.h"

#include "localserver/Days.h"
#include "localserver/Talk.h"
#include "localserver/TopUp.h"
#include "localserver/Townsfolk.h"
#include "localserver/instances/Challenges.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr int A_DAY = 2, HIGHEST_COUNTED_LEVEL = 80, CART_STRENGTH = 4;
constexpr int BOOTY_SHARE = 30;                    // percent of the cart's experience
constexpr int GUARDS = 2, HALT_TIME = 3 * 60'000;  // of a caravan; milliseconds
constexpr const char *ROBBERIES = "robberies", *BOOTY = "robbery booty", *SCOUT = "山寨探子";

int robberiesLeft(const Player &player) {
    return cartsADay(player) - robberiesToday(player);
}

void rob(Player &robber, const CartKind &kind) {
    if (!hasLevel(robber, CART_LEVEL) || !hasTriesLeft(robber, robberiesLeft(robber))) return;
    addToday(robber, ROBBERIES);
    // The robber's own level counts, not the cart's. Dividing first keeps the product small and
    // drops what is below a whole hundred: 12,345 becomes 123 * 30 = 3690.
    robber.me.addNumber(BOOTY, kind.experienceAt(robber.level) / 100 * BOOTY_SHARE);
    tellBooty(robber);
}

// --- for who plays alone: the scout knows of a caravan that halts near by

void halt(Map &map, std::shared_ptr<Monster> member, Tile place) {
    map.add(member, place);
    // The timer shares ownership, so the member still exists when it fires; its map is null if it
    // has left by then.
    map.world.after(HALT_TIME, [member] {
        if (member->map) member->map->remove(*member);
    });
}

void showCaravan(Player &player, const Npc &scout) {
    constexpr Tile BESIDE_THE_ROAD{-4, 3};
    // Tries are checked here but used up in rob, so a caravan that isn't beaten costs none.
    if (!hasLevel(player, CART_LEVEL) || !hasTriesLeft(player, robberiesLeft(player))) return;
    Map &map = *player.map;
    const Tile place = map.ground.nearestFree(scout.tile + BESIDE_THE_ROAD);
    // Only a living cart without a master counts as waiting; one under escort doesn't keep a
    // caravan from coming.
    auto waits = [](Cart &cart) { return cart.alive() && cart.master.expired(); };
    if (map.nearest<Cart>(place, GUARDS, waits)) return player.alert("镖车就在眼前，还不动手？");

    halt(map, std::make_shared<Cart>(CARTS[rollCartGrade(map.world) - 1], player.level, place), place);
    for (int i = 0; i < GUARDS; ++i) {
        constexpr int GUARD_LOOK = 5011, GUARD_STRENGTH = 2;
        MonsterRow guard = bossRow("镖师", GUARD_LOOK, player.level * 3 / 4, GUARD_STRENGTH);
        halt(map, std::make_shared<Foe>(std::move(guard), place), place);
    }
    player.alert("镖车来了，击破它！");
}

void greet(Player &player, const Npc &scout) {
    std::vector<std::string> lines = scout.row.lines;
    lines.push_back(joined("", "今日还可劫镖", robberiesLeft(player), "次。"));
    say(player, scout, talkPage(lines, {{"劫镖", "talk", "jiebiao"}}));
}

const NpcAnswers talks{{SCOUT, FIRST_PAGE, greet}, {SCOUT, "jiebiao", showCaravan}};
const Greetings greetings{{tellBooty}};

MonsterRow cartRow(const CartKind &kind, int level) {
    MonsterRow row = bossRow(kind.name, kind.look, level, CART_STRENGTH);
    row.wild = false;
    return row;
}

}  // namespace

int CartKind::experienceAt(int level) const {
    const int counted = std::min(level, HIGHEST_COUNTED_LEVEL);
    return experience * counted * counted;
}

int rollCartGrade(World &world) {
    int roll = world.random.between(1, 100), grade = 1;
    // With 50 and 30 as the first odds, a roll of 60 leaves 10 after grade 1 and stops at grade 2.
    // The odds must add up to at least 100, or the loop runs past the end of CARTS.
    for (; roll > CARTS[grade - 1].odds; ++grade) roll -= CARTS[grade - 1].odds;
    return grade;
}

int cartsADay(const Player &player) {
    return A_DAY + vipOf(player.me).biaoche;
}

int robberiesToday(const Player &player) {
    return countToday(player, ROBBERIES);
}

// The row lives in the OwnMonsterRow base, which must be constructed before Monster, since that
// one is handed ownRow.
Cart::Cart(const CartKind &kind, int level, Tile tile, std::shared_ptr<Fighter> master)
    : OwnMonsterRow{cartRow(kind, level)},
      Monster(resmng::GHOST_TYPE_DART, ownRow, tile, 0, std::move(master)),
      kind_(kind) {
    comesBack = false;
}

// Without a master the cart does nothing, which is why the scout's cart stands still.
void Cart::act() {
    if (!master.expired()) Monster::act();
}

void Cart::died(Fighter &killer) {
    Monster::died(killer);
    // The cast gives null when the winner isn't a player, and then nobody is credited.
    if (auto *robber = dynamic_cast<Player *>(&winnerOver(commanderOf(killer)))) rob(*robber, kind_);
}

void tellBooty(Player &player) {
    if (!player.me.number(BOOTY)) return;
    player.sendScript(scriptmsg::s2c_yb_show_reward, 0, 0,
                      joined("", "st:", ROBBERY_RESULT, ",exp:", player.me.number(BOOTY), ",pct:", BOOTY_SHARE,
                             ",tm:", robberiesToday(player)));
}

void claimBooty(Player &player) {
    const int experience = player.me.number(BOOTY);
    if (!experience) return player.alert("没有可领取的奖励");
    player.me.setNumber(BOOTY, 0);
    give(player, {{"经验", experience}});
}

}  // namespace localserver
