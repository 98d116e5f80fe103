/*
 * Turns lists of prizes into items in a store and quantities on the character. Each reward is
 * first looked up by name among the quantities, and only then treated as an item by its type id.
 * give() asks hasRoomFor() about the whole list before it hands out anything, while giveSurely()
 * hands out what it can and leaves the rest to owe(). Such debts are kept with the character, and
 * payDebts() tries them again on every tick.
 */
#include "localserver/Rewards.h"

#include <algorithm>

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "engine/core/Log.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

// Keeps a 64-bit count within an int. amountOf() also raises negative counts to 0.
constexpr int64_t MOST_AT_ONCE = 1'000'000'000;

// What is given for something bound is bound, money too.
Money paidIn(const Player &player, Money kind) {
    if (!player.bag.givesBound()) return kind;
    return kind == GOLD ? BOUND_GOLD : kind == INGOTS ? BOUND_INGOTS : kind;
}

template <Money kind>
void earn(Player &player, int amount) {
    player.earn(paidIn(player, kind), amount);
}

template <Money kind>
bool fitsPurse(Player &player, int amount) {
    // Goes through paidIn() just as earn() does, so the purse that is asked is the one that gets
    // filled.
    return player.hasRoomFor(paidIn(player, kind), amount);
}

void learn(Player &player, int amount) {
    player.gainExperience(amount);
}

// Experience has no room check, so it never refuses a list.
const Quantities quantities{
    {"金币", earn<GOLD>, fitsPurse<GOLD>},
    {"元宝", earn<INGOTS>, fitsPurse<INGOTS>},
    {"绑定元宝", earn<BOUND_INGOTS>, fitsPurse<BOUND_INGOTS>},
    {"绑定金币", earn<BOUND_GOLD>, fitsPurse<BOUND_GOLD>},
    {"金币(绑定)", earn<BOUND_GOLD>, fitsPurse<BOUND_GOLD>},
    {"经验", learn},
    {"经验值", learn},
};

const Quantity *quantityOf(const Reward &reward) {
    return Quantities::find([&reward](const Quantity &row) { return row.name == reward.name; });
}

struct Owed {
    static constexpr const char *KEY = "owed items";
    std::vector<Item> items;
    // Whether the player has heard of the present debts; it keeps payDebts() from repeating the
    // alert every tick.
    bool told = false;
    DATA_FIELDS(items, told)
};

int amountOf(const Reward &reward) {
    return int(std::clamp<int64_t>(reward.count, 0, MOST_AT_ONCE));
}

bool isItem(const Reward &reward) {
    const bool is = data::propItem.find(reward.typeId);
    if (!is) engine::logError("server: there is no prize \"%s\" (%d)", reward.name.c_str(), reward.typeId);
    return is;
}

Item itemOf(const Reward &reward) {
    Item item = makeItem(reward.typeId, amountOf(reward));
    if (reward.bound) item.flags |= resmng::ITEM_FLAG_BIND;
    return item;
}

// It tells of them a moment later: a toast goes with the map that is just left.
void payDebts(Player &player) {
    Owed &owed = kept<Owed>(player);
    if (owed.items.empty()) return;
    // Each item is tried by itself against the bag as the earlier ones left it, so one that
    // doesn't fit doesn't hold up those behind it.
    std::erase_if(owed.items, [&](const Item &item) { return player.bag.fits({item}) && player.bag.give(item); });
    if (owed.items.empty()) {
        // This also resets told, so that a later debt is announced again.
        owed = {};
    } else if (!std::exchange(owed.told, true)) {
        player.alert("背包已满，" + std::to_string(owed.items.size()) + "件奖励将在有空位时放入背包");
    }
}

const Ticks ticks{{payDebts}};

}  // namespace

Reward::Reward(std::string_view name, int64_t count) : name(name), count(count) {
    // typeId stays 0 for a name that no item has, as with quantities.
    if (const resmng::SimpleItem *item = resmng::simpleItem(name)) typeId = item->type_id;
}

Reward::Reward(int typeId, int64_t count, bool bound) : typeId(typeId), count(count), bound(bound) {
    if (const data::PropItem *item = data::propItem.find(typeId)) name = item->name;
}

Rewards asBound(Rewards rewards) {
    for (Reward &reward : rewards) reward.bound = true;
    return rewards;
}

std::vector<Item> portionsOf(Player &player, const Rewards &costs) {
    std::vector<Item> all;
    for (const Reward &cost : costs) {
        const std::vector<Item> some = player.bag.portions(cost.typeId, amountOf(cost));
        // One cost that can't be met voids the whole list. An empty list of costs gives the same
        // empty answer.
        if (some.empty()) return {};
        all.insert(all.end(), some.begin(), some.end());
    }
    return all;
}

bool hasRoomFor(Player &player, const Rewards &rewards, Store store) {
    std::vector<Item> items;
    for (const Reward &reward : rewards) {
        if (const Quantity *quantity = quantityOf(reward)) {
            if (quantity->hasRoomFor && !quantity->hasRoomFor(player, amountOf(reward))) return false;
            continue;
        }
        if (!isItem(reward)) return false;
        items.push_back(itemOf(reward));
    }
    // The items are tested together: with one free slot, two prizes that need a slot each would
    // both pass alone.
    if (player.bag.fits(items, store)) return true;
    player.alert(store == Store::Bag ? "背包空间不足，请先整理" : "仓库空间不足，请先清理");
    return false;
}

// Items first: a quantity can bring a level, and whoever hears of that may fill the bag.
bool give(Player &player, const Rewards &rewards, Store store, Bag::Reason reason) {
    if (!hasRoomFor(player, rewards, store)) return false;
    for (const Reward &reward : rewards)
        if (!quantityOf(reward)) player.bag.give(itemOf(reward), store, reason);
    for (const Reward &reward : rewards)
        if (const Quantity *quantity = quantityOf(reward); quantity && reward.count > 0)
            quantity->add(player, amountOf(reward));
    return true;
}

// No purse is asked here, so money beyond the limit is cut off by Player::shift(). An unknown
// prize is logged and skipped, and the others still arrive.
void giveSurely(Player &player, const Rewards &rewards) {
    for (const Reward &reward : rewards) {
        if (const Quantity *quantity = quantityOf(reward)) {
            quantity->add(player, amountOf(reward));
        } else if (isItem(reward) && !(player.bag.fits({itemOf(reward)}) && player.bag.give(itemOf(reward)))) {
            owe(player.me, {reward});
        }
    }
}

void owe(Character &character, const Rewards &items) {
    Owed &owed = kept<Owed>(character);
    for (const Reward &item : items) owed.items.push_back(itemOf(item));
    // The list has grown, so the player is told again if the next tick can't empty it.
    owed.told = false;
}

}  // namespace localserver
