// An own item, another player's and one in a trade have a message each. These two runs of fields are in all three.
#pragma once

class Packet;
struct NetItem;

namespace GameClient {

// Wire form: int position, type, maximum durability, durability, flags, level; short prayer AC, MAC, DC, MC, SC; short
// strengthening AC, MAC, DC, MC, SC; short luck.
void readItemHead(Packet &in, NetItem &item);

// Wire form: short protection, HP, MP; int created, combat power, count.
void readItemTail(Packet &in, NetItem &item);

}  // namespace GameClient
