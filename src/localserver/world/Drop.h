// Something that lies on the ground, until somebody takes it or it is forgotten.
#pragma once

#include <string>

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
    explicit Drop(Stack stack, std::string owner = {});

    const Stack stack;
    const std::string owner;  // the seed of the character for whom it fell, who may take it first; "": nobody's
    bool isReserved() const;  // for its owner, and those who share with him
    bool isFor(const Person &taker) const;
    void keep();  // its owner leaves the world: nobody else takes it as long as it lies here

    void act() override;

protected:
    void describe(Packet &meeting) const override;

private:
    const Person *ownerHere() const;  // null: he is somewhere else
    void tellMates();

    int64_t since_ = -1, ownersTime_;
    int ownersTeam_ = 0;  // as it fell; 0: none
};

// The nearest place to which one can walk from here, and where the thing's name can be read beside those of others.
Tile placeToDrop(const Map &map, Tile from);

}  // namespace localserver
