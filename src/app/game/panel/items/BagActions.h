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

void recycle(engine::Node &owner, std::span<const ItemRef> pieces);  // those that still exist

// All equipment of these qualities. False, with a toast, when there is none.
bool recycleAll(engine::Node &owner, const std::set<int> &qualities);

void tidy();  // like stacks are joined

}  // namespace BagActions
