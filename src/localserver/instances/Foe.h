// A monster that is made for one fight: it has a row of its own and never comes back.
#pragma once

#include <string>

#include "localserver/world/Monster.h"

namespace localserver {

// Stands first among a foe's bases, so that the row is there before the monster that refers to it.
struct OwnMonsterRow {
    MonsterRow ownRow;
};

class Foe : private OwnMonsterRow, public Monster {
public:
    Foe(MonsterRow row, Tile home);
};

// A row of the table of monsters at another level; 0 keeps its own.
MonsterRow monsterAt(std::string_view name, int level);
// One that the table doesn't have.
MonsterRow bossRow(std::string name, int look, int level, int strength);

}  // namespace localserver
