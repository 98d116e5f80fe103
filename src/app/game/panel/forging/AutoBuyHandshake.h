// Buys what a forging request lacks in the mall, and sends the request once it has arrived. One request is under way at
// a time:
//
//     free --run()--> awaited --every type has arrived--> complete: the request goes out, free again
//                        |----five seconds--------------> given up: nothing goes out, free again
//     free --run(), nothing to buy--> the request goes out at once; locked until the answer, five seconds at most
#pragma once

#include <functional>
#include <map>
#include <set>

#include "app/game/model/ItemRef.h"
#include "app/game/model/ShopPage.h"

namespace engine {
class Node;
}

class AutoBuyHandshake {
public:
    using Arrived = std::map<int, ItemRef>;  // by type id
    using Request = std::function<void(const Arrived &bought)>;

    // Its time runs on the window, and ends with it.
    AutoBuyHandshake(engine::Node &window, std::function<void()> givenUp);

    void setShopInfo(const ShopPage &page);  // where the goods really are sold
    bool sells(int typeId) const { return buy_item_tbl.contains(typeId); }
    int priceOf(int typeId) const;  // in ingots; 0: not known

    // Buys one of each type that is sold. While a request is under way, the new one is dropped.
    void run(const std::vector<int> &types, Request request);
    void autoBuyCallBack(int typeId, int position);  // any item has changed
    void unLockBuyItem();                            // the answer has come

    bool isAwaiting() const { return !awaited_.empty(); }

private:
    void complete();
    void giveUp();

    engine::Node &window_;
    std::function<void()> givenUp_;
    std::map<int, ShopGoods> buy_item_tbl;  // by type id
    std::set<int> awaited_;
    Arrived arrived_;
    Request request_;
};
