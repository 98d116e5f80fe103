/*
 * Stores and looks up a type's bonuses by id; looking one up never adds an entry.
 */
#include "native/items/NetItemDef.h"

void NetItemDef::insertPlusDef(int bonusId, std::shared_ptr<NetItemPlusDef> bonus) {
    bonuses_[bonusId] = std::move(bonus);
}

std::shared_ptr<NetItemPlusDef> NetItemDef::findPlusAList(int bonusId) const {
    auto found = bonuses_.find(bonusId);
    return found == bonuses_.end() ? nullptr : found->second;
}
