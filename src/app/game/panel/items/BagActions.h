// What the bag does with its items. Selling, recycling and destroying are final, so strengthened things are refused,
// rare ones are asked about, and a request goes out only for the very item that the player meant.
//
// `owner` is the window that the questions and dialogs belong to.
#pragma once

#include <set>
#include <span>

namespace engine {
class Node;
}
class ItemTipsPanel;
struct ItemRef;

namespace BagActions {

void attachTo(ItemTipsPanel &tip, engine::Node &owner);  // what its buttons do

// Those that still exist. It asks also about what is better than what is worn.
void recycle(engine::Node &owner, std::span<const ItemRef> pieces);

// All equipment of these qualities, but for what is better than what is worn. False, with a toast, when there is none.
bool recycleAll(engine::Node &owner, const std::set<int> &qualities);

void tidy();  // like stacks are joined

}  // namespace BagActions
