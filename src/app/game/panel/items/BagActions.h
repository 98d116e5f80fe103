// What the bag does with its items. Selling, recycling and destroying are final: Worth.h says what is refused and what
// is asked about.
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

// Those that still exist.
void recycle(engine::Node &owner, std::span<const ItemRef> pieces);

// All equipment of these qualities, but for what is better than what is worn. False, with a toast, when there is none.
bool recycleAll(engine::Node &owner, const std::set<int> &qualities);

void tidy();  // like stacks are joined

}  // namespace BagActions
