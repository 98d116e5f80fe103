// Questions about what the main character owns. Without a character the answers are "none" and "no".
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "app/resmng/ItemKinds.h"

struct NetItem;

namespace resmng {

// All items of a type in the bag and worn, the most strengthened first.
struct OwnedItems {
    int number = 0;  // of pieces, all stacks together
    std::vector<std::shared_ptr<NetItem>> items;
};
OwnedItems getItemNumByID(int typeId);

std::shared_ptr<NetItem> getBagItemByTypeID(int typeId);  // the first one at any position, depots included
std::shared_ptr<NetItem> getXunBaoLing(int kind);         // treasure-hunt token 1 or 2
inline bool hasXunBaoLing(int kind) {
    return getXunBaoLing(kind) != nullptr;
}

bool canPutBagNumber(int count);  // whether so many more items fit into the bag
bool checkTreasureDepot();        // whether anything lies in the treasure depot

bool isNeedCompare(const NetItem &item);  // it is for the main character's job and gender

// Where a piece is worn, wings and holy equipment too; pauldrons, rings and gloves have two slots.
WornPositions slotsOf(int typeId);
int slotFor(const NetItem &item);            // of two the empty one, else the one with the weaker piece
int64_t powerOf(const NetItem &item);        // combat power
int64_t gainByWearing(const NetItem &item);  // over what it would replace; above 0 in an empty slot

// Whether the item at a bag position is better than what is worn. Nothing when both are alike, or nobody knows it.
std::optional<bool> check_better_item2(int position);
bool isUpgrade(const NetItem &item);  // equipment that is for the character, and better

// The arrow on equipment in the bag: up when it is better than what is worn, down when it is worse. None when it is for
// somebody else, or of a type that is worn already.
std::optional<bool> comparedToWorn(const NetItem &item);

// The worn position whose strengthening the item at a bag position could take over; 0: none.
int check_rong_he_view(int position);
inline bool is_show_ronghe_view = true;  // whether to offer that at all

}  // namespace resmng
