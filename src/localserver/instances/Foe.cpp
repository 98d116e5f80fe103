#include "localserver/instances/Foe.h"

#include <stdexcept>

namespace localserver {

namespace {
constexpr int STROLLING_RADIUS = 2;
}

Foe::Foe(MonsterRow row, Tile home) : OwnMonsterRow{std::move(row)}, Monster(ownRow, home, STROLLING_RADIUS) {
    comesBack = false;
}

MonsterRow monsterAt(std::string_view name, int level) {
    const MonsterRow *known = monsters.find(name);
    if (!known) throw std::logic_error("there is no monster " + std::string(name));
    MonsterRow row = *known;
    row.wild = true;
    if (level > 0) row.level = level;
    return row;
}

MonsterRow bossRow(std::string name, int look, int level, int strength) {
    MonsterRow row;
    row.id = std::move(name);
    row.look = look;
    row.level = level;
    row.strength = strength;
    row.wild = true;
    row.reach = 2;
    return row;
}

}  // namespace localserver
