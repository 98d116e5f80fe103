// Buying, selling and repairing. A request names its shop: an NPC by his id, the mall, or the members' shop.

#include "app/game/data/PropItem.h"
#include "app/game/data/ShopPrices.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Answers.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Mall.h"
#include "localserver/TopUp.h"
#include "localserver/TrialMembership.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Lists goods and carries out trades for three kinds of shop. A page of offers is built from the
// shop tables on every request, both for showing it and for buying from it, so an order is matched
// against the server's own slots and prices. Selling and repairing share their code among the
// shops; small wrappers check who may trade and take the shop's id off the packet first.
// Purchases, sales and repairs all test what can refuse them before goods change hands.
constexpr uint32_t VIP_SHOP_ID = 1;
constexpr int BOUND_TAB = 10;  // added to an NPC's page: the same goods for bound gold
constexpr int MOST_AT_ONCE = 999;
constexpr const char *TOO_FAR = "距离商人太远了", *NO_MEMBER = "成为VIP会员后才能使用随身商店";

// Slot and type together identify an offer within its page. A discount of 0 means there is none.
struct Offer {
    int slot, type;
    Money money;
    int price, discount = 0;
};
using Offers = std::vector<Offer>;

// Null when either table lacks the item; the page builders then leave the goods out.
const data::PropItem *itemNamed(const std::string &name) {
    const resmng::SimpleItem *named = resmng::simpleItem(name);
    return named ? data::propItem.find(named->type_id) : nullptr;
}

// --- what is on a page

Offers mallOffers(int page) {
    Offers offers;
    for (const MallGoods &goods : mallGoods) {
        const data::PropItem *item = goods.page == page ? itemNamed(goods.item) : nullptr;
        if (item) offers.push_back({goods.slot, item->id, Money(goods.money), goods.price, goods.discount});
    }
    return offers;
}

void addOffers(Offers &offers, const ShopRow *shop, int page, bool forBoundGold) {
    // The test for a negative page has to come before the cast, which would turn it into a huge
    // number.
    if (!shop || page < 0 || size_t(page) >= shop->pages.size()) return;
    for (const Goods &goods : shop->pages[size_t(page)]) {
        const data::PropItem *item = itemNamed(goods.item);
        if (!item) continue;
        // The slot is the number of offers so far, so a second call on the same list counts on,
        // and the members' goods for gold and for bound gold get different slots. Goods without a
        // price of their own cost what the item does, but at least 1.
        offers.push_back({int(offers.size()), item->id, forBoundGold ? BOUND_GOLD : Money(shop->money),
                          goods.price ? goods.price : std::max(item->price, 1)});
    }
}

Offers npcOffers(const Npc &owner, int page) {
    Offers offers;
    // Page 12 is page 2 of the shop, paid in bound gold.
    addOffers(offers, shops.find(owner.row.shop), page % BOUND_TAB, page >= BOUND_TAB);
    return offers;
}

Offers vipOffers() {
    Offers offers;
    for (bool forBoundGold : {false, true}) addOffers(offers, shops.find("vip"), 0, forBoundGold);
    return offers;
}

void sendPage(Player &player, Message message, uint32_t shop, const std::string &owner, int page,
              const Offers &offers) {
    Packet answer = Packet::make(message, shop, owner, "", page, int(offers.size()));
    for (const Offer &offer : offers) {
        // The message has a field for each, but both carry the type here, and buy compares only
        // slot and type.
        const int goodsId = offer.type, number = 1;
        for (int field : {offer.slot, goodsId, offer.type, number, int(offer.money), offer.price, offer.discount})
            answer.write_int(field);
    }
    player.send(answer);
}

// --- who may trade; each tells why not

const Npc *merchant(Player &player, uint32_t id) {
    // Null after the notice, so callers just stop.
    const Npc *npc = Npc::near(player, id);
    if (!npc) player.alert(TOO_FAR);
    return npc;
}

bool isMember(Player &player) {
    if (!mayUseMemberServices(player)) player.alert(NO_MEMBER);
    return mayUseMemberServices(player);
}

// --- trading

// Wire form: uint shop, int page, slot, goods id, type.
struct Order {
    uint32_t shop;
    int page, slot, goodsId, type;

    static Order read(Packet &in) {
        // Braces evaluate their parts from left to right, which keeps the reads in wire order; the
        // arguments of a plain call would not promise that.
        return {in.read_uint(), in.read_int(), in.read_int(), in.read_int(), in.read_int()};
    }
};

void buy(Player &player, const Offers &offers, const Order &order, int count) {
    // Both must match, so an order that no longer fits the page is refused instead of buying
    // something else.
    auto offer = std::find_if(offers.begin(), offers.end(),
                              [&](const Offer &one) { return one.slot == order.slot && one.type == order.type; });
    if (offer == offers.end()) return player.alert("没有这件商品");
    if (count < 1) return player.alert("请选择购买数量");
    if (count > MOST_AT_ONCE) return player.alert("一次最多购买" + std::to_string(MOST_AT_ONCE) + "件");

    // The lower price needs both a discount on the goods and a player who is entitled to it.
    int price = offer->discount > 0 && hasMallDiscount(player.me) ? offer->discount : offer->price;
    // What is bought with bound money is itself bound.
    bool bound = offer->money == BOUND_GOLD || offer->money == BOUND_INGOTS;
    // The total is reckoned in 64 bits, as up to 999 pieces could overflow an int. A failed sale
    // does not count as a deed.
    if (!sell(player, offer->type, count, bound, offer->money, int64_t(price) * count)) return;
    if (offer->money == INGOTS || offer->money == BOUND_INGOTS) did(player, "bought in the mall");
}

