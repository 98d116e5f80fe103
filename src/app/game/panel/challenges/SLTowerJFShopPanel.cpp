/*
 * Lists the goods that trial points can buy. A tap on a tab marks it and asks the server for the
 * chosen job and level together; setData keeps the answer's entries, and updateJifen builds the
 * rows from them. When only the points change, updateJifen alone is enough, since the entries are
 * still held.
 */
#include "app/game/panel/challenges/SLTowerJFShopPanel.h"

#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Panels.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

struct Tab {
    const char *button;
    int value;
};
constexpr Tab TABS[]{{"Button_lv50", 50},    {"Button_lv55", 55},    {"Button_lv60", 60},
                     {"Button_ZS_Equip", 1}, {"Button_FS_Equip", 2}, {"Button_DS_Equip", 3}};
// Parts the two kinds of tab value: up to 3 it is a job, above that a level.
constexpr int LAST_JOB = 3;

const PanelRow row = panelRow<SLTowerJFShopPanel>(SLZT_JIFEN_INFO);

}  // namespace

SLTowerJFShopPanel::SLTowerJFShopPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Tower_Shop", "Button_CloseStoneShop"),
      goods_(view().get<engine::ListView>("ListView_ShopList")) {
    goods_.rows().setEmptyText("暂无可兑换的物品");
    for (const Tab &tab : TABS) {
        view().onTap(tab.button, [this, &tab] {
            selectBtn(tab.value);
            NetSend::to_server(scriptmsg::c2s_slzt_getjfgoods, cur_tab_job_, cur_tab_level_);
        });
    }
    // Marks the starting pair, job 1 and level 50, but asks for nothing.
    selectBtn(cur_tab_job_);
}

void SLTowerJFShopPanel::selectBtn(int value) {
    (value > LAST_JOB ? cur_tab_level_ : cur_tab_job_) = value;
    for (const Tab &tab : TABS) {
        bool marked = tab.value == cur_tab_level_ || tab.value == cur_tab_job_;
        view().get(tab.button)->setFocused(marked);
        view().get(tab.button)->setTouchable(!marked);
    }
}

void SLTowerJFShopPanel::setData(int tab, const std::string &text) {
    selectBtn(tab);
    Fields parts(text, "|");
    all_goods_ = split(parts.text(0), ";");
    // Needs the new all_goods_. It keeps the scroll position, so the jump to the top comes
    // afterwards.
    updateJifen(parts.num(1));
    goods_.rows().list()->scrollToTop();
}

void SLTowerJFShopPanel::updateJifen(int points) {
    view().setText("Label_SljfNum", points);
    std::vector<ui::Goods> goods;
    for (const std::string &entry : all_goods_) {
        Fields fields(entry, ",");
        ui::ItemView item = ui::itemNamed(fields.text(1));
        // Goods whose name gives no type are left out.
        if (!item.typeId) continue;
        // Takes the id by value because fields ends with this turn of the loop. The row's button
        // and the tip share this action.
        auto buy = [id = fields.num(0)] { NetSend::to_server(scriptmsg::c2s_slzt_buyjfgoods, id, 1); };
        item.tapped = [this, typeId = item.typeId, buy] { makeTips(typeId, buy); };
        goods.push_back({.item = item,
                         .name = fields.text(1),
                         .priceTitle = "积分",
                         .price = std::to_string(fields.num(3)),
                         .affordable = points >= fields.num(3),
                         .button = "兑换",
                         .buy = buy});
    }
    goods_.show(goods, ui::ScrollPlace::Keep);
}

void SLTowerJFShopPanel::makeTips(int typeId, const std::function<void()> &buy) {
    ItemTipsPanel &tip = ItemTipsPanel::open(*this, ItemManager::getLocalNetItem(typeId), 0, TipTag::POINTS_SHOP);
    // buy is copied, as the handler outlives this call.
    tip.after(TipAction::Exchange, [&tip, buy] {
        buy();
        tip.close();
    });
}
