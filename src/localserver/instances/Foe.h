// A monster that is made for one fight: it has a row of its own, never comes back, and knows who has hurt it how much.
#pragma once

#include <map>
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

    // By the attackers' names. What a pet does counts for its master.
    const std::map<std::string, int> &damages();

protected:
    void struckBy(Fighter &attacker) override;
    void died(Fighter &killer) override;

private:
    void bookLastBlow();

    std::map<std::string, int> damages_;
    std::string lastAttacker_;
    int hpBefore_ = 0;
};

// A row of the table of monsters at another level; 0 keeps its own.
MonsterRow monsterAt(std::string_view name, int level);
// One that the table doesn't have.
MonsterRow bossRow(std::string name, int look, int level, int strength);

}  // namespace localserver
