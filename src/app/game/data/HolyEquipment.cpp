/*
 * Maps type ids, pieces and worn positions to the rows of upStarAttr; 0 or null answers for what
 * belongs to no part.
 */
#include "app/game/data/HolyEquipment.h"

#include "native/shared/SharedValues.h"

namespace data {

int getEquipUpStarNeedPiece(int typeId) {
    // A part owns the type ids from base to base + 9998, and the first match in table order wins.
    for (const HolyPart &part : upStarAttr)
        if (typeId >= part.base && typeId < part.base + 9999) return part.piece;
    return 0;
}

int holyEquipmentOf(int piece) {
    for (const HolyPart &part : upStarAttr)
        if (part.piece == piece) return part.base;
    return 0;
}

const HolyPart *getUpStarAttrPropByPos(int position) {
    switch (position) {
        case resmng::ITEM_HEADDRESS_POSITION:
            return upStarAttr.find(HEADDRESS);
        case resmng::ITEM_ORNAMENTS_POSITION:
            return upStarAttr.find(ORNAMENTS);
        case resmng::ITEM_PIFENG_POSITION:
            return upStarAttr.find(PIFENG);
        // Both shoulders share one row.
        case resmng::ITEM_PAULDRON1_POSITION:
        case resmng::ITEM_PAULDRON2_POSITION:
            return upStarAttr.find(PAULDRON);
        default:
            return nullptr;
    }
}

}  // namespace data
