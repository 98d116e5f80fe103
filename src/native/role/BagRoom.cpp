/*
 * Tells whether a number of pieces of one item type fits with the character. A free bag cell
 * settles it at once. With a full bag the spare room on unbound stacks of the same type is added
 * up, in the bag first and then, for gems, in the gem store's own range of positions.
 */
#include "native/role/BagRoom.h"

#include <algorithm>

#include "native/items/NetItemDef.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int FIRST_GEM = 10300, LAST_GEM = 10339;

// What comes is not bound, and joins nothing that is.
bool fitsOnItsLike(const GameRole &owner, int begin, int end, const NetItemDef &type, int count) {
    const RoleItems::Items &all = owner.items().all();
    int64_t room = 0;
    for (auto entry = all.lower_bound(begin); entry != all.lower_bound(end); ++entry) {
        const NetItem &stack = *entry->second;
        const bool isLike = stack.mTypeID == type.mTypeID && !(stack.mItemFlags & ITEM_FLAG_BIND);
        // An overfull stack counts as 0, not as negative room. With a maximum of 10, stacks of 8,
        // 9 and 12 leave room for 3.
        if (isLike) room += std::max(type.maxNumber - stack.mNumber, 0);
    }
    return room >= count;
}

bool fitsIntoGemStore(const GameRole &owner, const NetItemDef &gem, int count) {
    const RoleItems::Items &all = owner.items().all();
    const auto used = std::distance(all.lower_bound(ITEM_XUANJING_BEGIN), all.lower_bound(ITEM_XUANJING_END));
    return used < ITEM_XUANJING_END - ITEM_XUANJING_BEGIN ||
           fitsOnItsLike(owner, ITEM_XUANJING_BEGIN, ITEM_XUANJING_END, gem, count);
}

}  // namespace

bool isGem(int typeId) {
    return typeId >= FIRST_GEM && typeId <= LAST_GEM;
}

bool hasRoomFor(const GameRole &owner, const NetItemDef &type, int count) {
    if (!owner.items().bagFull(ITEM_BAG_SIZE + owner.mBagSlotAdd)) return true;
    return fitsOnItsLike(owner, ITEM_BAG_BEGIN, ITEM_BAG_END, type, count) ||
           (isGem(type.mTypeID) && fitsIntoGemStore(owner, type, count));
}
