/*
 * Reads an item's own record instead of the base form; the order of the reads is the wire order
 * and must stay.
 */
#include "native/world/ItemGhost.h"

#include "native/net/Bounds.h"
#include "native/net/Packet.h"

void ItemGhost::readRecord(Packet &record) {
    mName = record.read_string();
    mTx = readTiles(record);
    mTy = readTiles(record);
    m_direction = validDirection(record.read_int());
    m_iconID = record.read_int();
    mMapItemType = record.read_int();
    mMapItemNumber = record.read_int();
    mMapItemOwner = record.read_int();
}
