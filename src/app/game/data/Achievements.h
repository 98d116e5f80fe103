#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct Achievement {
    int id = 0;
    int tag = 0;  // 1 first deeds, 2 training, 3 levels, 4 monsters, 5 wealth, 6 smelting, 7 activity
    std::string name;
    std::string mb;  // the goal in words
    int param = 0;   // the goal's count until the server has told it
    int bd = 0;      // bound ingots
    int achievepoint = 0;
    int h = 0;  // names its list in the claim
    DATA_FIELDS(id, tag, name, mb, param, bd, achievepoint, h)
};
inline const DataTable<Achievement> achieveData{"achieveData"};

}  // namespace data
