/*
 * Keeps a player's items, one list in which the position tells the store and a negative position
 * means worn. Additions are first laid out in a copy of the cells, so that goods go in completely
 * or not at all; put() and clear() then change the list and tell the client. Exchanges take the
 * price out silently, run the deal and lay the price back if it fails. While a deal paid with
 * bound items runs, a shared flag makes what it gives bound too.
 */
#include "localserver/Bag.h"

#include <algorithm>
#include <utility>

#include "app/game/data/Gems.h"
#include "app/game/data/PropItem.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {

// A store is a run of positions, for some stores lengthened by cells that the character has
// bought.
struct StoreRow {
    int begin, size;
    int Character::*bought;  // further cells
    const char *full;
};
// Indexed by the value of Store, so the rows must keep the order of that enum.
constexpr StoreRow STORES[]{
    {ITEM_BAG_BEGIN, ITEM_BAG_SIZE, &Character::bagSlots, "背包已满"},
    {ITEM_DEPOT_BEGIN, ITEM_DEPOT_SIZE, &Character::depotSlots, "仓库已满"},
    {ITEM_XUANJING_BEGIN, ITEM_XUANJING_END - ITEM_XUANJING_BEGIN, nullptr, "宝石仓库已满"},
    {ITEM_TREASURE_DEPOT_BEGIN, ITEM_TREASURE_DEPOT_SIZE, nullptr, "寻宝仓库已满"},
    {ITEM_COPYDEPOT_BEGIN, ITEM_COPYDEPOT_SIZE, nullptr, "扫荡仓库已满"},
    {ITEM_KUNLUN_BEGIN, ITEM_KUNLUN_END - ITEM_KUNLUN_BEGIN, nullptr, "秘境仓库已满"},
    {ITEM_SLZTDEPOT_BEGIN, ITEM_SLZTDEPOT_END - ITEM_SLZTDEPOT_BEGIN, nullptr, "试炼仓库已满"},
};

const StoreRow &rowOf(Store store) {
    return STORES[size_t(store)];
}

// An empty slot counts as -1, so that even a piece of power 0 beats it.
int powerIn(const Item *slot) {
    return slot ? powerOf(*slot) : -1;
}

// At least 1, also for unknown types: with 0, lay() would fill cells with nothing and place none
// of the goods.
int stackLimit(int typeId) {
    const data::PropItem *item = data::propItem.find(typeId);
    return item ? std::max(item->duidie, 1) : 1;
}

// How many more of `item` a stack takes. What is bound never joins what is not.
int roomOn(const Item &stack, const Item &item) {
    bool alike = stack.type == item.type && stack.flags == item.flags && stack.durability == item.durability;
    return alike ? std::max(stackLimit(stack.type) - stack.count, 0) : 0;
}

// Clamped, because a plain cast would wrap: 40000 goes out as 32767, not as a negative number.
void writeShorts(Packet &packet, std::initializer_list<int> values) {
    for (int value : values) packet.write_short(int16_t(std::clamp<int>(value, INT16_MIN, INT16_MAX)));
}

void writeInts(Packet &packet, std::initializer_list<int> values) {
    for (int value : values) packet.write_int(value);
}

// Both forms of an item begin and go on alike.
void writeUpgrades(Packet &packet, const Item &item) {
    writeInts(packet, {item.position, item.type, item.mostDurability, item.durability, item.flags, item.level});
    writeShorts(packet, {item.prayerAc, item.prayerMac, item.prayerDc, item.prayerMc, item.prayerSc});
    writeShorts(packet, {item.upgradeAc, item.upgradeMac, item.upgradeDc, item.upgradeMc, item.upgradeSc, item.luck});
}

void writeState(Packet &packet, const Item &item) {
    writeShorts(packet, {item.protect, item.hp, item.mp});
    writeInts(packet, {item.created, addedPower(item), item.count, item.state});
    packet.write_string(item.text);
}

// A value that holds until the end of a block.
class Meanwhile {
public:
    // The destructor puts the earlier value back, also when an exception leaves the block, so
    // nested uses unwind in order.
    Meanwhile(bool &flag, bool value) : flag_(flag), before_(std::exchange(flag, value)) {}
    Meanwhile(const Meanwhile &) = delete;
    ~Meanwhile() { flag_ = before_; }

private:
    bool &flag_;
    const bool before_;
};

}  // namespace

