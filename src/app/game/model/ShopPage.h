// One page of goods of an NPC's shop, of the VIP shop or of the ingot mall. A window asks for a page
// (NetSend::VcoinShopList, NpcShop) and hears of every one that comes through a row beside its class:
//
//     const ShopPageReader reader{[](const ShopPage &page) {
//         if (auto *smelter = findPanel<SmelterPanel>()) smelter->setShopInfo(page);
//     }};
//
// It keeps the goods that it wants, and buys them later by goods.buy(count).
#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum PriceKind : int { PRICE_GOLD = 0, PRICE_INGOTS = 1, PRICE_BOUND_INGOTS = 2, PRICE_BOUND_GOLD = 3 };
const char *priceKindName(int kind);  // "" for an unknown kind
int64_t moneyOfKind(int kind);        // what the main character has of it

struct ShopHeader {
    unsigned srcid = 0;   // the shop; every request to it names this
    std::string npcname;  // of its owner
    std::string msg;
    int page = 0;

    bool isMall() const { return npcname.empty() || npcname == " "; }
};

struct ShopGoods {
    static constexpr int FIRST_HOT = 1000;  // slots from here on hold what the mall features

    int pos = 0, good_id = 0, type_id = 0, number = 0;
    int price_type = PRICE_GOLD, price = 0;
    int discountprice = 0;  // while the mall's discount is on; 0: none
    int page = 0;           // these two are the header's: goods know where they are sold
    unsigned srcid = 0;

    bool isHot() const { return pos >= FIRST_HOT; }
    int64_t mallPrice() const;      // as it is now
    void buy(int count = 1) const;  // of an NPC or the mall
    bool operator==(const ShopGoods &) const = default;
};

struct ShopPage {
    ShopHeader header;
    std::vector<ShopGoods> goods;  // in the server's order
};

// The last header of each kind of shop.
struct LastShops {
    ShopHeader normal_shop_npc_, vip_shop_npc_;
};

bool hasMallDiscount();  // it may begin and end at any time

// Somebody who hears of the pages of NPCs and of the mall.
struct ShopPageReader {
    explicit ShopPageReader(void (*read)(const ShopPage &page));
    static void tellAll(const ShopPage &page);
};
