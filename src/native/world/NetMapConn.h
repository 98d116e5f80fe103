// A portal: where it stands and where it leads.
#pragma once

#include <string>

struct NetMapConn {
    std::string mMapID, mDesMapID;
    std::string mDesMapName;
    int mFromX = 0, mFromY = 0;
    int mDesX = 0, mDesY = 0;
    int mSize = 0;
};