// The order of the writes is the packet's format. The reason stands between the two common parts,
// and the five values at the end are missing in shown().
Packet Bag::change(const Item &item, Reason reason) {
    Packet packet(NetProtocol::cNotifyItemChange);
    writeUpgrades(packet, item);
    packet.write_int(reason);
    writeState(packet, item);
    writeInts(packet, {item.accuracy, item.critical, item.evasion, item.criticalDamage, item.criticalDefence});
    return packet;
}

Packet Bag::shown(const Item &item) {
    Packet packet = Packet::make(NetProtocol::cNotifyInfoItemChange, 0);
    writeUpgrades(packet, item);
    writeState(packet, item);
    return packet;
}

// Fixed bounds, independent of the character; isIn() adds the bought cells.
bool Bag::isInBag(int position) {
    return position >= ITEM_BAG_BEGIN && position < ITEM_BAG_END;
}

bool Bag::isIn(Store store, int position) const {
    const StoreRow &row = rowOf(store);
    return position >= row.begin && position - row.begin < row.size + (row.bought ? player_.me.*row.bought : 0);
}

// The pointer goes into the item list and holds only until something is added or erased. Copy the
// item before calling put() or clear().
Item *Bag::at(int position) {
    for (Item &item : player_.me.items)
        if (item.position == position) return &item;
    return nullptr;
}

// A bound stack goes before a free one, so takeKind() uses up bound items first; among equals the
// first in the list wins.
Item *Bag::find(int typeId, Store store) {
    Item *found = nullptr;
    for (Item &item : player_.me.items)
        if (item.type == typeId && isIn(store, item.position) && (!found || isBound(item) > isBound(*found)))
            found = &item;
    return found;
}

int Bag::count(int typeId, Store store) {
    int count = 0;
    for (const Item &item : player_.me.items)
        if (item.type == typeId && isIn(store, item.position)) count += item.count;
    return count;
}

std::vector<Item> Bag::itemsIn(Store store) const {
    std::vector<Item> items;
    for (const Item &item : player_.me.items)
        if (isIn(store, item.position)) items.push_back(item);
    // The list itself has no order by position; portions() and moveAll() rely on this sorting to
    // go cell by cell.
    std::sort(items.begin(), items.end(), [](const Item &a, const Item &b) { return a.position < b.position; });
    return items;
}

int Bag::freeCell(Store store) {
    // isIn() ends the loop behind the last cell, bought ones included; -1 means full.
    for (int position = rowOf(store).begin; isIn(store, position); ++position)
        if (!at(position)) return position;
    return -1;
}

int Bag::freeCells(Store store) {
    int cells = 0;
    for (int position = rowOf(store).begin; isIn(store, position); ++position) cells += !at(position);
    return cells;
}

// Onto its like first, then into empty cells. False: some of it is left over.
bool Bag::lay(Cells &cells, Item item, Store store) const {
    // With a limit of 99, 150 pieces meeting a stack of 80 become 19 on that stack, then 99 and 32
    // in two empty cells. On false, `cells` is already partly filled and must be thrown away.
    int left = item.count;
    for (auto &[position, stack] : cells) {
        const int more = isIn(store, position) ? std::min(left, roomOn(stack, item)) : 0;
        stack.count += more;
        left -= more;
    }
    for (int position = rowOf(store).begin; left > 0 && isIn(store, position); ++position) {
        if (cells.contains(position)) continue;
        item.position = position;
        item.count = std::min(left, stackLimit(item.type));
        left -= item.count;
        cells.emplace(position, item);
    }
    return left <= 0;
}

