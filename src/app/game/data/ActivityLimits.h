#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// From which character level on a daily activity opens. What has hours, too, is an event of Activities.h.
struct OpenLimit {
    int id = 0;
    int need = 0;
    std::string tip;
    DATA_FIELDS(id, need, tip)
};
inline const DataTable<OpenLimit> system_openlimit{"system_openlimit"};

}  // namespace data
