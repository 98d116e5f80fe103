// Items that are opened, and give what they hold: boxes, bags, pearls, bars of gold.
#pragma once

#include <vector>

#include "localserver/Rewards.h"

namespace localserver {

struct Box {
    int type;
    Rewards all;
    Rewards oneOf = {};
    int aDay = 0;  // 0: as many as one has
};

const std::vector<Box> &allBoxes();

}  // namespace localserver
