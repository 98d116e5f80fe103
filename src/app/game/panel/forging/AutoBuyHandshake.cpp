/*
 * Holds a forging request back while the goods it lacks are bought. run() sets a timed lock on the
 * window and buys; changed items come to autoBuyCallBack(), and the last awaited type sends the
 * request off with the places of what arrived. The set of awaited types is the state: while it has
 * entries, an answer can't open the lock and the timer can give up.
 */
#include "app/game/panel/forging/AutoBuyHandshake.h"

#include <utility>

#include "app/resmng/ItemKinds.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"

namespace {

constexpr int LOCK = 886;
constexpr double PATIENCE = 5;

// Until the mall says otherwise: eight crystals and seven charms, side by side on its first page.
constexpr unsigned MALL = 44282;
constexpr int FIRST_SLOT = 30;
constexpr int SOLD[]{10142, 10143, 10144, 10145, 10146, 10147, 10148, 10149,
                     10152, 10153, 10155, 10157, 10159, 10160, 10161};

}  // namespace

AutoBuyHandshake::AutoBuyHandshake(engine::Node &window, std::function<void()> givenUp)
    : window_(window), givenUp_(std::move(givenUp)) {
    int slot = FIRST_SLOT;
    // The slots count on from 30: 10142 gets 30, and 10161, the fifteenth, gets 44.
    for (int type : SOLD) buy_item_tbl[type] = {.pos = slot++, .good_id = type, .type_id = type, .srcid = MALL};
}

void AutoBuyHandshake::setShopInfo(const ShopPage &page) {
    // Only known types are overwritten, so what sells() says stays as the constructor left it.
    for (const ShopGoods &goods : page.goods)
        if (sells(goods.type_id)) buy_item_tbl[goods.type_id] = goods;
}

int AutoBuyHandshake::priceOf(int typeId) const {
    const auto goods = buy_item_tbl.find(typeId);
    return goods == buy_item_tbl.end() ? 0 : goods->second.mallPrice();
}

void AutoBuyHandshake::run(const std::vector<int> &types, Request request) {
    if (window_.isRunning(LOCK)) return;
    ui::later(
        window_, PATIENCE, [this] { giveUp(); }, LOCK);
    // A type named twice is inserted once, and so bought once; one that isn't sold is passed over.
    for (int type : types)
        if (sells(type) && awaited_.insert(type).second) buy_item_tbl[type].buy();
    if (!isAwaiting()) return request({});
    request_ = std::move(request);
}

void AutoBuyHandshake::autoBuyCallBack(int typeId, int position) {
    if (!resmng::isPosInBag(position) || awaited_.erase(typeId) == 0) return;
    arrived_[typeId] = ItemRef::at(position);
    if (!isAwaiting()) complete();
}

void AutoBuyHandshake::unLockBuyItem() {
    if (!isAwaiting()) window_.stopByTag(LOCK);  // else it answers an earlier request
}

void AutoBuyHandshake::complete() {
    ui::pay([this] { std::exchange(request_, nullptr)(std::exchange(arrived_, {})); });
    unLockBuyItem();
}

void AutoBuyHandshake::giveUp() {
    if (!isAwaiting()) return;
    // A late arrival then finds its type no longer awaited and is ignored.
    awaited_.clear();
    arrived_.clear();
    request_ = nullptr;
    givenUp_();
}
