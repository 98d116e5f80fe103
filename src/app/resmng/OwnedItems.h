// Questions about what the main character owns. Without a character the answers are "none" and "no".
#pragma once

#include <memory>
#include <optional>
#include <vector>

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
bool isWornAlready(int typeId);           // in every slot of its kind
bool isUnCompare(const NetItem &item);    // the first and not the second, and the character has its level

// Whether the item at a bag position is better than what is worn. Nothing when that can't be said.
// The first compares with all worn pieces of the kind and needs the character's level: it announces new equipment.
// The second compares with the weaker piece of the slots that the item would go to: it marks items in lists.
std::optional<bool> check_better_item(int position);
std::optional<bool> check_better_item2(int position);

// The arrow on equipment in the bag: up when it is better than what is worn, down when it is worse. None when it is for
// somebody else, or worn already.
std::optional<bool> comparedToWorn(const NetItem &item);
inline bool isUpgrade(const NetItem &item) {
    return comparedToWorn(item).value_or(false);
}

// The worn position whose strengthening the item at a bag position could take over; 0: none.
int check_rong_he_view(int position);
inline bool is_show_ronghe_view = true;  // whether to offer that at all

}  // namespace resmng
