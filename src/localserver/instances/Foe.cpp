#include "localserver/instances/Foe.h"

#include <algorithm>
#include <stdexcept>

#include "localserver/Player.h"
#include "localserver/world/World.h"

namespace localserver {

namespace {
constexpr int STROLLING_RADIUS = 2;
}

Foe::Foe(MonsterRow row, Tile home) : OwnMonsterRow{std::move(row)}, Monster(ownRow, home, STROLLING_RADIUS) {
    comesBack = false;
}

const std::map<std::string, int> &Foe::damages() {
    bookLastBlow();
    return damages_;
}

// It hears of a blow before it feels it.
void Foe::struckBy(Fighter &attacker) {
    Monster::struckBy(attacker);
    bookLastBlow();
    lastAttacker_ = commanderOf(attacker).name;
}

// Who has done the most gets what it gives, also when a rival whom the server plays strikes last.
void Foe::died(Fighter &killer) {
    const auto best = std::ranges::max_element(damages(), {}, [](const auto &entry) { return entry.second; });
    auto *first = best == damages_.end() ? nullptr : dynamic_cast<Player *>(map->world.findPerson(best->first));
    const bool isPlayers = dynamic_cast<Player *>(&commanderOf(killer));
    Monster::died(first && !isPlayers ? *first : killer);
}

void Foe::bookLastBlow() {
    if (!lastAttacker_.empty() && hp < hpBefore_) damages_[lastAttacker_] += hpBefore_ - hp;
    hpBefore_ = hp;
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
