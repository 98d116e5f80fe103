// Tokens that are worth achievement points.

#include "localserver/Growth.h"
#include "localserver/Rewards.h"

namespace localserver {
namespace {

// Turns achievement tokens into points, by using the item or by granting the quantity by name.
// Both ways pass through gainPoints.
constexpr int FAME_TOKEN = 10092, ACHIEVEMENT_TOKEN = 10134, BOUND_ACHIEVEMENT_TOKEN = 10138;

void gainPoints(Player &player, int amount) {
    player.me.addNumber(ACHIEVEMENT_POINTS_NOTE, amount);
    player.changeClothes();  // they may bring a title
}

// The worth is a template argument, so each table row gets a plain function that needs no captured
// state.
template <int WORTH>
bool redeem(Player &player, const Item &) {
    gainPoints(player, WORTH);
    player.alert("成就点数+" + std::to_string(WORTH));
    return true;
}

const Quantities quantities{{"成就点", gainPoints}};
const ItemUses uses{
    {.type = FAME_TOKEN, .use = redeem<100>},
    {.type = ACHIEVEMENT_TOKEN, .use = redeem<200>},
    {.type = BOUND_ACHIEVEMENT_TOKEN, .use = redeem<200>},
};

}  // namespace
}  // namespace localserver
