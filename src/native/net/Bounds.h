// Places and looks are computed with wherever they go. So they are bounded once, where a packet is read.
#pragma once

#include <algorithm>

#include "native/net/Packet.h"

// A tile's x or y, or a length in tiles. No map is larger; -1 stays "nowhere".
inline int readTiles(Packet &in) {
    constexpr int LARGEST_MAP = 2000;
    return std::clamp(in.read_int(), -1, LARGEST_MAP);
}

// The number of clothes, a weapon, wings or an effect; 0, none, for one that no picture can have.
inline int readLook(Packet &in) {
    constexpr int LAST_LOOK = 999'999;
    int look = in.read_int();
    return look < -1 || look > LAST_LOOK ? 0 : look;
}