// Shows how the cells would look with all the goods in them, without changing the bag. The goods
// share one set of cells, so two that each fit alone can still fail together.
std::optional<Bag::Cells> Bag::with(const std::vector<Item> &goods, Store store) const {
    Cells cells;
    for (const Item &item : player_.me.items) cells.emplace(item.position, item);
    for (Item item : goods) {
        if (givesBound_) item.flags |= ITEM_FLAG_BIND;
        const bool isGem = store == Store::Bag && data::xj_data.find(item.type);
        // A gem meant for the bag goes to the gem store if all of it fits there, otherwise to the
        // bag, not split between them. The attempt runs on a copy because a failed lay() leaves
        // traces.
        if (Cells withGem = cells; isGem && lay(withGem, item, Store::Gems)) {
            cells = std::move(withGem);
        } else if (!lay(cells, item, store)) {
            return std::nullopt;
        }
    }
    return cells;
}

bool Bag::fits(const std::vector<Item> &goods, Store store) const {
    return with(goods, store).has_value();
}

bool Bag::hasRoomFor(int typeId, int count, Store store) {
    return hasRoomFor(makeItem(typeId, count), store);
}

bool Bag::hasRoomFor(const Item &item, Store store) {
    const bool has = fits({item}, store);
    // fits() asks silently; this one also alerts the player, so call it once per action.
    if (!has) player_.alert(rowOf(store).full);
    return has;
}

void Bag::put(Item item, Reason reason) {
    // Some items become bound by being worn; this has to happen before the item is stored and
    // sent.
    if (item.position < 0 && (item.flags & ITEM_FLAG_BIND_WORN)) item.flags |= ITEM_FLAG_BIND;
    Item *there = at(item.position);
    if (there) {
        *there = item;
    } else {
        player_.me.items.push_back(item);
    }
    // Sent after the list has changed; worn positions also change the character's looks.
    player_.send(change(item, reason));
    if (item.position < 0) player_.changeClothes();
}

void Bag::clear(int position) {
    std::erase_if(player_.me.items, [position](const Item &item) { return item.position == position; });
    // A count of 0 tells the client that the cell is empty. It is sent even if nothing lay there,
    // which exchange() relies on.
    player_.send(change({.position = position, .count = 0}, PLAIN));
    if (position < 0) player_.changeClothes();
}

bool Bag::addTo(Store store, int typeId, int count, Reason reason) {
    return give(makeItem(typeId, count), store, reason);
}

bool Bag::give(Item item, Store store, Reason reason) {
    if (!hasRoomFor(item, store)) return false;
    if (!item.created) item.created = int(calendarOf(player_).seconds());
    // Has a value, since hasRoomFor() has just asked the same; the creation time set in between
    // plays no part in stacking.
    const Cells cells = *with({item}, store);
    // Only cells that are new or whose count grew are stored and sent; the rest of the layout is
    // what already lies there.
    for (const auto &[position, stack] : cells)
        if (const Item *before = at(position); !before || before->count != stack.count) put(stack, reason);
    return true;
}

// Takes the whole count or nothing; a count below 1 is refused.
bool Bag::take(int position, int count) {
    Item *item = at(position);
    if (!item || count < 1 || item->count < count) return false;
    if (item->count == count) {
        clear(position);
    } else {
        Item rest = *item;
        rest.count -= count;
        put(rest);
    }
    return true;
}

bool Bag::takeKind(int typeId, int count, Store store) {
    // Checked first so that nothing is taken when there is too little, and so that find() has a
    // stack to return on each round of the loop.
    if (this->count(typeId, store) < count) return false;
    while (count > 0) {
        Item *item = find(typeId, store);
        int taken = std::min(item->count, count);
        take(item->position, taken);
        count -= taken;
    }
    return true;
}

// --- something for something else

std::vector<Item> Bag::portions(int typeId, int count) const {
    // Avoids mixing, since one bound portion makes the whole deal bound. For 5 pieces, 3 bound and
    // 6 free give 5 free ones; 3 bound and 4 free give 3 bound and 2 free.
    std::vector<Item> stacks = itemsIn(Store::Bag), gems = itemsIn(Store::Gems);
    stacks.insert(stacks.end(), gems.begin(), gems.end());
    std::erase_if(stacks, [typeId](const Item &item) { return item.type != typeId; });
    // Stable, so within bound and free the bag's cells still come before the gem store's.
    const auto free = std::stable_partition(stacks.begin(), stacks.end(), isBound);
    for (const std::vector<Item> &alike : {std::vector(stacks.begin(), free), std::vector(free, stacks.end())})
        if (std::vector<Item> enough = portionsOf(alike, count); !enough.empty()) return enough;
    return portionsOf(stacks, count);
}

