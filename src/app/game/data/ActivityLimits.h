#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct DayWindow {
    int minH = 0, minM = 0, maxH = 0, maxM = 0;
    DATA_FIELDS(minH, minM, maxH, maxM)
};

// When a daily activity opens: from a character level, and at certain hours.
struct OpenLimit {
    int id = 0;
    int need = 0;
    std::string tip;
    std::vector<DayWindow> time;
    DATA_FIELDS(id, need, tip, time)
};
inline const DataTable<OpenLimit> system_openlimit{"system_openlimit"};

}  // namespace data
