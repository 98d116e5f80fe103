// Something that lies on the ground, until somebody takes it or it is forgotten.
#pragma once

#include "localserver/world/Actor.h"

namespace localserver {

class Person;

constexpr int GOLD_ITEM = 19000;  // the name and icon of gold

// Some pieces of one kind of item; kind 0 is gold.
struct Stack {
    int typeId = 0, count = 1;
};

class Drop : public Actor {
public:
    Drop(Stack stack, uint32_t owner);  // owner 0: anyone's

    const Stack stack;
    uint32_t owner;  // may take it first
    bool isFor(const Person &taker) const;

    void act() override;

protected:
    void describe(Packet &meeting) const override;

private:
    void tellMates() const;

    int64_t since_ = -1;
};

// The nearest place to which one can walk from here, and where the thing's name can be read beside those of others.
Tile placeToDrop(const Map &map, Tile from);

}  // namespace localserver
