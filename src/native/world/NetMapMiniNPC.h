// A named mark on the small map.
#pragma once

#include <string>

struct NetMapMiniNPC {
    std::string mMapID;
    std::string mNpcName;
    int mX = 0, mY = 0;
};
