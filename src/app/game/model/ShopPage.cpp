/*
 * Ties a shop's price kinds to the purses of the main character, settles the mall price, and
 * passes each page to the registered readers. Readers join through the constructor of
 * ShopPageReader and are called in the order in which they joined.
 */
#include "app/game/model/ShopPage.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "native/role/GameRole.h"

namespace {

struct Purse {
    PriceKind kind;
    const char *name;
    // A pointer to the member, so one table serves both the name and the amount.
    int GameRole::*amount;
};
constexpr Purse PURSES[]{
    {PRICE_GOLD, resmng::cItemTipGM, &GameRole::mGameMoney},
    {PRICE_INGOTS, resmng::cItemTipVcoin, &GameRole::mVCoin},
    {PRICE_BOUND_INGOTS, resmng::cItemTipVcoinBind, &GameRole::mVCoinBind},
    {PRICE_BOUND_GOLD, resmng::cItemTipBindGM, &GameRole::mGameMoneyBind},
};

const Purse *purseOf(int kind) {
    for (const Purse &purse : PURSES)
        if (purse.kind == kind) return &purse;
    return nullptr;
}

std::vector<void (*)(const ShopPage &)> &readers() {
    // Made at the first call, because static readers in other source files may register before
    // this file's own statics exist.
    static std::vector<void (*)(const ShopPage &)> readers;
    return readers;
}

}  // namespace

const char *priceKindName(int kind) {
    const Purse *purse = purseOf(kind);
    return purse ? purse->name : "";
}

int64_t moneyOfKind(int kind) {
    const Purse *purse = purseOf(kind);
    return purse ? UserDataInfo::getInstance().getMainRole().*purse->amount : 0;
}

bool hasMallDiscount() {
    return info().mall_limit_time_discount_info.num(0) == 1;
}

int64_t ShopGoods::mallPrice() const {
    // Asked anew at each call, since the discount can end while a window still keeps the goods.
    return discountprice > 0 && hasMallDiscount() ? discountprice : price;
}

void ShopGoods::buy(int count) const {
    NetSend::sendNpcBuy(srcid, page, pos, good_id, type_id, count);
}

ShopPageReader::ShopPageReader(void (*read)(const ShopPage &)) {
    readers().push_back(read);
}

void ShopPageReader::tellAll(const ShopPage &page) {
    for (auto read : readers()) read(page);
}
