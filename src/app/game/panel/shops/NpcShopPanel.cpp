/*
 * Files each page of goods from the server in shop_item_list as a shelf, lets the chosen tab pick
 * one shelf, and draws that shelf sorted as rows with a buy button. An NPC's shelves are page
 * numbers, the VIP shop's are kinds of price. A tab change draws what is at hand at once and asks
 * the server only for an NPC page that is missing. refresh() redraws the rows already picked, so
 * that what is affordable follows the money.
 */
#include "app/game/panel/shops/NpcShopPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/game/panel/shops/RepairWindow.h"
#include "app/game/panel/shops/SellWindow.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int TAB_TAGS[]{3, 4};  // gold, bound gold
constexpr int BOUND_PAGES = 10;  // above an NPC's pages for gold
constexpr double FIRST_PAGE_DELAY = 0.3;

// The kind is a template argument because the panel table takes a plain factory with only the
// close callback and the arguments.
template <ShopCounter::Kind kind>
std::shared_ptr<FeaturePanel> make(FeaturePanel::CloseCallback close, const PanelArgs &args) {
    return std::make_shared<NpcShopPanel>(std::move(close), kind, args.num(0));
}

const PanelRow npcRow = panelRow<NpcShopPanel>(NPC_SHOP_INFO, {.make = make<ShopCounter::NPC>});
const PanelRow vipRow = panelRow<NpcShopPanel>(VIP_SHOP_INFO, {.make = make<ShopCounter::VIP>});

// A page that arrives when no such panel is found is dropped, and mall pages are left to others.
const ShopPageReader reader{[](const ShopPage &page) {
    auto *shop = dynamic_cast<NpcShopPanel *>(findPanel(NPC_SHOP_INFO));
    if (shop && !page.header.isMall()) shop->updateShopData(page);
}};

}  // namespace

// The base page is clamped so that adding BOUND_PAGES cannot overflow: -1 becomes 0, and INT32_MAX
// becomes INT32_MAX - 10.
NpcShopPanel::NpcShopPanel(CloseCallback close, ShopCounter::Kind kind, int basePage)
    : FeaturePanel(std::move(close), "interface/UI_ShopBoard", "Button_closeanpcmall"),
      counter_{kind},
      param(std::clamp(basePage, 0, INT32_MAX - BOUND_PAGES)),
      goods_(view().get<engine::ListView>("ListView_shoplist")) {
    if (kind == ShopCounter::VIP) view().setText("Label_title", "随身商店");
    for (int tag : TAB_TAGS) tabs_.add(view().root()->widgetByTag(tag), std::to_string(tag));
    // Chosen before the handler is set, so building the panel does not run showPage(). The
    // refresh() at the end draws the money and a list that is still empty.
    tabs_.select(0);
    tabs_.onSelect([this](int) { showPage(); });

    view().onTap("Button_sell",
                 [this] { window_.openIn(*this, [this] { return std::make_shared<SellWindow>(counter_); }); });
    view().onTap("Button_repair",
                 [this] { window_.openIn(*this, [this] { return std::make_shared<RepairWindow>(counter_); }); });
    refresh();
}

void NpcShopPanel::refresh() {
    view().setText("Label_moneynumber", role().mGameMoney);
    view().setText("Label_bindmoneynumber", role().mGameMoneyBind);
    setNpcShopData(ui::ScrollPlace::Keep);
    if (auto *window = dynamic_cast<FeaturePanel *>(window_.get())) window->refresh();
}

void NpcShopPanel::updateShopData(const ShopPage &page) {
    // Kept for later requests: showPage() needs the NPC's srcid from it and sends nothing until a
    // first page has come.
    counter_.npc_info_ = page.header;
    if (counter_.shop_tag == ShopCounter::NPC) {
        shop_item_list[page.header.page] = page.goods;
    } else {
        // One VIP page carries the goods of both tabs. The shelves are emptied first because
        // push_back would otherwise list everything twice when a second page comes.
        shop_item_list.clear();
        for (const ShopGoods &goods : page.goods) shop_item_list[goods.price_type].push_back(goods);
    }

    // A late page of the other tab waits until that is chosen.
    const bool hasTab = counter_.shop_tag == ShopCounter::VIP || page.header.page == param ||
                        page.header.page == param + BOUND_PAGES;
    // The tab is read when this runs, not when the page comes, so a tab chosen during the delay is
    // respected. A page that belongs to neither tab is shown itself: with param 0, page 2 shows
    // shelf 2.
    auto list = [this, hasTab, shelf = page.header.page] { showShelf(hasTab ? shelfOfTab() : shelf); };
    std::exchange(first_in, false) ? ui::later(*this, FIRST_PAGE_DELAY, list) : list();
}

// With param 3 an NPC's tabs are pages 3 and 13.
int NpcShopPanel::shelfOfTab() const {
    const bool bound = tabs_.selected() == 1;
    if (counter_.shop_tag == ShopCounter::VIP) return bound ? PRICE_BOUND_GOLD : PRICE_GOLD;
    return bound ? param + BOUND_PAGES : param;
}

void NpcShopPanel::showPage() {
    const int shelf = shelfOfTab();
    showShelf(shelf);
    if (counter_.shop_tag == ShopCounter::NPC && counter_.npc_info_ && !shop_item_list.contains(shelf))
        NetSend::NpcShop(int(counter_.npc_info_->srcid), shelf);
}

void NpcShopPanel::showShelf(int shelf) {
    auto found = shop_item_list.find(shelf);
    // An NPC's missing shelf may still be on its way, so the list stays blank instead of claiming
    // that there are no goods. The VIP shop waits like that only for its first page.
    const bool awaited = found == shop_item_list.end() && (counter_.shop_tag == ShopCounter::NPC || first_in);
    goods_.rows().setEmptyText(awaited ? "" : "暂无商品");
    item_info_list_ = found == shop_item_list.end() ? std::vector<ShopGoods>{} : found->second;
    // Goods with equal pos keep the order in which the server sent them.
    std::stable_sort(item_info_list_.begin(), item_info_list_.end(),
                     [](const ShopGoods &a, const ShopGoods &b) { return a.pos < b.pos; });
    // The same shelf drawn again keeps its scroll position, another one starts at the top. As
    // shelf_ begins at -1, the first shelf counts as another.
    setNpcShopData(std::exchange(shelf_, shelf) == shelf ? ui::ScrollPlace::Keep : ui::ScrollPlace::Top);
}

void NpcShopPanel::setNpcShopData(ui::ScrollPlace place) {
    std::vector<ui::Goods> cells;
    for (const ShopGoods &goods : item_info_list_) {
        // The callbacks hold their own copy of the goods, since item_info_list_ is replaced
        // whenever a shelf is shown.
        cells.push_back({.item = {.typeId = goods.type_id, .tapped = [this, goods] { showItemDetail(goods); }},
                         .priceTitle = priceKindName(goods.price_type),
                         .price = std::to_string(goods.price),
                         .affordable = moneyOfKind(goods.price_type) >= goods.price,
                         .buy = [this, goods] { counter_.buyItem(goods); }});
    }
    goods_.show(cells, place);
}

void NpcShopPanel::showItemDetail(const ShopGoods &goods) {
    std::shared_ptr<NetItem> item = ItemManager::getLocalNetItem(goods.type_id);
    if (!item) return;
    ItemTipsPanel &tip = ItemTipsPanel::open(*this, std::move(item), goods.pos, TipTag::GOODS);
    tip.after(TipAction::Buy, [this, goods] { counter_.buyItem(goods); });
}
