/*
 * Frames the three soul pages and shares one store of mall goods among those that sell. The
 * constructor asks for two mall pages, and their answers come back through the reader to
 * setHunShiShopInfo. Changing the tab updates the new page and then redraws it together with the
 * balances; refresh does the redrawing alone.
 */
#include "app/game/panel/forging/SoulProtectPanelNew.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/SmelterPanel.h"
#include "app/game/panel/forging/SoulLevelPage.h"
#include "app/game/panel/forging/SoulShopPages.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "native/role/GameRole.h"

namespace {

// These are indices into tabs_, so the order must match that of the add calls.
enum Tab : int { LEVELS, VESSELS, STONES };
constexpr int SOUL_PAGE = 6, FIRST_PAGE = 0;  // of the mall

const PanelRow row = panelRow<SoulProtectPanelNew>(resmng::SOULPROTECT_INFO);

const ShopPageReader reader{[](const ShopPage &page) {
    if (auto *panel = findPanel<SoulProtectPanelNew>()) panel->setHunShiShopInfo(page);
}};

}  // namespace

SoulProtectPanelNew::SoulProtectPanelNew(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_SoulProtect_New_Bg", "Button_CloseSoulProtect") {
    info().quick_use_item_flag_ = 0;
    NetSend::VcoinShopList(SOUL_PAGE);
    NetSend::VcoinShopList(FIRST_PAGE);

    view().onQuietTap("Button_huishou", [] { openPanel(resmng::BOTTOM_SMELTER_INFO, SmelterPanel::RECYCLE); });
    tabs_.setHost(view().get("ImageView_3189"));
    tabs_.setSound(false);
    tabs_.add(view().get("Button_SoulUpgrade"), "levels", [this] { return std::make_shared<SoulLevelPage>(mall_); });
    tabs_.add(view().get("Button_Horcrux"), "vessels", [] { return std::make_shared<SoulVesselPage>(); });
    tabs_.add(view().get("Button_SoulStone"), "stones", [this] { return std::make_shared<SoulStonePage>(mall_); });
    tabs_.onSelect([this](int tab) { changeTag(tab); });
    // Comes last, because the selection runs changeTag at once, which needs the tabs and their
    // callback.
    tabs_.select(LEVELS);
}

void SoulProtectPanelNew::show() {
    NetSend::getGiftReward("getsoulinfo");
    NetSend::getGiftReward("getbosspoint");
}

// What is still on its way stays in the bag.
void SoulProtectPanelNew::onExit() {
    info().quick_use_item_flag_ = 0;
}

ForgePage &SoulProtectPanelNew::page() const {
    return static_cast<ForgePage &>(*tabs_.page());
}

void SoulProtectPanelNew::changeTag(int tab) {
    view().setVisible("Panel_ingots", tab == STONES);
    view().setActive("Button_huishou", tab != STONES);
    page().update();
    refresh();
}

void SoulProtectPanelNew::refresh() {
    view().setText("Label_SoulStoneNum", info().yuan_shen_soulnum);
    view().setText("Label_GoldIngots", role().mVCoin);
    page().redraw();
}

// Uses the levels page without a test: the constructor selects that tab first, so the page has
// been built.
void SoulProtectPanelNew::updateNextLevel() {
    static_cast<SoulLevelPage *>(tabs_.page(LEVELS))->takeSoulInfo();
}

void SoulProtectPanelNew::setHunShiShopInfo(const ShopPage &page) {
    // Goods of both mall pages gather here by type id, and a later entry replaces an earlier one.
    // The levels page looks up its missing item in this table.
    for (const ShopGoods &goods : page.goods) mall_.buy_item_tbl[goods.type_id] = goods;
    if (page.header.page != SOUL_PAGE) return;
    mall_.hunshi_list = page.goods;
    // Hot goods leave the stone list but stay in the table filled above, so they can still be
    // bought from the levels page.
    std::erase_if(mall_.hunshi_list, std::mem_fn(&ShopGoods::isHot));
    refresh();
}
