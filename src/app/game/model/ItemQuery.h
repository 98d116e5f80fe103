// Questions about the main character's items: a range of positions, narrowed by tests. Every answer is read when it is
// asked for, by ascending position.
//
//     ItemQuery::bag().ofType(10142).count()
//     for (const auto &item : ItemQuery::bag().ofKind(resmng::isEquipMent).items()) ...
//     if (ItemQuery::bag().freeCells() < pieces) ...
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "native/items/NetItem.h"

class ItemQuery {
public:
    using Items = std::vector<std::shared_ptr<NetItem>>;
    using Test = std::function<bool(const NetItem &)>;

    static ItemQuery bag();
    static ItemQuery worn();
    static ItemQuery wornAndBag();
    static ItemQuery warehouse();
    static ItemQuery range(int begin, int end);  // a depot; `end` is the first position behind it

    ItemQuery where(Test test) const;
    ItemQuery ofType(int typeId) const;
    ItemQuery ofTypes(int first, int last) const;  // both included
    ItemQuery ofKind(bool (*isOfKind)(int typeId)) const;

    Items items() const;
    std::shared_ptr<NetItem> first() const;  // null: none
    bool any() const { return first() != nullptr; }
    int64_t count() const;  // pieces, all stacks together
    int stacks() const { return int(items().size()); }

    // Of the whole range, whatever the tests say. The bag and the warehouse have their bought cells and no others.
    int capacity() const { return capacity_; }
    int freeCells() const;
    std::vector<int> freePositions() const;

private:
    ItemQuery(int begin, int end, int capacity) : begin_(begin), end_(end), capacity_(capacity) {}

    int begin_, end_, capacity_;
    std::vector<Test> tests_;
};
