// Everything that the main character owns: one map from position to item. See SharedValues.h for the positions.
#pragma once

#include <map>
#include <memory>

#include "native/items/NetItem.h"
#include "native/shared/SharedValues.h"

class RoleItems {
public:
    using Items = std::map<int, std::shared_ptr<NetItem>>;

    const Items &all() const { return items_; }
    std::shared_ptr<NetItem> at(int position) const;
    // Replaces the pointer, never the item: who kept the old one still holds a valid item.
    void insert(int position, std::shared_ptr<NetItem> item);
    void remove(int position) { items_.erase(position); }

    // The bag's first item that `wanted` accepts; null when there is none.
    template <class Wanted>
    std::shared_ptr<NetItem> findInBag(Wanted wanted) const {
        auto end = items_.lower_bound(resmng::ITEM_BAG_END);
        for (auto it = items_.lower_bound(resmng::ITEM_BAG_BEGIN); it != end; ++it)
            if (wanted(*it->second)) return it->second;
        return nullptr;
    }
    std::shared_ptr<NetItem> findInBag(int typeId) const {
        return findInBag([typeId](const NetItem &item) { return item.mTypeID == typeId; });
    }
    bool bagFull(int cells) const;

private:
    Items items_;
};
