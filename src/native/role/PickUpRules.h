// Which switch of the options decides whether something on the ground is picked up.
#pragma once

#include "native/role/OptionGroups.h"

class ItemGhost;
class NetItemDef;

// `def` is null for gold, and for what nobody knows.
SwitchOption pickUpSwitch(const ItemGhost &item, const NetItemDef *def);
