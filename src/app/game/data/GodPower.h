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
    DATA_FIELDS(id, title, desc, need_level, need_value)
};
inline const DataTable<GodPowerLevel> GODPOWER_DESC{"GODPOWER_DESC"};

}  // namespace data
