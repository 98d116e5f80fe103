// Tokens that are worth achievement points.

#include "localserver/Answers.h"

namespace localserver {
namespace {

constexpr int FAME_TOKEN = 10092, ACHIEVEMENT_TOKEN = 10134, BOUND_ACHIEVEMENT_TOKEN = 10138;
constexpr const char *POINTS = "achievement points";

template <int WORTH>
bool redeem(Player &player, const Item &) {
    player.me.setNumber(POINTS, player.me.number(POINTS) + WORTH);
    player.changeClothes();  // they may bring a title
    player.alert("成就点数+" + std::to_string(WORTH));
    return true;
}

const ItemUses uses{
    {.type = FAME_TOKEN, .use = redeem<100>},
    {.type = ACHIEVEMENT_TOKEN, .use = redeem<200>},
    {.type = BOUND_ACHIEVEMENT_TOKEN, .use = redeem<200>},
};

}  // namespace
}  // namespace localserver
