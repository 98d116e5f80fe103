// The pages of the shops, the limited sale, and the points of the escort shop.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/LimitedSaleState.h"
#include "app/game/model/ShopPage.h"
#include "app/game/panel/shops/LimitBuyPanel.h"
#include "app/game/panel/shops/NpcShopPanel.h"
#include "app/game/panel/shops/ScoreShopPanel.h"
#include "app/resmng/PanelKeys.h"
#include "native/net/Protocol.h"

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
    stateOf<LastShops>().normal_shop_npc_ = page.header;
    ShopPageReader::tellAll(page);
}

void resVIPShop(Packet &in) {
    ShopPage page = readShopPage(in);
    if (in.failed()) return;
    if (auto *shop = dynamic_cast<NpcShopPanel *>(findPanel(resmng::VIP_SHOP_INFO))) shop->updateShopData(page);
    stateOf<LastShops>().vip_shop_npc_ = page.header;
}

// Wire form: uint and int, without a meaning.
void resNPCBuy(Packet &in) {
    readInts<2>(in);
    if (!in.failed()) refreshPanel(resmng::NPC_SHOP_INFO);
}

void onLimitBuyInfo(int, int, Text offers) {
    if (auto *sale = findPanel<LimitBuyPanel>()) sale->updateInfo(offers);
}

void onLimitBuyBuy(int offer, int sold, Text) {
    if (auto *sale = findPanel<LimitBuyPanel>()) sale->onLimitBuy(offer, sold);
}

void onLimitBuyOpenTime(int open, int, Text) {
    stateOf<LimitedSaleState>().LimitBuyIsOpen = open;
    if (auto *bar = hudPart<TopBar>()) bar->refreshLimitBuyBtn();
}

void onYbJf(int points, int, Text) {
    if (auto *shop = findPanel<ScoreShopPanel>()) shop->update(points);
}

void onMeiRiShouChong(int on, int, Text dates) {
    info().shouchong_shuang_bei_info = {on, dates};
}

const ScriptHandlers scripts{
    {scriptmsg::s2c_limitbuy_info, onLimitBuyInfo},         {scriptmsg::s2c_limitbuy_buy, onLimitBuyBuy},
    {scriptmsg::s2c_limitbuy_opentime, onLimitBuyOpenTime}, {scriptmsg::s2c_yb_jf, onYbJf},
    {scriptmsg::s2c_mei_ri_shouchong, onMeiRiShouChong},
};

const Handlers rows{
    {cResNPCShop, resNPCShop},
    {cResVIPShop, resVIPShop},
    {cResNPCBuy, resNPCBuy},
    {cResVcoinShopList, [](Packet &in) { in.read_int(); }},  // the mall's goods come as pages without an owner
};

}  // namespace

}  // namespace GameClient
