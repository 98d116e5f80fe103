// Turns what somebody wears into what is drawn. Above 0: it can be drawn.
#pragma once

#include <algorithm>

struct SimpleResource {
    static int convertClothResID(int dressId) { return std::max(dressId, 0); }
    static int convertCloakResID(int dressId) { return std::max(dressId, 0); }
    static int convertWeaponResID(int dressId) { return std::max(dressId, 0); }
};
