// Rockets that everybody on the map sees: at a wedding, and when somebody lights one.

#include "localserver/Deeds.h"
#include "localserver/world/Map.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr int ROCKET = 10756, ROCKET_EXPERIENCE = 800;
constexpr int WEDDING_EFFECT = 610, ROCKET_EFFECT = 612;

void fire(const Player &player, int effect) {
    player.map->tell(NetProtocol::cNotifyPlayEffect, player.id, 0, 0, 0, 0, 0, effect);
}

bool lightRocket(Player &player, const Item &) {
    fire(player, ROCKET_EFFECT);
    player.gainExperience(ROCKET_EXPERIENCE);
    return true;
}

const DeedRows deeds{{"married", [](Player &player, const Deed &) { fire(player, WEDDING_EFFECT); }}};
const ItemUses uses{{.type = ROCKET, .use = lightRocket}};

}  // namespace
}  // namespace localserver
