#include "localserver/Bag.h"

#include <algorithm>

#include "app/game/data/PropItem.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {

bool isInBag(int position) {
    return position >= ITEM_BAG_BEGIN && position < ITEM_BAG_END;
}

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

int Bag::freeCell() {
    int end = std::min(ITEM_BAG_BEGIN + ITEM_BAG_SIZE + player_.me.bagSlots, ITEM_BAG_END);
    for (int position = ITEM_BAG_BEGIN; position < end; ++position)
        if (!at(position)) return position;
    return -1;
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
        if (item.position < 0) {
            player_.alert("背包已满");
            return false;
        }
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

bool Bag::move(int from, int to) {
    Item *moved = at(from), *other = at(to);
    if (!moved || from == to) return false;
    if (to < 0) {
        std::string refusal = whyNotWorn(player_.me, moved->type);
        bool fits = to == wornPosition(moved->type) || to == wornPosition(moved->type) - 1;
        if (refusal.empty() && !fits) refusal = "位置不符";
        if (!refusal.empty()) return player_.alert(refusal), false;
    }
    if (from < 0 && other && !whyNotWorn(player_.me, other->type).empty()) return false;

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
    bool twice = slot == ITEM_RING1_POSITION || slot == ITEM_GLOVE1_POSITION;
    move(position, twice && at(slot) && !at(slot - 1) ? slot - 1 : slot);
}

void Bag::takeOff(int wornPosition) {
    int cell = freeCell();
    if (wornPosition >= 0 || !at(wornPosition)) return;
    cell < 0 ? player_.alert("背包已满") : void(move(wornPosition, cell));
}

void Bag::split(int position, int count) {
    int cell = freeCell();
    if (cell < 0) return player_.alert("背包已满");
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
