/*
 * Sorts a thing on the ground into one switch of bGroup: gold first, then equipment by quality,
 * then what restores HP or MP, and PICK_OTHER for the rest.
 */
#include "native/role/PickUpRules.h"

#include <algorithm>
#include <iterator>

#include "native/items/NetItemDef.h"
#include "native/world/ItemGhost.h"

namespace {

// The order is the ranking: place plus one is the quality.
constexpr int QUALITY_COLORS[] = {0xFFFFFF, 0x00FF00, 0x00FFFF, 0x3300FF, 0xFF00FF, 0xFF8A00};
constexpr int FIRST_GOOD_QUALITY = 3;  // of sun water

// 1 to 6; what has no quality's colour counts as 1.
int qualityOf(const NetItemDef &def) {
    auto found = std::find(std::begin(QUALITY_COLORS), std::end(QUALITY_COLORS), def.mColor);
    return found == std::end(QUALITY_COLORS) ? 1 : int(found - std::begin(QUALITY_COLORS)) + 1;
}

bool isEquipment(int typeId) {
    return typeId > 20000 && typeId < 219999;
}

}  // namespace

SwitchOption pickUpSwitch(const ItemGhost &item, const NetItemDef *def) {
    if (item.mMapItemType == 0) return PICK_GOLD;
    if (!def) return PICK_OTHER;
    // Quality 1 gives 10 and quality 6 gives 15; a seventh colour would land on SAFE_AREA.
    if (isEquipment(def->mTypeID)) return SwitchOption(PICK_EQUIPMENT + qualityOf(*def) - 1);
    if (def->HPChange > 0 && def->MPChange > 0)
        return qualityOf(*def) >= FIRST_GOOD_QUALITY ? PICK_SUPER_SUN_WATER : PICK_SUN_WATER;
    return def->HPChange > 0 || def->MPChange > 0 ? PICK_POTION : PICK_OTHER;
}
