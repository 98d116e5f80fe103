// Every item type that the client can show. Ranges of type ids tell the kind (resmng/ItemKinds.h).
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// Whole numbers; most are 0. Consumables reuse the attribute fields by `sub_type`:
//   7, 8  potion: ac HP and mac MP restored, duramax uses      9  bundle: ac packed type id, duramax count
//   10    lowers the PK value by ac                            11 dc HP and mc MP a second for ac seconds
//   12    graded: duramax stars                                13 raises the strengthen success rate by ac percent
//   20    the durability is an amount still to be got          30 chat horn: duramax uses
// Kinds that only the server tells apart: 1 material, 3 journey, 14 opens and gives, 15 lasting effect, 16 skill book,
// 17 mount. Strengthening crystals hold their success rate in mac and their gold cost in mac2.
//
// The rows are written by tools/data/items.py.
struct PropItem {
    int id = 0;
    std::string name;
    std::string desc;  // markup; on equipment, one that speaks of "职业" recommends a job
    int icon_id = 0;
    int res_id = 0;  // appearance when worn; clothes below 1000 are men's
    int shape = 0;   // quality 1 to 6, any other value is itself a colour
    int price = 0;
    int weight = 0;
    int texiao = 0;
    int lasttime = 0;  // minutes from creation, 0 for ever
    int notips = 0;
    int duramax = 0;
    int need = 0;  // 0 needs the level `needlevel`; 1 warriors, 2 mages, 3 taoists only
    int needlevel = 0;
    int needjob = 0;  // 1 warrior, 2 mage, 3 taoist, 0 any
    int zslevel = 0;  // rebirths needed
    int nologsrc = 0;
    int sub_type = 0;
    int duidie = 0;                   // stack limit, 0 or 1 doesn't stack
    int fight = 0;                    // base power
    int huishou_exp = 0, hunshi = 0;  // got by recycling
    int gongxian = 0;                 // guild contribution, 0 can't be given to the guild

    // Attributes, lowest and highest: physical and magic defence, physical, magic and taoist attack.
    int ac = 0, ac2 = 0, mac = 0, mac2 = 0, dc = 0, dc2 = 0, mc = 0, mc2 = 0, sc = 0, sc2 = 0;
    int luck = 0, curse = 0;
    int hit = 0, dge = 0, mdeg = 0, ddeg = 0;  // accuracy; dodge of blows, magic and poison
    int rHP = 0, rMP = 0, rDU = 0;             // recovery of HP, of MP and from poison, in steps of 10 percent
    int max_hp = 0, max_mp = 0, max_hp_pres = 0, max_mp_pres = 0;  // flat, and percent
    int xishou_prob = 0, xishou_pres = 0;                          // magic and physical damage absorbed, percent
    int fantan_prob = 0, fantan_pres = 0;                          // chance and share of damage thrown back

    // Carried for the server; the client reads none of them.
    int add_base_ac = 0, add_base_dc = 0, add_base_mac = 0, add_base_mc = 0, add_base_sc = 0;
    int rand_ac = 0, rand_dc = 0, rand_mac = 0, rand_mc = 0, rand_sc = 0;
    int anicount = 0, denyaction = 0, looks = 0, protect = 0, reserved = 0, source = 0, stdmod = 0, stock = 0;

    DATA_FIELDS(id, name, desc, icon_id, res_id, shape, price, weight, texiao, lasttime, notips, duramax, need,
                needlevel, needjob, zslevel, nologsrc, sub_type, duidie, fight, huishou_exp, hunshi, gongxian, ac, ac2,
                mac, mac2, dc, dc2, mc, mc2, sc, sc2, luck, curse, hit, dge, mdeg, ddeg, rHP, rMP, rDU, max_hp, max_mp,
                max_hp_pres, max_mp_pres, xishou_prob, xishou_pres, fantan_prob, fantan_pres, add_base_ac, add_base_dc,
                add_base_mac, add_base_mc, add_base_sc, rand_ac, rand_dc, rand_mac, rand_mc, rand_sc, anicount,
                denyaction, looks, protect, reserved, source, stdmod, stock)
    void check(Faults &faults) const;
};
extern template class DataTable<PropItem>;  // so large a row is compiled once
inline const DataTable<PropItem> propItem{"propItem"};

}  // namespace data
