// Soul protection (levels 0 to 160) and god power (levels 1 to 12).
#pragma once

#include "app/game/data/Prizes.h"

namespace data {

struct SoulReward {
    int gold = 0;    // bound ingots
    int hunshi = 0;  // soul stones
    DATA_FIELDS(gold, hunshi)
};

struct SoulLevel {
    int id = 0;
    int need_level = 0;             // of the character
    int hunshi = 0;                 // soul stones
    int bind_gold = 0;              // gold, bound or not
    std::vector<NamedPrize> items;  // used up
    int need_time = 0;              // seconds between two gatherings
    int times = 0;                  // gatherings a day
    int attack = 0, attackmax = 0;  // added to all three attacks
    int gs = 0;                     // combat power
    SoulReward reward;              // of a gathering
    DATA_FIELDS(id, need_level, hunshi, bind_gold, items, need_time, times, attack, attackmax, gs, reward)
};
inline const DataTable<SoulLevel> soulLevels{"soulLevels"};

// Columns: 1 to 4 physical and magic defence, 5 to 10 physical, magic and taoist attack, each lowest and highest. 0
// for a level or column that does not exist.
int getYuanShenAtt(int level, int column);
const SoulReward *getYuanShenReward(int level);  // null beyond the last level
const SoulLevel *getYuanShenInfo(int level);     // likewise
int getYuanShenGS(int level);
std::string getYuanShenName(int level);  // one for each ten levels; "" beyond

// Columns: physical defence, magic defence, each lowest and highest, life, damage absorbed in percent.
int getShenLiAtt(int level, int column);

}  // namespace data
