// Which buttons an item's tip has, by where the item was touched.
#pragma once

#include <cstdint>
#include <vector>

struct NetItem;

namespace TipTag {
enum : int {
    BAG = 1,
    WORN = 2,
    GOODS = 3,  // of a shop
    FOR_SALE = 4,
    DEPOT = 5,  // one whose items are moved into the bag
    VIEW = 6,   // no buttons
    OTHERS_WORN = 8,
    POINTS_SHOP = 9,
    TREASURE_DEPOT = 12,
    GUILD_GIFT = 15,      // in the bag, beside the guild's warehouse
    GUILD_STORE = 16,     // in it
    GUILD_OFFICERS = 17,  // the same for an elder or the leader
    DICE_DEPOT = 18,
};
}

enum class TipAction : uint8_t {
    Wear,
    Upgrade,
    Use,
    Activate,
    Show,
    Fold,
    Split,
    Sell,
    Recycle,
    Destroy,
    Teleport,
    TakeOff,
    Strengthen,
    Summon,
    Buy,
    Exchange,
    Donate,
    TakeOut,
};
const char *labelOf(TipAction action);

// What can be done with a stack.
struct StackChoices {
    bool is_can_split = false;    // it holds more than one piece
    bool is_can_fold_up = false;  // a like one lies in the bag
    bool is_batch_use = false;    // "use" asks how many

    static StackChoices of(NetItem &item, int position);
};

// From the top; five at most.
std::vector<TipAction> tipActionsFor(int typeId, int tag, const StackChoices &stack);
