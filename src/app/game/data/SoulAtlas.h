// The atlas of boss souls. What the server reports of an entry lies in the client state, not here.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct AtlasEntry {
    int id = 0;
    int typeId = 0;  // its page
    std::string boss;
    int resId = 0;                               // the boss's look, taken over by who attaches the soul
    ItemId actiId;                               // its fragment
    int needActiNum = 0;                         // fragments that activate it
    int needPower = 0;                           // a full charge
    std::vector<std::string> addAttr, buffAttr;  // what activating and attaching give
    DATA_FIELDS(id, typeId, boss, resId, actiId, needActiNum, needPower, addAttr, buffAttr)
};
inline const DataTable<AtlasEntry> tujianTB{"tujianTB"};

struct AtlasPage {
    int id = 0;
    std::vector<int> entries;        // in the order shown
    std::vector<std::string> attrs;  // for the whole page
    std::string name;
    DATA_FIELDS(id, entries, attrs, name)
};
inline const DataTable<AtlasPage> sortTujian{"sortTujian"};

int soulValueOf(int typeId);  // what one fragment charges; 0 for any other item

}  // namespace data
