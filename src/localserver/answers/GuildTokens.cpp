// Tokens that a member uses for himself or for his guild.

#include "localserver/Answers.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Roster.h"

namespace localserver {
namespace {

// Lets a member hand in a token, either for points of his own or for the building of his guild,
// and returns false when nothing was credited.
constexpr int MERIT_TOKEN = 10223, MERIT = 500;
constexpr int BUILDING_TOKEN = 10076, BUILDING = 20;

bool handIn(Player &player, const Item &token) {
    Guild *guild = guildOf(worldOf(player), player.name);
    if (!guild) {
        player.alert("你还没有加入行会");
        return false;
    }
    // Only building stops at the top level; merit tokens still count there.
    if (token.type == BUILDING_TOKEN && guild->level >= Guild::TOP_LEVEL) {
        player.alert("已达最高行会等级");
        return false;
    }
    // The table below sends just two types here, so the other branch means the building token.
    if (token.type == MERIT_TOKEN) {
        guild->find(player.name)->points += MERIT;
        player.alert("行会贡献+" + std::to_string(MERIT));
    } else {
        guild->build += BUILDING;
        player.alert("行会建设度+" + std::to_string(BUILDING));
    }
    tellContribution(player, *guild);
    return true;
}

const ItemUses uses{{.type = MERIT_TOKEN, .use = handIn}, {.type = BUILDING_TOKEN, .use = handIn}};

}  // namespace
}  // namespace localserver
