// Bonuses that an item unlocks under a condition.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// A bonus. Its id is the group times ten plus a tier from 0 to 9.
struct PropItemPlus {
    int id = 0;
    int type_id = 0;  // an item type of the group
    // 200 strengthened to need_param1; 201 identified; 202 each prayer attribute has need_param1 stars;
    // 203 the character has level need_param1.
    int need_type = 0;
    int need_param1 = 0, need_param2 = 0, need_param3 = 0, need_param4 = 0, need_param5 = 0;
    int ac = 0, ac_max = 0, mac = 0, mac_max = 0, dc = 0, dc_max = 0, mc = 0, mc_max = 0, sc = 0, sc_max = 0;
    int luck = 0, curse = 0, accuracy = 0, dodge = 0, antimagic = 0, antipoison = 0;
    int hprecover = 0, mprecover = 0, poisonrecover = 0;
    int xixue_prob = 0, xixue_pres = 0, fantan_prob = 0, fantan_pres = 0;
    int max_hp = 0, max_mp = 0, max_hp_pres = 0, max_mp_pres = 0;

    DATA_FIELDS(id, type_id, need_type, need_param1, need_param2, need_param3, need_param4, need_param5, ac, ac_max,
                mac, mac_max, dc, dc_max, mc, mc_max, sc, sc_max, luck, curse, accuracy, dodge, antimagic, antipoison,
                hprecover, mprecover, poisonrecover, xixue_prob, xixue_pres, fantan_prob, fantan_pres, max_hp, max_mp,
                max_hp_pres, max_mp_pres)
};
inline const DataTable<PropItemPlus> propItemPlus{"propItemPlus"};

// The bonus group of an item type; several types share one.
struct ItemPlus {
    ItemId id;
    int group = 0;
    DATA_FIELDS(id, group)
};
inline const DataTable<ItemPlus> itemPlus{"ItemPlus"};

}  // namespace data
