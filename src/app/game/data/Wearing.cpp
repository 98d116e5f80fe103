/*
 * Checks an item against its wearer's level, rebirths, god power and soul grade, in that order,
 * and returns the message for the first demand that is not met; later ones stay unmentioned.
 */
#include "app/game/data/Wearing.h"

#include "app/game/data/GodPower.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/SoulVessels.h"

namespace data {

std::string whyNotWorn(int typeId, const Wearer &wearer) {
    const PropItem *item = propItem.find(typeId);
    if (!item) return "此物品无法穿戴";
    // An item whose need is not 0 skips this check, but not the ones below.
    if (item->need == 0 && item->needlevel > wearer.level) return "需要等级" + std::to_string(item->needlevel) + "级";
    if (item->zslevel > wearer.rebirths) return "需要转生" + std::to_string(item->zslevel) + "级";
    if (const DemonMedal *medal = demonMedals.find(typeId); medal && medal->level > wearer.godPower)
        return "需要神力等级" + std::to_string(medal->level) + "级";
    for (const SoulVessel &vessel : soulVessels)
        if (vessel.type_id == typeId && vessel.id > soulGrade(wearer.soulLevel))
            return "需要" + std::to_string(vessel.id) + "级元神";
    return "";
}

}  // namespace data
