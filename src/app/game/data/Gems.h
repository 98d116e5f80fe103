// Gems: what inlaying one gives, and how they are made from smaller ones.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// Attribute indexes: 1 and 2 life, 3 and 4 magic; then for physical defence, magic defence, physical, magic and taoist
// attack from 5 on: lowest share, lowest, highest share, highest; 25 combat power. Odd ones up to 23 are shares.
struct GemAttribute {
    int index = 0, amount = 0;
    DATA_FIELDS(index, amount)
};

struct InlayGem {
    ItemId id;
    int money = 0;   // gold for inlaying it
    int xqtype = 0;  // 1 red, 2 yellow, 3 blue, 4 green
    std::vector<GemAttribute> attr;
    DATA_FIELDS(id, money, xqtype, attr)
};
inline const DataTable<InlayGem> xj_data{"xj_data"};

// `neednum` gems make one `target_id`.
struct GemMerge {
    ItemId id;
    int neednum = 3;
    ItemId target_id;
    int game_money_bind = 0;
    int prob = 100;  // percent
    DATA_FIELDS(id, neednum, target_id, game_money_bind, prob)
};
inline const DataTable<GemMerge> hc_data{"hc_data"};

// Charms that make it likelier.
struct GemCharm {
    ItemId id;
    int prob = 0;  // percent added
    int neednum = 1;
    DATA_FIELDS(id, prob, neednum)
};
inline const DataTable<GemCharm> hcfu_data{"hcfu_data"};

}  // namespace data