bool Bag::trade(const std::vector<Item> &portions, const Deal &deal) {
    Cells rests;
    for (const Item &portion : portions) {
        const Item *there = at(portion.position);
        if (!there) return false;
        // Portions of one cell add up, as emplace keeps the rest already there: two portions of 3
        // from a stack of 5 leave -1, and the trade is refused before anything has changed.
        Item &rest = rests.emplace(portion.position, *there).first->second;
        rest.count -= portion.count;
        if (rest.count < 0) return false;
    }
    return exchange(rests, std::ranges::any_of(portions, isBound), deal);
}

bool Bag::tradeAllBut(const Item &rest, const Deal &deal) {
    // `rest` is what stays in its cell, and something must lie there already, because exchange()
    // reads that cell unchecked.
    return exchange({{rest.position, rest}}, isBound(rest), deal);
}

void Bag::apart(const std::function<void()> &event) {
    // For goods inside a deal that don't come from its price: they aren't bound because of it.
    const Meanwhile meanwhile(givesBound_, false);
    event();
}

// The client hears of a cell once all is done. What has come into one that was emptied has been told already.
bool Bag::exchange(const Cells &rests, bool bound, const Deal &deal) {
    // The price leaves first, so that the deal can use the cells it frees. The old items are kept
    // whole for taking back.
    std::vector<Item> given;
    for (const auto &[position, rest] : rests) {
        given.push_back(*at(position));
        lie(rest);
    }
    // Restores just the cells of the price. Anything else that a deal has changed stays, so a deal
    // must refuse before it gives.
    const auto takeBack = [&] {
        for (const Item &item : given) lie(item);
        return false;
    };
    try {
        // A deal inside a bound one stays bound, even if its own price is free.
        const Meanwhile meanwhile(givesBound_, bound || givesBound_);
        if (!deal()) return takeBack();
    } catch (...) {
        takeBack();
        throw;
    }
    for (const Item &item : given) {
        // Three cases: a cell still empty is cleared at the client, one with a rest is sent as it
        // is now, and one that was emptied and filled again was already sent by put().
        if (const Item *now = at(item.position); !now) {
            clear(item.position);
        } else if (rests.at(item.position).count > 0) {
            player_.send(change(*now, PLAIN));
        }
    }
    return true;
}

// The silent counterpart of put() and clear(): no packet and no change of clothes, so the caller
// has to tell the client.
void Bag::lie(const Item &item) {
    std::erase_if(player_.me.items, [&item](const Item &other) { return other.position == item.position; });
    if (item.count > 0) player_.me.items.push_back(item);
}

// --- moving

bool Bag::moveTo(Store store, int position, Reason reason) {
    if (!at(position) || isIn(store, position)) return false;
    // A copy, because trade() takes the original out before give() looks for room. If the target
    // is full, give() alerts and the item returns to its cell.
    const Item item = *at(position);
    return trade({item}, [&] { return give(item, store, reason); });
}

// What doesn't fit stays, and is told of once.
int Bag::moveAll(Store from, Store to) {
    int moved = 0;
    std::optional<Item> left;
    for (const Item &item : itemsIn(from)) {
        // Asked here because moveTo() would alert for each item that doesn't fit.
        if (!fits({item}, to)) {
            left = item;
        } else if (moveTo(to, item.position)) {
            ++moved;
        }
    }
    // Called for its alert alone.
    if (left) hasRoomFor(*left, to);
    return moved;
}

// An empty string means allowed. For worn positions the reason of whyNotWorn() goes first; storage
// cells of the three stores named here take any type, other positions need a fitting slot.
std::string Bag::whyNotAt(int typeId, int position) const {
    bool takes = isIn(Store::Bag, position) || isIn(Store::Warehouse, position) || isIn(Store::Gems, position);
    std::string refusal = position < 0 ? whyNotWorn(player_.me, typeId) : "";
    return refusal.empty() && !takes && !fitsSlot(typeId, position) ? "位置不符" : refusal;
}

