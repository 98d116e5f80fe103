#include "localserver/Bag.h"

#include <algorithm>

#include "app/game/data/PropItem.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {

constexpr const char *BAG_FULL = "背包已满";

int stackLimit(int typeId) {
    const data::PropItem *item = data::propItem.find(typeId);
    return item ? std::max(item->duidie, 1) : 1;
}

}  // namespace

Packet Bag::change(const Item &item, Reason reason) {
    Packet packet = Packet::make(NetProtocol::cNotifyItemChange, item.position, item.type, item.mostDurability,
                                 item.durability, item.flags, item.level);
    for (int i = 0; i < 10; ++i) packet.write_short(0);  // prayer and strengthening, of five kinds each
    packet.write_short(int16_t(item.luck)).write_int(reason);
    packet.write_short(0).write_short(0).write_short(0);  // protection, HP, MP
    packet.write_int(item.created).write_int(0).write_int(item.count).write_int(item.state).write_string(item.text);
    for (int i = 0; i < 5; ++i) packet.write_int(0);
    return packet;
}

Item *Bag::at(int position) {
    for (Item &item : player_.me.items)
        if (item.position == position) return &item;
    return nullptr;
}

bool Bag::isInBag(int position) {
    return position >= ITEM_BAG_BEGIN && position < ITEM_BAG_END;
}

Item *Bag::find(int typeId) {
    for (Item &item : player_.me.items)
        if (item.type == typeId && isInBag(item.position)) return &item;
    return nullptr;
}

int Bag::count(int typeId) {
    int count = 0;
    for (const Item &item : player_.me.items)
        if (item.type == typeId && isInBag(item.position)) count += item.count;
    return count;
}

int Bag::end() const {
    return std::min(ITEM_BAG_BEGIN + ITEM_BAG_SIZE + player_.me.bagSlots, ITEM_BAG_END);
}

int Bag::freeCell() {
    for (int position = ITEM_BAG_BEGIN; position < end(); ++position)
        if (!at(position)) return position;
    return -1;
}

int Bag::freeCells() {
    int cells = 0;
    for (int position = ITEM_BAG_BEGIN; position < end(); ++position) cells += !at(position);
    return cells;
}

bool Bag::hasRoomFor(int typeId, int count) {
    const int limit = stackLimit(typeId);
    int64_t room = int64_t(freeCells()) * limit;
    for (const Item &item : player_.me.items)
        if (item.type == typeId && isInBag(item.position)) room += std::max(limit - item.count, 0);
    if (room < count) player_.alert(BAG_FULL);
    return room >= count;
}

void Bag::put(Item item, Reason reason) {
    Item *there = at(item.position);
    if (there) {
        *there = item;
    } else {
        player_.me.items.push_back(item);
    }
    player_.send(change(item, reason));
    if (item.position < 0) player_.changeClothes();
}

void Bag::clear(int position) {
    std::erase_if(player_.me.items, [position](const Item &item) { return item.position == position; });
    player_.send(change({.position = position, .count = 0}, PLAIN));
    if (position < 0) player_.changeClothes();
}

bool Bag::add(int typeId, int count, Reason reason) {
    if (!hasRoomFor(typeId, count)) return false;
    const int limit = stackLimit(typeId);
    for (size_t i = 0; i < player_.me.items.size() && count > 0; ++i) {
        Item item = player_.me.items[i];
        if (item.type != typeId || !isInBag(item.position) || item.count >= limit) continue;
        int more = std::min(count, limit - item.count);
        item.count += more;
        count -= more;
        put(item, reason);
    }
    while (count > 0) {
        Item item = makeItem(typeId, std::min(count, limit));
        item.position = freeCell();
        count -= item.count;
        put(item, reason);
    }
    return true;
}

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

bool Bag::takeKind(int typeId, int count) {
    if (this->count(typeId) < count) return false;
    while (count > 0) {
        Item *item = find(typeId);
        int taken = std::min(item->count, count);
        take(item->position, taken);
        count -= taken;
    }
    return true;
}

// Everything can be taken out of the other stores, and nothing put in: they hold prizes.
std::string Bag::whyNotAt(int typeId, int position) const {
    auto within = [position](int begin, int end) { return position >= begin && position < end; };
    bool takes = within(ITEM_BAG_BEGIN, end()) || within(ITEM_DEPOT_BEGIN, ITEM_DEPOT_END + player_.me.depotSlots) ||
                 within(ITEM_XUANJING_BEGIN, ITEM_XUANJING_END);
    std::string refusal = position < 0 ? whyNotWorn(player_.me, typeId) : "";
    return refusal.empty() && !takes && !fitsSlot(typeId, position) ? "位置不符" : refusal;
}

bool Bag::move(int from, int to) {
    Item *moved = at(from), *other = at(to);
    if (!moved || from == to) return false;
    std::string refusal = whyNotAt(moved->type, to);
    if (refusal.empty() && other) refusal = whyNotAt(other->type, from);
    if (!refusal.empty()) return player_.alert(refusal), false;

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
    return true;
}

void Bag::wear(int position) {
    const Item *item = at(position);
    if (!item) return;
    int slot = wornPosition(item->type);
    bool second = at(slot) && !at(slot - 1) && fitsSlot(item->type, slot - 1);
    move(position, second ? slot - 1 : slot);
}

void Bag::takeOff(int wornPosition) {
    int cell = freeCell();
    if (wornPosition >= 0 || !at(wornPosition)) return;
    cell < 0 ? player_.alert(BAG_FULL) : void(move(wornPosition, cell));
}

void Bag::split(int position, int count) {
    int cell = freeCell();
    if (cell < 0) return player_.alert(BAG_FULL);
    Item *item = at(position);
    if (!item || count < 1 || item->count <= count) return;
    Item part = *item;
    part.position = cell;
    part.count = count;
    take(position, count);
    put(part);
}

void Bag::foldUp(int position) {
    Item *target = at(position);
    if (!target) return;
    Item sum = *target;
    for (size_t i = 0; i < player_.me.items.size();) {
        const Item other = player_.me.items[i];
        int room = stackLimit(sum.type) - sum.count;
        bool joins = other.type == sum.type && other.position != position && isInBag(other.position) && room > 0;
        if (!joins) {
            ++i;
            continue;
        }
        int moved = std::min(room, other.count);
        sum.count += moved;
        take(other.position, moved);
    }
    put(sum);
}

}  // namespace localserver
