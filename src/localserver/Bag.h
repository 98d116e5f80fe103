// What a player owns, at the positions of resmng::ITEM_...: worn, in the bag, in the stores. Every change is told to
// the client at once.
#pragma once

#include <string>

#include "localserver/Character.h"
#include "native/net/Packet.h"

namespace localserver {

class Player;

class Bag {
public:
    // Why an item changes, as the client sees it.
    enum Reason { PLAIN = 0, GAIN = 1, FOUND = 2 };  // FOUND offers better equipment

    explicit Bag(Player &player) : player_(player) {}

    static bool isInBag(int position);
    Item *at(int position);
    Item *find(int typeId);  // in the bag
    int count(int typeId);

    // All or nothing: false, with an alert, when the bag has no room for so many.
    bool add(int typeId, int count = 1, Reason reason = GAIN);
    bool hasRoomFor(int typeId, int count);  // tells the player when it has not
    int freeCells();
    bool take(int position, int count = 1);  // false when there are not so many
    bool takeKind(int typeId, int count = 1);
    void put(Item item, Reason reason = PLAIN);  // at its position, in place of what was there

    bool move(int from, int to);  // also puts on and takes off; false when that can't be
    void split(int position, int count);
    void foldUp(int position);
    void takeOff(int wornPosition);
    void wear(int position);

    static Packet change(const Item &item, Reason reason);

private:
    int end() const;  // of the cells that the player has
    int freeCell();   // -1: none
    // Why something can't lie at a position; "" when it can.
    std::string whyNotAt(int typeId, int position) const;
    void clear(int position);

    Player &player_;
};

}  // namespace localserver