// Wire form: int position, type. Null, with a notice, when something else lies there by now.
const Item *namedItem(Player &player, Packet &in) {
    const Item *item = player.bag.at(in.read_int());
    // The table is checked here so that callers can use the item's row without testing it again.
    if (item && item->type == in.read_int() && data::propItem.find(item->type)) return item;
    player.alert("物品不存在");
    return nullptr;
}

void buyFromPlayer(Player &player, Packet &in) {
    const Item *named = namedItem(player, in);
    if (!named) return;
    // A copy, since the original lies in the bag and is about to be taken out.
    const Item item = *named;
    const int price = data::propItem.find(item.type)->price;
    if (!Bag::isInBag(item.position)) return player.alert("该物品不能出售");
    if (!mayPartWith(player, data::Parting::Sale, item)) return;

    const int64_t worth = data::sellPrice(item.type, price, item.count, {item.durability, item.mostDurability});
    // Even a worthless thing brings 1.
    const int64_t paid = std::max<int64_t>(worth, 1);
    const Money money = item.flags & resmng::ITEM_FLAG_BIND ? BOUND_GOLD : GOLD;
    // Tested before the item is taken; otherwise he could lose it without getting the money.
    if (!player.hasRoomFor(money, paid)) return;
    player.bag.take(item.position, item.count);
    player.earn(money, paid);
}

void repair(Player &player, Packet &in) {
    const Item *named = namedItem(player, in);
    if (!named) return;
    Item item = *named;
    // Also ends here for things without durability, where both are 0.
    if (item.durability >= item.mostDurability) return player.alert("该装备无需修理");
    int64_t cost = data::repairCost(data::propItem.find(item.type)->price, {item.durability, item.mostDurability});
    // The copy is mended and put back only once the gold is paid.
    if (!player.pay(GOLD, cost)) return;

    item.durability = item.mostDurability;
    item.state = 0;
    player.bag.put(item);
}

void buyOfNpcOrMall(Player &player, Packet &in) {
    Order order = Order::read(in);
    int count = in.read_int();
    if (order.shop == MALL_ID) {
        buy(player, mallOffers(order.page), order, count);
    } else if (const Npc *owner = merchant(player, order.shop)) {
        buy(player, npcOffers(*owner, order.page), order, count);
        // Sent after a refused purchase too; the mall sends no such answer.
        player.send(cResNPCBuy, order.shop, 0);
    }
}

// These wrappers differ in who may trade. Each reads the shop's id, used or not, so that the trade
// finds position and type next.
template <void (*trade)(Player &, Packet &)>
void atMerchant(Player &player, Packet &in) {
    if (merchant(player, in.read_uint())) trade(player, in);
}

template <void (*trade)(Player &, Packet &)>
void atVipShop(Player &player, Packet &in) {
    in.read_uint();
    if (isMember(player)) trade(player, in);
}

template <void (*trade)(Player &, Packet &)>
void fromTheBag(Player &player, Packet &in) {
    in.read_uint();  // no shop
    trade(player, in);
}

const Answers rows{
    {cReqVcoinShopList,
     [](Player &player, Packet &in) {
         int page = in.read_int();
         sendPage(player, cResNPCShop, MALL_ID, "", page, mallOffers(page));
     }},
    {cReqNPCShop,
     [](Player &player, Packet &in) {
         const Npc *owner = merchant(player, in.read_uint());
         int page = in.read_int();
         if (owner) sendPage(player, cResNPCShop, owner->id, owner->name, page, npcOffers(*owner, page));
     }},
    {cReqVIPShop,
     [](Player &player, Packet &) {
         if (isMember(player)) sendPage(player, cResVIPShop, VIP_SHOP_ID, "随身商店", 0, vipOffers());
     }},
    {cReqNPCBuy, buyOfNpcOrMall},
    {cReqVIPBuy,
     [](Player &player, Packet &in) {
         // This request carries no count, so one piece is bought at a time.
         if (isMember(player)) buy(player, vipOffers(), Order::read(in), 1);
     }},
    {cReqNormalSell, fromTheBag<buyFromPlayer>},
    {cReqNPCSell, atMerchant<buyFromPlayer>},
    {cReqVIPSell, atVipShop<buyFromPlayer>},
    {cReqNPCRepair, atMerchant<repair>},
    {cReqVIPRepair, atVipShop<repair>},
};

const Commands commands{
    {"weardown", "[PERCENT]", "leaves so much of the durability of all that is worn",
     [](Player &player, const Words &words) -> std::string {
         // Goes over a copy of the list, because put changes the items themselves.
         for (Item item : std::vector(player.me.items)) {
             // Worn things have negative positions; the rest lies in the bag or elsewhere.
             if (item.position >= 0) continue;
             // At 50 percent a piece with at most 30 is left with 15; fractions are cut off.
             item.durability = int(int64_t(item.mostDurability) * std::clamp(numberAt(words, 0, 50), 0, 100) / 100);
             player.bag.put(item);
         }
         return "";
     }},
};

}  // namespace
}  // namespace localserver
