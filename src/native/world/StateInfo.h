// A new action of an actor together with its target.
#pragma once

#include <cstdint>

struct StateInfo {
    uint32_t pid = 0;      // target actor, 0 none
    int ptx = 0, pty = 0;  // target tile
    int skilltype = 0;
    int state = 0;  // action
    int resID = 0;  // effect
    int dir = -1;   // -1: keep the present one
};
