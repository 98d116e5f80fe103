/*
 * Lets players gather plants and ores that stand on a map. gather() notes who began, where and
 * with how much health; act() then looks again and again whether he was disturbed or the time is
 * up. On success give() takes the herb off the map and sets a timer that puts the same object
 * back. One player at a time can gather a herb.
 */
#include "localserver/world/Herb.h"

#include "localserver/Deeds.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr int REACH = 2;              // tiles
constexpr int64_t REGROWTH = 60'000;  // milliseconds
constexpr int LINGZHI = 4190, GINSENG = 4191, ORE = 4192;

// Each Herb keeps a reference to its row, so the table must outlive them all. A row without a last
// number yields one item.
const HerbRow HERBS[]{
    {"黑铁矿脉", "kuangqu", {"hall5", -3, 0}, ORE, 3, 10114, 3},
    {"黑铁矿脉", "kuangqu", {"hall5", 3, 1}, ORE, 3, 10114, 3},
    {"赤铜矿脉", "kuangqu", {"hall5", 0, -3}, ORE, 4, 10121, 2},
    {"白银矿脉", "kuangqu", {"hall2"}, ORE, 5, 10122},
    {"黄金矿脉", "kuangqu", {"hall1"}, ORE, 6, 10123},
    {"紫晶矿脉", "kuangqu", {"hall9"}, ORE, 8, 10124},
    {"野灵芝", "v105", {"west", 9, 3}, LINGZHI, 3, 10042, 5},
    {"野灵芝", "v105", {"grove", 3, 3}, LINGZHI, 3, 10042, 5},
    {"雪参", "v105", {"meadow", -4, 2}, GINSENG, 4, 10062},
    {"雪参", "v105", {"ruins", 5, -4}, GINSENG, 4, 10062},
    {"寒冰晶芝", "vbyh", {"hall9", -3, 0}, GINSENG, 3, 10415, 2},
    {"寒冰晶芝", "vbyh", {"hall9", -2, -3}, GINSENG, 3, 10415, 2},
    {"烈火晶芝", "vbyh", {"hall9", 3, 0}, LINGZHI, 3, 10415, 2},
    {"烈火晶芝", "vbyh", {"hall9", 2, -3}, LINGZHI, 3, 10415, 2},
};

}  // namespace

Herb::Herb(const HerbRow &row) : Actor(resmng::GHOST_TYPE_MONSTER, row.name), row_(row) {}

// The record of a monster, with the time that it takes in the place of an effect.
void Herb::describe(Packet &meeting) const {
    constexpr int LEVEL = 1, HEALTH = 1;
    for (int field : {row_.look, 0, 0, LEVEL, row_.seconds, HEALTH, HEALTH, 0, 0, 0}) meeting.write_int(field);
}

void Herb::gather(Player &player) {
    if (!player.alive() || distance(tile, player.tile) > REACH) return;
    // The same player asking again changes nothing, and his time doesn't start anew.
    if (auto other = gatherer_.lock()) return other.get() == &player ? void() : player.alert("已有人在采集");
    if (!player.bag.hasRoomFor(row_.item, row_.count)) return;
    gatherer_ = player.self<Player>();
    stand_ = player.tile;
    health_ = player.hp;
    ripe_ = map->world.now() + row_.seconds * 1000;
    player.data(AlertDataCode::GATHERING, name + "," + std::to_string(row_.seconds));
}

void Herb::act() {
    std::shared_ptr<Player> player = gatherer_.lock();
    if (!player) return;
    // Compares with the last look, not with the beginning: healed from 50 to 80 and then struck
    // down to 70, he still counts as hurt.
    bool hurt = player->hp < std::exchange(health_, player->hp);
    bool disturbed = hurt || player->map != map || player->tile != stand_;
    if (!disturbed && map->world.now() < ripe_) return;
    gatherer_.reset();
    // The bag had room at the beginning but may have filled up since; then the gathering counts as
    // broken.
    if (!disturbed && player->bag.add(row_.item, row_.count)) return give(*player);
    if (player->map) player->data(AlertDataCode::GATHERING_BROKEN, name);
}

void Herb::give(Player &player) {
    player.data(AlertDataCode::GATHERED, name);
    did(player, "gathered", 1, name);
    // Set before remove(), which clears `map`. The timer's shared pointer keeps the herb alive
    // while it is on no map.
    map->world.after(REGROWTH, [home = map, herb = self<Herb>()] { home->add(herb, herb->tile); });
    map->remove(*this);
}

void plantHerbs(Map &map) {
    for (const HerbRow &row : HERBS)
        if (row.map == map.row.id) map.add(std::make_shared<Herb>(row), map.ground.at(row.at));
}

}  // namespace localserver
