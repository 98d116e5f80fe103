#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// A rebirth: what it takes, and the bonuses held from then on.
struct RebirthLevel {
    int id = 0;
    int needlevel = 0, needstone = 0;
    int succeed = 0;  // percent
    int dc = 0, dcmax = 0, mc = 0, mcmax = 0, sc = 0, scmax = 0, ac = 0, acmax = 0, mac = 0, macmax = 0;
    int hpmax = 0, mpmax = 0;          // percent
    int baojiprob = 0, baojipres = 0;  // critical chance in percent, critical damage
    int fight = 0;
    DATA_FIELDS(id, needlevel, needstone, succeed, dc, dcmax, mc, mcmax, sc, scmax, ac, acmax, mac, macmax, hpmax,
                mpmax, baojiprob, baojipres, fight)
};
inline const DataTable<RebirthLevel> zhuansheng_data{"zhuansheng_data"};

// The eight pieces for a rebirth: weapon, armour, helmet, belt, boots, bracelet, ring, necklace.
struct RebirthEquipment {
    int job = 0, rebirth = 0;
    std::vector<ItemName> items;
    DATA_FIELDS(job, rebirth, items)
};
inline const DataTable<RebirthEquipment> zhuansheng_chuang_bei{"zhuansheng_chuang_bei"};

// The three skills of a job that rebirth leads to, in the order shown.
struct RebirthSkill {
    int id = 0;
    int job = 0;
    std::string name, need_level, need, desc;
    DATA_FIELDS(id, job, name, need_level, need, desc)
};
inline const DataTable<RebirthSkill> zhuansheng_skill{"zhuansheng_skill"};

// Three books and some ingots for the next book.
struct BookExchange {
    int id = 0;
    int job = 0;  // 1 warrior, 2 mage, 3 taoist
    ItemName need_name;
    int need_num = 3, need_yuanbao = 100;
    ItemName up_name;
    DATA_FIELDS(id, job, need_name, need_num, need_yuanbao, up_name)
};
inline const DataTable<BookExchange> zhuansheng_skill_shengji{"zhuansheng_skill_shengji"};

}  // namespace data
