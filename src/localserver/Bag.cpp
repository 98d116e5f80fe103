#include "localserver/Bag.h"

#include <algorithm>
#include <utility>

#include "app/game/data/Gems.h"
#include "app/game/data/PropItem.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace resmng;

namespace {

struct StoreRow {
    int begin, size;
    int Character::*bought;  // further cells
    const char *full;
};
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

int stackLimit(int typeId) {
    const data::PropItem *item = data::propItem.find(typeId);
    return item ? std::max(item->duidie, 1) : 1;
}

// How many more of `item` a stack takes. What is bound never joins what is not.
int roomOn(const Item &stack, const Item &item) {
    bool alike = stack.type == item.type && stack.flags == item.flags && stack.durability == item.durability;
    return alike ? std::max(stackLimit(stack.type) - stack.count, 0) : 0;
}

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
    writeInts(packet, {item.created, item.power, item.count, item.state});
    packet.write_string(item.text);
}

}  // namespace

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

bool Bag::isInBag(int position) {
    return position >= ITEM_BAG_BEGIN && position < ITEM_BAG_END;
}

bool Bag::isIn(Store store, int position) const {
    const StoreRow &row = rowOf(store);
    return position >= row.begin && position - row.begin < row.size + (row.bought ? player_.me.*row.bought : 0);
}

Item *Bag::at(int position) {
    for (Item &item : player_.me.items)
        if (item.position == position) return &item;
    return nullptr;
}

Item *Bag::find(int typeId, Store store) {
    for (Item &item : player_.me.items)
        if (item.type == typeId && isIn(store, item.position)) return &item;
    return nullptr;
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
    std::sort(items.begin(), items.end(), [](const Item &a, const Item &b) { return a.position < b.position; });
    return items;
}

int Bag::freeCell(Store store) {
    for (int position = rowOf(store).begin; isIn(store, position); ++position)
        if (!at(position)) return position;
    return -1;
}

int Bag::freeCells(Store store) {
    int cells = 0;
    for (int position = rowOf(store).begin; isIn(store, position); ++position) cells += !at(position);
    return cells;
}

bool Bag::hasRoomFor(int typeId, int count, Store store) {
    return hasRoomFor(makeItem(typeId, count), store);
}

bool Bag::hasRoomFor(const Item &item, Store store) {
    const bool has = cellsFor(item, store) <= freeCells(store);
    if (!has) player_.alert(rowOf(store).full);
    return has;
}

int Bag::cellsFor(const Item &item, Store store) const {
    int64_t left = item.count;
    for (const Item &stack : itemsIn(store)) left -= roomOn(stack, item);
    const int limit = stackLimit(item.type);
    return int((std::max<int64_t>(left, 0) + limit - 1) / limit);
}

void Bag::put(Item item, Reason reason) {
    if (item.position < 0 && (item.flags & ITEM_FLAG_BIND_WORN)) item.flags |= ITEM_FLAG_BIND;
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

bool Bag::addTo(Store store, int typeId, int count, Reason reason) {
    return give(makeItem(typeId, count), store, reason);
}

// A gem goes to its own store. When that is full it takes the room in the bag, which whoever gives has made sure of.
bool Bag::give(Item item, Store store, Reason reason) {
    const bool isGem = store == Store::Bag && data::xj_data.find(item.type);
    if (isGem && cellsFor(item, Store::Gems) <= freeCells(Store::Gems)) store = Store::Gems;
    if (!hasRoomFor(item, store)) return false;
    if (!item.created) item.created = int(calendarOf(player_).seconds());
    int left = item.count;
    for (Item stack : itemsIn(store)) {
        const int more = std::min(left, roomOn(stack, item));
        if (more <= 0) continue;
        stack.count += more;
        left -= more;
        put(stack, reason);
    }
    while (left > 0) {
        item.position = freeCell(store);
        item.count = std::min(left, stackLimit(item.type));
        left -= item.count;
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

bool Bag::takeKind(int typeId, int count, Store store) {
    if (this->count(typeId, store) < count) return false;
    while (count > 0) {
        Item *item = find(typeId, store);
        int taken = std::min(item->count, count);
        take(item->position, taken);
        count -= taken;
    }
    return true;
}

bool Bag::moveTo(Store store, int position, Reason reason) {
    if (!at(position) || isIn(store, position)) return false;
    const Item item = *at(position);
    if (!hasRoomFor(item, store)) return false;
    clear(position);
    return give(item, store, reason);
}

int Bag::moveAll(Store from, Store to) {
    int moved = 0;
    for (const Item &item : itemsIn(from)) {
        if (!moveTo(to, item.position)) break;
        ++moved;
    }
    return moved;
}

std::string Bag::whyNotAt(int typeId, int position) const {
    bool takes = isIn(Store::Bag, position) || isIn(Store::Warehouse, position) || isIn(Store::Gems, position);
    std::string refusal = position < 0 ? whyNotWorn(player_.me, typeId) : "";
    return refusal.empty() && !takes && !fitsSlot(typeId, position) ? "位置不符" : refusal;
}

bool Bag::move(int from, int to) {
    Item *moved = at(from), *other = at(to);
    if (!moved || from == to) return false;
    std::string refusal = whyNotAt(moved->type, to);
    if (refusal.empty() && other) refusal = whyNotAt(other->type, from);
    if (!refusal.empty()) {
        player_.alert(refusal);
        return false;
    }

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

void Bag::wear(int position) {
    const Item *item = at(position);
    if (!item) return;
    int slot = wornPosition(item->type);
    bool second = at(slot) && !at(slot - 1) && fitsSlot(item->type, slot - 1);
    move(position, second ? slot - 1 : slot);
}

void Bag::takeOff(int wornPosition) {
    if (wornPosition >= 0 || !at(wornPosition)) return;
    const int cell = freeCell();
    if (cell < 0) return player_.alert(rowOf(Store::Bag).full);
    move(wornPosition, cell);
}

void Bag::split(int position, int count) {
    const Item *item = at(position);
    if (!item || !isInBag(position) || count < 1 || item->count <= count) return;
    const int cell = freeCell();
    if (cell < 0) return player_.alert(rowOf(Store::Bag).full);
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
    for (const Item &other : itemsIn(Store::Bag))
        if (other.position != position && roomOn(other, stacks.front()) > 0) stacks.push_back(other);

    int left = 0;
    for (const Item &stack : stacks) left += stack.count;
    for (Item stack : stacks) {
        const int before = std::exchange(stack.count, std::min(left, std::max(stack.count, stackLimit(stack.type))));
        left -= stack.count;
        if (stack.count == 0) {
            clear(stack.position);
        } else if (stack.count != before) {
            put(stack);
        }
    }
}

}  // namespace localserver
