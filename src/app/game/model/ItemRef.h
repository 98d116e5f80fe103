// Remembers one of the main character's items over a question, a delay or a selection. Positions are filled anew all
// the time, so a position alone may name another item a moment later.
//
//     const ItemRef ref(*item);
//     ui::confirmThen(*this, text, [ref] {
//         if (ref.exists()) NetSend::destroyItem(ref.position, ref.typeId);
//     });
#pragma once

#include <memory>

struct NetItem;

struct ItemRef {
    int position = 0;
    int typeId = 0;   // 0: no item
    int level = 0;    // strengthened so often
    int created = 0;  // seconds

    ItemRef() = default;
    explicit ItemRef(const NetItem &item);
    static ItemRef at(int position);  // what lies there now; no item when nothing does

    // The very same item as it is now; null when it has gone, moved or been strengthened. Its count may have changed.
    std::shared_ptr<NetItem> get() const;
    bool exists() const { return get() != nullptr; }

    // For a selection that lasts through strengthening: takes over the item's new level, or forgets an item that has
    // gone.
    std::shared_ptr<NetItem> follow();

    bool operator==(const ItemRef &) const = default;
};
