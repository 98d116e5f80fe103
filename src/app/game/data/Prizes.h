// What tables give away: items by type id or by name.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct Prize {
    ItemId item;
    int count = 1;
    bool bound = false;
    DATA_FIELDS(item, count, bound)
};

struct WeightedPrize {
    Prize prize;
    int weight = 1;  // of its chance, beside the others in its list
    DATA_FIELDS(prize, weight)
};

struct NamedPrize {
    ItemName name;
    int count = 1;
    DATA_FIELDS(name, count)
};

}  // namespace data
