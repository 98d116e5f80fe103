#include "localserver/Rewards.h"

#include <algorithm>
#include <map>

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "engine/core/Log.h"
#include "localserver/Growth.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr int64_t MOST_AT_ONCE = 1'000'000'000;

template <Money kind>
void earn(Player &player, int amount) {
    player.earn(kind, amount);
}

void learn(Player &player, int amount) {
    player.gainExperience(amount);
}

const Quantities quantities{
    {"金币", earn<GOLD>},
    {"元宝", earn<INGOTS>},
    {"绑定元宝", earn<BOUND_INGOTS>},
    {"绑定金币", earn<BOUND_GOLD>},
    {"金币(绑定)", earn<BOUND_GOLD>},
    {"经验", learn},
    {"经验值", learn},
};

const Quantity *quantityOf(const Reward &reward) {
    return Quantities::find([&reward](const Quantity &row) { return row.name == reward.name; });
}

int amountOf(const Reward &reward) {
    return int(std::clamp<int64_t>(reward.count, 0, MOST_AT_ONCE));
}

Item itemOf(int typeId, int64_t count, bool bound) {
    Item item = makeItem(typeId, int(std::min(count, MOST_AT_ONCE)));
    if (bound) item.flags |= resmng::ITEM_FLAG_BIND;
    return item;
}

}  // namespace

Reward::Reward(std::string_view name, int64_t count) : name(name), count(count) {
    if (const resmng::SimpleItem *item = resmng::simpleItem(name)) typeId = item->type_id;
}

Reward::Reward(int typeId, int64_t count, bool bound) : typeId(typeId), count(count), bound(bound) {
    if (const data::PropItem *item = data::propItem.find(typeId)) name = item->name;
}

bool hasRoomFor(Player &player, const Rewards &rewards, Store store) {
    std::map<std::pair<int, bool>, int64_t> items;  // by type, and whether they are bound
    for (const Reward &reward : rewards) {
        if (quantityOf(reward)) continue;
        if (!data::propItem.find(reward.typeId)) {
            engine::logError("server: there is no prize \"%s\" (%d)", reward.name.c_str(), reward.typeId);
            return false;
        }
        items[{reward.typeId, reward.bound}] += amountOf(reward);
    }

    int64_t cells = 0;
    for (const auto &[kind, count] : items) cells += player.bag.cellsFor(itemOf(kind.first, count, kind.second), store);
    if (cells <= player.bag.freeCells(store)) return true;
    player.alert(store == Store::Bag ? "背包空间不足，请先整理" : "仓库空间不足，请先清理");
    return false;
}

// Items first: a quantity can bring a level, and whoever hears of that may fill the bag.
bool give(Player &player, const Rewards &rewards, Store store, Bag::Reason reason) {
    if (!hasRoomFor(player, rewards, store)) return false;
    for (const Reward &reward : rewards)
        if (!quantityOf(reward)) player.bag.give(itemOf(reward.typeId, amountOf(reward), reward.bound), store, reason);
    for (const Reward &reward : rewards)
        if (const Quantity *quantity = quantityOf(reward); quantity && reward.count > 0)
            quantity->add(player, amountOf(reward));
    return true;
}

}  // namespace localserver
