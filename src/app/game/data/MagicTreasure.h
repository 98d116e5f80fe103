// The magic treasure and its spirit: stages of ten stars.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct TreasureStage {
    int id = 0;  // from 1
    std::string name;
    int resid = 0;            // its model
    std::vector<int> detail;  // stones needed to reach each star; advance stones, for the spirit spirit stones
    DATA_FIELDS(id, name, resid, detail)
};
inline const DataTable<TreasureStage> fabao_data{"fabao_data"};
inline const DataTable<TreasureStage> fabaoqiling_data{"fabaoqiling_data"};

}  // namespace data
