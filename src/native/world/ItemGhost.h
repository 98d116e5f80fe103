// Something on the ground that can be picked up.
#pragma once

#include "native/world/AliveGhost.h"

class ItemGhost : public AliveGhost {
public:
    int m_iconID = 0;
    int mMapItemOwner = 0;  // 0: anybody's
    int mMapItemType = 0;   // type id; 0 gold
    int mMapItemNumber = 0;

protected:
    // Wire form: string name; int x, y, direction, icon, type id, count, owner.
    void readRecord(Packet &record) override;
};
