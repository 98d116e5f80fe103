// What a dead monster leaves.
#pragma once

#include <vector>

#include "localserver/world/Drop.h"

namespace localserver {

class World;
struct MonsterRow;

std::vector<Stack> lootOf(const MonsterRow &monster, World &world);

}  // namespace localserver
