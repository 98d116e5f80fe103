// Who is a boss: the clothes tell it.
#pragma once

#include "native/world/AliveGhost.h"

inline bool isBoss(const AliveGhost &ghost) {
    constexpr int FIRST = 9000, LAST = 9999;
    const int clothes = ghost.dress(resmng::AVATAR_TYPE_CLOTH);
    return ghost.isMonster() && clothes >= FIRST && clothes <= LAST;
}
