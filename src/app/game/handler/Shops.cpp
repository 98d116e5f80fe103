// The pages of the shops.
#include "app/game/handler/HandlerTools.h"
#include "app/game/model/ShopPage.h"

using namespace NetProtocol;

namespace GameClient {

namespace {

// Wire form: uint shop, text owner, text message, int page, int count; then for each of the goods int slot, goods id,
// type, number, kind of price, price, price during a discount.
ShopPage readShopPage(Packet &in) {
    ShopPage page{.header = {in.read_uint(), in.read_string(), in.read_string(), in.read_int()}};
    for (int left = in.read_int(); left > 0 && !in.failed(); --left) {
        auto [pos, good, type, number, kind, price, discount] = readInts<7>(in);
        page.goods.push_back({pos, good, type, number, kind, price, discount, page.header.page, page.header.srcid});
    }
    return page;
}

void resNPCShop(Packet &in) {
    ShopPage page = readShopPage(in);
    if (in.failed()) return;
    ShopPageReader::tellAll(page);
}

void resVIPShop(Packet &in) {
    readShopPage(in);
}

// Wire form: uint and int, without a meaning.
void resNPCBuy(Packet &in) {
    readInts<2>(in);
    if (!in.failed()) refreshPanel(resmng::NPC_SHOP_INFO);
}

const Handlers rows{
    {cResNPCShop, resNPCShop},
    {cResVIPShop, resVIPShop},
    {cResNPCBuy, resNPCBuy},
    {cResVcoinShopList, [](Packet &in) { in.read_int(); }},  // the mall's goods come as pages without an owner
};

}  // namespace

}  // namespace GameClient
