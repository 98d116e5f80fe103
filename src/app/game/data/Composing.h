// What the smelter composes: three crystals or jades of a grade, five wines or five experience books make the next one.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct MergeItem {
    ItemId id;
    int tag = 0;  // list in which it stands: 1 crystals, 2 wine, 3 books
    int need_num = 0;
    int need_bind_money = 0;  // gold for one result, bound or not
    ItemId up_id;
    DATA_FIELDS(id, tag, need_num, need_bind_money, up_id)
};
inline const DataTable<MergeItem> MERGE_ITEM_INFO{"MERGE_ITEM_INFO"};

// Listed beside them, though nothing higher exists; tapping one shows `msg`.
struct MergeLimit {
    ItemId id;
    int tag = 0;
    std::string msg;
    DATA_FIELDS(id, tag, msg)
};
inline const DataTable<MergeLimit> MERGE_ITEM_MAX{"MERGE_ITEM_MAX"};

}  // namespace data
