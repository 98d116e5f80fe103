// Whom an attack mode makes an enemy. The client chooses its targets by it, and the server judges each blow.
#pragma once

#include "native/shared/SharedValues.h"

namespace resmng {

struct Ties {
    bool isMate, isFellow;  // of the same team, of the same guild
    bool isMurderer;
};

constexpr bool isEnemy(int attackMode, const Ties &other) {
    switch (attackMode) {
        case TAG_PEACE_STATE:
            return false;
        case TAG_GROUP_STATE:
            return !other.isMate;
        case TAG_GUILD_STATE:
            return !other.isFellow;
        case TAG_PK_STATE:
            return other.isMurderer;
        default:
            return true;
    }
}

}  // namespace resmng
