// The envoy of the demon island buys its fruits, one at a time, for a price that chance sets. Members get more.

#include "localserver/Elixirs.h"
#include "localserver/PlainReplies.h"
#include "localserver/Rewards.h"
#include "localserver/Townsfolk.h"
#include "localserver/TrialMembership.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

// Answers the envoy's talk buttons by trading one fruit for an amount drawn from a row of RATES.
// The first page and "festival1" show the table; each of the three buy buttons carries its row
// number as a template argument into buyFruit, which takes the fruit, draws the amount, pays it
// and shows the table again. No state is kept here between taps.
constexpr const char *ENVOY = "恶魔岛使者", *FRUIT = "恶魔果";
constexpr int RATES_PAGE = 56;

struct Rate {
    const char *quantity;
    Range usual, members;
};
constexpr Rate RATES[]{
    {"经验", {1500, 2500}, {2500, 4000}},
    {"成就点", {10, 30}, {20, 50}},
    {"伏魔值", {5, 15}, {10, 25}},
};

void showRates(Player &player, const Npc &envoy) {
    std::vector<std::string> values{"恶魔岛", talkValue(player, "time"),
                                    talkValue(player, std::string("own ") + FRUIT)};
    // After the three opening values come four bounds a row, usual before members, in the order of
    // RATES: twelve numbers that the page takes by position.
    for (const Rate &rate : RATES)
        for (int bound : {rate.usual.low, rate.usual.high, rate.members.low, rate.members.high})
            values.push_back(std::to_string(bound));
    say(player, envoy, numberedPage(RATES_PAGE, values));
}

// The page comes back, for the next fruit.
template <size_t KIND>
void buyFruit(Player &player, const Npc &envoy) {
    const Rate &rate = RATES[KIND];
    // Tested before the fruit is taken, so whoever can't learn keeps it. The other two rows skip
    // this test.
    if (std::string_view(rate.quantity) == "经验" && !canLearn(player)) return;
    if (!player.bag.takeKind(Reward(FRUIT).typeId, 1)) return player.alert("恶魔果不足");
    const Range range = mayUseMemberServices(player) ? rate.members : rate.usual;
    const int price = player.map->world.random.between(range.low, range.high);
    give(player, {{rate.quantity, price}});
    player.alert("一枚恶魔果换得" + std::to_string(price) + rate.quantity);
    showRates(player, envoy);
}

const NpcAnswers answers{
    {ENVOY, FIRST_PAGE, showRates},           {ENVOY, "festival1", showRates},
    {ENVOY, "festivalid1f1001", buyFruit<0>}, {ENVOY, "festivalid1f1002", buyFruit<1>},
    {ENVOY, "festivalid1f1003", buyFruit<2>},
};

}  // namespace
}  // namespace localserver
