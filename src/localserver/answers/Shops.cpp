// Buying and selling. A shop's seed is its owner's id; 0 is the mall.

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Answers.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int SECOND_TAB = 10;  // the client adds it to the page
constexpr int MOST_AT_ONCE = 999;

struct Offer {
    const data::PropItem *item;
    Money money;
    int price;
};

std::vector<Offer> offersOf(const Player &player, uint32_t seed, int page) {
    Npc *owner = Npc::near(player, seed);
    const ShopRow *shop = seed && !owner ? nullptr : shops.find(owner ? owner->row.shop : "mall");
    std::vector<Offer> offers;
    if (!shop || page < 0 || size_t(page) >= shop->pages.size()) return offers;
    for (const Goods &goods : shop->pages[size_t(page)]) {
        const resmng::SimpleItem *named = resmng::simpleItem(goods.item);
        if (const data::PropItem *item = named ? data::propItem.find(named->type_id) : nullptr)
            offers.push_back({item, Money(shop->money), goods.price ? goods.price : std::max(item->price, 1)});
    }
    return offers;
}

void sendShop(Player &player, uint32_t seed, int page) {
    Npc *owner = Npc::near(player, seed);
    std::vector<Offer> offers = offersOf(player, seed, page);
    Packet answer = Packet::make(cResNPCShop, seed, owner ? owner->name : " ", "", page, int(offers.size()));
    int place = 0;
    for (const Offer &offer : offers) {
        answer.write_int(place).write_int(place + 1).write_int(offer.item->id).write_int(1);
        answer.write_int(offer.money).write_int(offer.price).write_int(0);
        ++place;
    }
    player.send(answer);
}

void buy(Player &player, Packet &in) {
    uint32_t seed = in.read_uint();
    int page = in.read_int() % SECOND_TAB, place = in.read_int();
    in.read_int(), in.read_int();
    int count = in.read_int();
    std::vector<Offer> offers = offersOf(player, seed, page);
    if (place < 0 || size_t(place) >= offers.size() || count < 1 || count > MOST_AT_ONCE) return;
    const Offer &offer = offers[size_t(place)];
    bool bought = player.bag.hasRoomFor(offer.item->id, count) && player.pay(offer.money, int64_t(offer.price) * count);
    if (bought) player.bag.add(offer.item->id, count);
    player.send(cResNPCBuy, seed, 0);
}

void sell(Player &player, Packet &in) {
    in.read_uint();
    Item *item = player.bag.at(in.read_int());
    const data::PropItem *row = item && Bag::isInBag(item->position) ? data::propItem.find(item->type) : nullptr;
    if (!row) return;
    int count = item->count;
    player.bag.take(item->position, count);
    player.earn(GOLD, std::max(int64_t(row->price) / 4 * count, int64_t(1)));
}

const Answers rows{
    {cReqNPCShop,
     [](Player &player, Packet &in) {
         uint32_t seed = in.read_uint();
         sendShop(player, seed, in.read_int() % SECOND_TAB);
     }},
    {cReqVcoinShopList, [](Player &player, Packet &in) { sendShop(player, 0, in.read_int()); }},
    {cReqNPCBuy, buy},
    {cReqNPCSell, sell},
    {cReqNormalSell, sell},
};

}  // namespace
}  // namespace localserver