bool Bag::move(int from, int to) {
    Item *moved = at(from), *other = at(to);
    if (!moved || from == to) return false;
    std::string refusal = whyNotAt(moved->type, to);
    // A swap must be allowed both ways, or a worn piece could be exchanged for one that can't be
    // worn.
    if (refusal.empty() && other) refusal = whyNotAt(other->type, from);
    if (!refusal.empty()) {
        player_.alert(refusal);
        return false;
    }

    // Both items are copied before the first put() or clear(), which overwrite or erase what the
    // pointers show.
    Item first = *moved;
    first.position = to;
    if (other) {
        Item second = *other;
        second.position = from;
        put(second);
    } else {
        clear(from);
    }
    put(first);
    if (to < 0) did(player_, "put on", to);
    return true;
}

// Of two slots the empty one, else the one with the weaker piece.
int Bag::slotFor(int typeId) {
    // The second slot of a pair lies one position below the first. With 50 in the first and
    // nothing in the second, -1 < 50 picks the second; equal power or two empty slots pick the
    // first.
    const int first = wornPosition(typeId), second = first - 1;
    return fitsSlot(typeId, second) && powerIn(at(second)) < powerIn(at(first)) ? second : first;
}

void Bag::wear(int position) {
    // What was worn there swaps into the cell that the new piece came from.
    if (const Item *item = at(position)) move(position, slotFor(item->type));
}

bool Bag::isBetterThanWorn(const Item &piece) {
    const data::PropItem *row = data::propItem.find(piece.type);
    // Compared with the slot that wear() would choose, and equal power isn't better. The namespace
    // is named because Bag::fits would hide the free function.
    return row && localserver::fits(player_.me, *row) && powerOf(piece) > powerIn(at(slotFor(piece.type)));
}

void Bag::takeOff(int wornPosition) {
    if (wornPosition >= 0 || !at(wornPosition)) return;
    // Looked for first, so that the piece goes to an empty cell and move() doesn't swap.
    const int cell = freeCell();
    if (cell < 0) return player_.alert(rowOf(Store::Bag).full);
    move(wornPosition, cell);
}

void Bag::split(int position, int count) {
    const Item *item = at(position);
    // At least one piece has to stay behind, so splitting off the whole stack is refused.
    if (!item || !isInBag(position) || count < 1 || item->count <= count) return;
    const int cell = freeCell();
    if (cell < 0) return player_.alert(rowOf(Store::Bag).full);
    // Copied before take(), which rewrites the original stack.
    Item part = *item;
    part.position = cell;
    part.count = count;
    take(position, count);
    put(part);
}

// Like stacks fill each other up, the named one first.
void Bag::foldUp(int position) {
    if (!at(position) || !isInBag(position)) return;
    std::vector<Item> stacks{*at(position)};
    // Full stacks are left out, as they have nothing to gain; the named one is in the list
    // regardless.
    for (const Item &other : itemsIn(Store::Bag))
        if (other.position != position && roomOn(other, stacks.front()) > 0) stacks.push_back(other);

    int left = 0;
    for (const Item &stack : stacks) left += stack.count;
    for (Item stack : stacks) {
        // With a limit of 99, stacks of 60, 50 and 30 hold 140: the first becomes 99, the second
        // 41, and the third 0 and is cleared. A stack already above the limit isn't cut down to it
        // while enough is left.
        const int before = std::exchange(stack.count, std::min(left, std::max(stack.count, stackLimit(stack.type))));
        left -= stack.count;
        if (stack.count == 0) {
            clear(stack.position);
        } else if (stack.count != before) {
            put(stack);
        }
    }
}

// Each portion is a copy that keeps its position, so trade() can find the stack: 5 out of stacks
// of 3 and 4 are 3 and 2. Too few in all give an empty list, not a partial one.
std::vector<Item> portionsOf(const std::vector<Item> &stacks, int count) {
    std::vector<Item> portions;
    for (Item stack : stacks) {
        stack.count = std::min(stack.count, count);
        portions.push_back(stack);
        count -= stack.count;
        if (count == 0) return portions;
    }
    return {};
}

}  // namespace localserver
