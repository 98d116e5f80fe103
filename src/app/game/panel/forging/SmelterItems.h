// What the smelter lists of the player's items, and in which order. Equal ones stand by their position.
#pragma once

#include "app/game/model/ItemQuery.h"

namespace forging {

ItemQuery::Items getEquipOnRole();         // weapon first, then from head to foot
ItemQuery::Items getEquipOnBag();          // the same, and within a kind by quality
ItemQuery::Items getGodFigure();           // the charms, the weakest first
ItemQuery::Items getMergeItems(int kind);  // 1 crystals, 2 wine, 3 books; the best first

// The best charm in the bag; without any, the one that is worth buying for this level.
int getAutoBuyFigureByLevel(int level);

bool isFashionEquip(int typeId);
bool isHunQiOrXunZhang(int typeId);  // a soul vessel or a medal

}  // namespace forging
