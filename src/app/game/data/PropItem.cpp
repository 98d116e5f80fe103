/*
 * Checks a row of the item table for gaps and contradictions, and holds the compiled code of that
 * table.
 */
#include "app/game/data/PropItem.h"

namespace data {

// The one instantiation that the header's extern template relies on.
template class DataTable<PropItem>;

void PropItem::check(Faults &faults) const {
    faults.unless(!name.empty(), "has no name");
    faults.unless(icon_id > 0, "has no icon");
    faults.unless(shape >= 1 && shape <= 6, "needs a quality from 1 to 6");
    faults.unless(need == 0 || needlevel == 0, "needs a job or a level, not both");
    faults.unless(sub_type != 9 || ItemId{{ac}}.exists(), "packs an unknown item");

    const bool clothes = (id > 30000 && id < 40000) || (id > 140000 && id < 150000);
    // Women's clothes are 35001 to 39999 and 144001 to 149999; the result counts only together
    // with clothes.
    const bool womens = id > 35000 && (id < 40000 || id > 144000);
    faults.unless(!clothes || (res_id >= 1000) == womens, "looks like clothes of the other gender");
    const int attributes[][2] = {{ac, ac2}, {mac, mac2}, {dc, dc2}, {mc, mc2}, {sc, sc2}};
    // Lower ids are exempt; a consumable may hold unrelated numbers in such a pair.
    if (id > 20000)
        for (auto [lowest, highest] : attributes) faults.unless(lowest <= highest, "has an attribute upside down");
}

}  // namespace data
