#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// A level of god power, 1 to 12.
struct GodPowerLevel {
    int id = 0;
    std::string title;
    std::vector<std::string> desc;  // at most five lines
    int need_level = 0;             // of the character
    int need_value = 0;             // points
    int score = 0;                  // combat power
    DATA_FIELDS(id, title, desc, need_level, need_value, score)
};
inline const DataTable<GodPowerLevel> GODPOWER_DESC{"GODPOWER_DESC"};

// Levels up to this one are bought. Who has it holds the two above it for as long as he has their points.
constexpr int LAST_BOUGHT_GOD_POWER = 10;
int godPowerLevel(int bought, int points);

// A medal that points buy. Each but the first also takes the one before it.
struct DemonMedal {
    ItemId id;
    int level = 0;  // of god power, to wear it
    int cost = 0;
    ItemId need_id;
    DATA_FIELDS(id, level, cost, need_id)
};
inline const DataTable<DemonMedal> demonMedals{"demonMedals"};

}  // namespace data
