/*
 * Reads the item fields that several messages share straight into a NetItem, with one loop for
 * each run of equal width.
 */
#include "app/game/handler/ItemFields.h"

#include "native/items/NetItem.h"
#include "native/net/Packet.h"

namespace GameClient {

void readItemHead(Packet &in, NetItem &item) {
    // The order in the list is the order on the wire. Moving a name puts values into the wrong
    // fields.
    for (int *field : {&item.mPosition, &item.mTypeID, &item.mDuraMax, &item.mDuration, &item.mItemFlags, &item.mLevel})
        *field = in.read_int();
    // Two bytes on the wire, an int in the item: the width read must follow the wire, not the
    // field.
    for (int *field : {&item.mAddAC, &item.mAddMAC, &item.mAddDC, &item.mAddMC, &item.mAddSC}) *field = in.read_short();
    for (int *field : {&item.mUpdAC, &item.mUpdMAC, &item.mUpdDC, &item.mUpdMC, &item.mUpdSC}) *field = in.read_short();
    item.mLuck = in.read_short();
}

void readItemTail(Packet &in, NetItem &item) {
    for (int *field : {&item.mProtect, &item.mAddHp, &item.mAddMp}) *field = in.read_short();
    for (int *field : {&item.mCreateTime, &item.mUpdGS, &item.mNumber}) *field = in.read_int();
}

}  // namespace GameClient
