// The bag: using, wearing, moving, picking up.

#include "app/game/data/PropItem.h"
#include "localserver/Answers.h"
#include "localserver/Growth.h"
#include "localserver/world/Drop.h"
#include "localserver/world/Herb.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int RANDOM_SCROLL = 10001, HOME_SCROLL = 10002, HOME_STONE = 10289;
constexpr int POTION = 7, SUN_WATER = 8, BUNDLE = 9, TONIC = 11, GIFT = 14;
constexpr int GOLD_BARS[][2]{{10086, 100'000}, {10087, 500'000}, {10088, 1'000'000}};
constexpr int EXPERIENCE_PILLS[][2]{{10060, 500}, {10079, 2000}, {10080, 8000}, {10081, 30'000}};

const data::PropItem &rowOf(const Item &item) {
    return *data::propItem.find(item.type);
}

bool drink(Player &player, const Item &item) {
    player.heal(rowOf(item).ac, rowOf(item).mac);
    return true;
}

bool unpack(Player &player, const Item &item) {
    return player.bag.add(rowOf(item).ac, rowOf(item).duramax);
}

bool recover(Player &player, const Item &item) {
    const data::PropItem &row = rowOf(item);
    player.setStatus(RECOVERY, row.ac, row.dc << 8 | row.mc);
    player.change(row.dc, row.mc, row.ac);
    return true;
}

bool openGift(Player &player, const Item &item) {
    for (auto [type, gold] : GOLD_BARS)
        if (item.type == type) return player.earn(GOLD, gold), true;
    for (auto [type, experience] : EXPERIENCE_PILLS)
        if (item.type == type) return player.gainExperience(experience), true;
    player.alert("暂时无法使用");
    return false;
}

bool jump(Player &player, const Item &) {
    const Ground &ground = player.map->ground;
    engine::Random &random = player.map->world.random;
    player.jumpTo({random.between(0, ground.width() - 1), random.between(0, ground.height() - 1)});
    player.arrived();
    return true;
}

bool goHome(Player &player, const Item &) {
    player.goTo(HOME_MAP);
    return true;
}

const ItemUses uses{
    {.type = RANDOM_SCROLL, .use = jump}, {.type = HOME_SCROLL, .use = goHome}, {.type = HOME_STONE, .use = goHome},
    {.kind = POTION, .use = drink},       {.kind = SUN_WATER, .use = drink},    {.kind = BUNDLE, .use = unpack},
    {.kind = TONIC, .use = recover},      {.kind = GIFT, .use = openGift},
};

// One piece goes, or one of the uses of the piece on top. A bundle's durability is what it holds.
void useUp(Player &player, const Item &used) {
    const Item *there = player.bag.at(used.position);
    if (!there || there->type != used.type) return;
    Item rest = *there;
    if (rest.durability <= 1 || rowOf(rest).sub_type == BUNDLE) {
        rest.durability = rest.mostDurability;
        --rest.count;
    } else {
        --rest.durability;
    }
    if (rest.count > 0) return player.bag.put(rest);
    player.bag.take(rest.position);
}

void useItem(Player &player, Packet &in) {
    int position = in.read_int(), type = in.read_int();
    Item *item = player.bag.at(position);
    const data::PropItem *row = item ? data::propItem.find(item->type) : nullptr;
    if (!row || item->type != type || !Bag::isInBag(position) || !player.alive()) return;
    if (wornPosition(type)) return player.bag.wear(position);

    const ItemUse *use = ItemUses::find([type](const ItemUse &use) { return use.type == type; });
    if (!use) use = ItemUses::find([row](const ItemUse &use) { return !use.type && use.kind == row->sub_type; });
    if (!use) return player.alert("此物品无法直接使用");

    const Item used = *item;  // what it does may move everything
    if (use->use(player, used)) useUp(player, used);
}

void destroy(Player &player, Packet &in) {
    const int position = in.read_int(), type = in.read_int();
    const Item *item = player.bag.at(position);
    if (item && item->type == type && Bag::isInBag(position)) player.bag.take(position, item->count);
}

void pickUp(Player &player, Packet &in) {
    Actor *thing = player.map->find(in.read_uint());
    if (auto *herb = dynamic_cast<Herb *>(thing)) return herb->gather(player);
    auto *drop = dynamic_cast<Drop *>(thing);
    if (!drop || !player.alive() || distance(drop->tile, player.tile) > 2) return;
    if (drop->owner && drop->owner != player.id) return player.alert("物品属于其他玩家");

    Stack stack = drop->stack;
    if (stack.typeId && !player.bag.add(stack.typeId, stack.count, Bag::FOUND)) return;
    drop->map->remove(*drop);
    if (!stack.typeId) player.earn(GOLD, stack.count);
}

const Answers rows{
    {cReqBagUseItem, useItem},
    {cReqPickUp, pickUp},
    {cReqUndressItem, [](Player &player, Packet &in) { player.bag.takeOff(in.read_int()); }},
    {cReqItemPositionExchange,
     [](Player &player, Packet &in) {
         int from = in.read_int(), to = in.read_int();
         player.bag.move(from, to);
     }},
    {cReqSplitItem,
     [](Player &player, Packet &in) {
         int position = in.read_int(), count = in.read_int();
         player.bag.split(position, count);
     }},
    {cReqFoldUpItem, [](Player &player, Packet &in) { player.bag.foldUp(in.read_int()); }},
    {cReqDestoryItem, destroy},
};

const Commands commands{
    {"item", "TYPE|NAME [COUNT]", "puts it into the bag",
     [](Player &player, const Words &words) -> std::string {
         for (const data::PropItem &item : data::propItem)
             if (item.id == numberAt(words, 0) || item.name == textAt(words, 0))
                 return player.bag.add(item.id, numberAt(words, 1, 1), Bag::FOUND) ? "" : "the bag is full";
         return "there is no such item";
     }},
    {"place", "POSITION TYPE [COUNT] [LEVEL]", "puts an item at a position, worn or in a store",
     [](Player &player, const Words &words) -> std::string {
         Item item = makeItem(numberAt(words, 1), numberAt(words, 2, 1));
         item.position = numberAt(words, 0);
         item.level = numberAt(words, 3);
         player.bag.put(item, Bag::GAIN);
         return "";
     }},
    {"use", "POSITION", "uses what lies there",
     [](Player &player, const Words &words) -> std::string {
         const Item *item = player.bag.at(numberAt(words, 0));
         if (!item) return "nothing lies there";
         Packet request = Packet::scratch(item->position, item->type);
         useItem(player, request);
         return "";
     }},
    {"drop", "[TYPE] [COUNT]", "lays something before the character's feet; gold without a type",
     [](Player &player, const Words &words) -> std::string {
         Stack stack{numberAt(words, 0), numberAt(words, 1, 1)};
         player.map->add(std::make_shared<Drop>(stack, 0), player.tile + stepTo(player.direction));
         return "";
     }},
    {"money", "[GOLD] [INGOTS] [BOUND INGOTS] [BOUND GOLD]", "gives money",
     [](Player &player, const Words &words) -> std::string {
         for (int kind = 0; kind < MONEY_KINDS; ++kind)
             if (int amount = numberAt(words, size_t(kind))) player.earn(Money(kind), amount);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
