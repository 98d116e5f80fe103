/*
 * Looks up worn positions in the WORN_SLOTS table and splits the text of an item's gem sockets
 * into numbers.
 */
#include "app/game/model/WornSlots.h"

#include "app/resmng/Texts.h"

const WornSlot *wornSlotAt(int position) {
    for (const WornSlot &slot : WORN_SLOTS)
        if (slot.position == position) return &slot;
    return nullptr;
}

bool isFashionPos(int position) {
    return position <= resmng::ITEM_LIGHT_CLOAK_POSITION && wornSlotAt(position);
}

std::vector<int> get_xqitemid(std::string_view sockets) {
    constexpr size_t SOCKETS = 4, DIGITS = 5;
    std::vector<int> gems(SOCKETS);
    // Each socket takes five characters and a separator, so the second starts at 6. The size check
    // keeps substr() from throwing; sockets beyond the text stay 0.
    for (size_t i = 0; i < SOCKETS && i * (DIGITS + 1) < sockets.size(); ++i)
        gems[i] = resmng::toNumber(sockets.substr(i * (DIGITS + 1), DIGITS));
    return gems;
}
