// What a player owns, at the positions of resmng::ITEM_...: worn, in the bag, in the stores. Every change is told to
// the client at once.
//
//     player.bag.add(10045, 5);
//     player.bag.addTo(Store::Treasure, 10045, 5);
//     Item item = *player.bag.at(position);    a change: copy, alter, put
//     ++item.level;
//     player.bag.put(item);
//
// A pointer to an item holds until the next change.
#pragma once

#include <string>
#include <vector>

#include "localserver/Character.h"
#include "native/net/Packet.h"

namespace localserver {

class Player;

// A client may take things out of every store, and put them into the first three. The others hold prizes.
enum class Store : uint8_t { Bag, Warehouse, Gems, Treasure, MopUp, SecretRealm, Tower };

class Bag {
public:
    // Why an item changes, as the client sees it. FOUND offers better equipment; SILENT is a gain without a word.
    enum Reason { PLAIN = 0, GAIN = 1, FOUND = 2, SILENT = 100 };

    explicit Bag(Player &player) : player_(player) {}

    static bool isInBag(int position);
    bool isIn(Store store, int position) const;  // in one of the cells that the player has
    Item *at(int position);
    Item *find(int typeId, Store store = Store::Bag);
    int count(int typeId, Store store = Store::Bag);
    std::vector<Item> itemsIn(Store store) const;  // copies, by position
    int cellsFor(const Item &item,
                 Store store = Store::Bag) const;  // the empty ones it takes, once its stacks are full
    int freeCells(Store store = Store::Bag);

    // All or nothing: false, with an alert, when there is no room for so many.
    bool add(int typeId, int count = 1, Reason reason = GAIN) { return addTo(Store::Bag, typeId, count, reason); }
    bool addTo(Store store, int typeId, int count = 1, Reason reason = GAIN);
    bool give(Item item, Store store = Store::Bag, Reason reason = GAIN);  // one that is bound, strengthened, traded
    bool hasRoomFor(int typeId, int count, Store store = Store::Bag);      // tells the player when there is not
    bool hasRoomFor(const Item &item, Store store = Store::Bag);

    bool take(int position, int count = 1);  // false when there are not so many
    bool takeKind(int typeId, int count = 1, Store store = Store::Bag);
    void put(Item item, Reason reason = PLAIN);  // at its position, in place of what was there

    bool moveTo(Store store, int position, Reason reason = PLAIN);  // false, with an alert, when there is no room
    int moveAll(Store from, Store to = Store::Bag);                 // until there is no room; how many stacks went

    // --- what a client may ask for
    bool move(int from, int to);  // an exchange, which also puts on and takes off; false when that can't be
    void split(int position, int count);
    void foldUp(int position);
    void takeOff(int wornPosition);
    void wear(int position);

    static Packet change(const Item &item, Reason reason);
    static Packet shown(const Item &item);  // a worn item, for somebody who looks at its owner

private:
    int freeCell(Store store = Store::Bag);  // -1: none
    // Why something can't lie at a position; "" when it can.
    std::string whyNotAt(int typeId, int position) const;
    void clear(int position);

    Player &player_;
};

}  // namespace localserver
