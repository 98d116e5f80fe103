// Whether goods find room with their owner, as the server counts it: gems go into a store of their own while that has
// room, everything else lies on its like in the bag, or in an empty cell.
#pragma once

class GameRole;
class NetItemDef;

bool isGem(int typeId);
// `count`: no more than one cell holds.
bool hasRoomFor(const GameRole &owner, const NetItemDef &type, int count = 1);
