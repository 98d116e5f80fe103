#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// What an NPC offers for soul stones.
struct SoulStoneGood {
    int id = 0;
    ItemName name;
    int page = 0;  // 1 soul vessels, 2 mages', 3 taoists', 4 warriors' equipment, 5 packets of stones
    int level = 0;
    std::string job;  // recommended for; "" for everybody
    int price = 0;
    std::string callback;  // buys it on pages 1 and 5
    ItemId need_id;        // on the others: the piece given up, if any,
    ItemId type_id;        // and the one received
    DATA_FIELDS(id, name, page, level, job, price, callback, need_id, type_id)
};
inline const DataTable<SoulStoneGood> propSoulStone{"propSoulStone"};

}  // namespace data
