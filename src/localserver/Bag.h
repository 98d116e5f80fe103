// What a player owns, at the positions of resmng::ITEM_...: worn, in the bag, in the stores. Every change is told to
// the client at once.
//
//     player.bag.add(10045, 5);
//     player.bag.addTo(Store::Treasure, 10045, 5);
//     Item item = *player.bag.at(position);    a change: copy, alter, put
//     ++item.level;
//     player.bag.put(item);
//
// What is given for something has left its cell when that one looks for room, and is back when the deal fails. Whatever
// is made of something bound, or bought with it, is bound:
//
//     player.bag.trade(player.bag.portions(FEATHER, 3), [&] {
//         return player.bag.hasRoomFor(wing) && player.pay(GOLD, 1000) && player.bag.give(wing);
//     });
//
// A pointer to an item holds until the next change.
#pragma once

#include <functional>
#include <map>
#include <optional>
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
    // Why an item changes, as the client sees it. FOUND is loot; SILENT is a gain without a word.
    enum Reason { PLAIN = 0, GAIN = 1, FOUND = 2, SILENT = 100 };

    explicit Bag(Player &player) : player_(player) {}

    static bool isInBag(int position);
    bool isIn(Store store, int position) const;  // in one of the cells that the player has
    Item *at(int position);
    Item *find(int typeId, Store store = Store::Bag);  // a bound one first
    int count(int typeId, Store store = Store::Bag);
    std::vector<Item> itemsIn(Store store) const;  // copies, by position
    int freeCells(Store store = Store::Bag);

    // Whatever comes into the bag lies on its like first. Gems go into their own store while that has room.
    bool fits(const std::vector<Item> &goods, Store store = Store::Bag) const;

    // All or nothing: false, with an alert, when there is no room for so many.
    bool add(int typeId, int count = 1, Reason reason = GAIN) { return addTo(Store::Bag, typeId, count, reason); }
    bool addTo(Store store, int typeId, int count = 1, Reason reason = GAIN);
    bool give(Item item, Store store = Store::Bag, Reason reason = GAIN);  // one that is bound, strengthened, traded
    bool hasRoomFor(int typeId, int count, Store store = Store::Bag);      // tells the player when there is not
    bool hasRoomFor(const Item &item, Store store = Store::Bag);

    bool take(int position, int count = 1);  // false when there are not so many
    bool takeKind(int typeId, int count = 1, Store store = Store::Bag);
    void put(Item item, Reason reason = PLAIN);  // at its position, in place of what was there

    // --- something for something else: both say what `deal` says
    using Deal = std::function<bool()>;
    // Gems also from their own store; none: not so many. Bound ones come first, and mix with others only if they must.
    std::vector<Item> portions(int typeId, int count) const;
    bool trade(const std::vector<Item> &portions, const Deal &deal);
    bool tradeAllBut(const Item &rest, const Deal &deal);  // of one stack
    bool givesBound() const { return givesBound_; }        // in the deal that is on
    void apart(const std::function<void()> &event);        // what happens in a deal's midst and is no part of it

    bool moveTo(Store store, int position, Reason reason = PLAIN);  // false, with an alert, when there is no room
    int moveAll(Store from, Store to = Store::Bag);                 // until there is no room; how many stacks went

    // --- what a client may ask for
    bool move(int from, int to);  // an exchange, which also puts on and takes off; false when that can't be
    void split(int position, int count);
    void foldUp(int position);
    void takeOff(int wornPosition);
    void wear(int position);
    bool isBetterThanWorn(const Item &piece);  // for this job and gender, at whatever level

    static Packet change(const Item &item, Reason reason);
    static Packet shown(const Item &item);  // a worn item, for somebody who looks at its owner

private:
    using Cells = std::map<int, Item>;  // by position
    bool lay(Cells &cells, Item item, Store store) const;
    std::optional<Cells> with(const std::vector<Item> &goods, Store store) const;  // nothing: there is no room
    bool exchange(const Cells &rests, bool bound, const Deal &deal);
    void lie(const Item &item);  // untold; a count of 0 is an empty cell

    int freeCell(Store store = Store::Bag);  // -1: none
    int slotFor(int typeId);
    // Why something can't lie at a position; "" when it can.
    std::string whyNotAt(int typeId, int position) const;
    void clear(int position);

    Player &player_;
    bool givesBound_ = false;
};

// So many pieces of like stacks, the first ones first; none when there are not so many.
std::vector<Item> portionsOf(const std::vector<Item> &stacks, int count);

}  // namespace localserver
