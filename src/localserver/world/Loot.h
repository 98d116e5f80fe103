// What a dead monster leaves.
#pragma once

#include <string_view>
#include <vector>

#include "app/game/data/PropItem.h"
#include "localserver/world/Drop.h"

namespace localserver {

class World;
struct MonsterRow;

bool isBoss(const MonsterRow &monster);
std::vector<Stack> lootOf(const MonsterRow &monster, World &world);

using ItemTypes = std::vector<const data::PropItem *>;

ItemTypes gearAt(int level);  // that one wears at about this level
// The suits, books and treasures that a line of a boss's window stands for: "绝世、凌霄、鸿羽套装", "破天斩、气功波".
ItemTypes promisedBy(std::string_view line);

}  // namespace localserver
