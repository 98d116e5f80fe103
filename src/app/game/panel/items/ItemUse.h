// What the buttons of an item's tip do by themselves. Positions are those of the main character's map.
#pragma once

struct NetItem;

namespace ItemUse {

// Asks first when the item could take over the strengthening of the one that it replaces.
void wear(int position, int typeId);
void off(int wornPosition);
void takeOut(int position, int tipTag);
void show(NetItem &item);  // as a link in the chat
void strength_equip(int position);
void upgradeSpecialRing();

// Materials lead to the window that spends them; everything else is the server's affair. A batch is the opener's.
void use(NetItem &item, int position, bool isBatch);
void consume(int position, int typeId);  // asks first when it leads out of a copy that isn't finished
bool hasSpecialUse(NetItem &item);
bool isNeverUsedByHand(int typeId);
bool isHunpo(int typeId);  // a piece of a boss's soul

}  // namespace ItemUse
