#include "app/game/panel/items/ItemTipsPanel.h"

#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemManager.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/ui/ItemCell.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"
#include "native/model/HtmlParser.h"

namespace {

std::string needOf(const NetItemDef &def) {
    constexpr int JOBS[] = {0, resmng::CARRER_ZS, resmng::CARRER_FS, resmng::CARRER_DS};
    if (def.mNeedType >= 1 && def.mNeedType <= 3)
        return "需要职业：" + std::string(resmng::getJob(JOBS[def.mNeedType]).text);
    return def.mNeedParam > 0 ? "需要等级：" + std::to_string(def.mNeedParam) : "";
}

std::shared_ptr<engine::Node> make(const ItemManager::Tip &tip) {
    auto panel = std::make_shared<ItemTipsPanel>(tip.item, tip.position, tip.context);
    panel->duihuan_callback = tip.exchanged;
    panel->destroy_callback = tip.destroyed;
    return panel;
}

const bool known = (ItemManager::makeItemTips = make);

}  // namespace

ItemTipsPanel::ItemTipsPanel(std::shared_ptr<NetItem> item, int position, int context)
    : Popup("interface/UI_ItemTips_BG", Outside::Closes), net_item(std::move(item)), pos(position), tag(context) {
    view().onTap("Button_CloseTips", [this] { close(); });
    if (!net_item->m_pBaseInfo) net_item->m_pBaseInfo = makeItemDefByID(net_item->mTypeID);
    if (!net_item->m_pBaseInfo) return;
    const NetItemDef &def = *net_item->m_pBaseInfo;
    view().setText("Label_name", def.mName);
    view().setColor("Label_name", ui::qualityColor(def.mColor));
    view().setText("Label_need", needOf(def));
    view().setText("Label_bound", net_item->mItemFlags & resmng::ITEM_FLAG_BIND ? "已绑定" : "未绑定");
    view().setText("Label_desc", HtmlParser::removeTextFormat(def.mDesp));
    if (engine::Widget *slot = view().get("ImageView_icon")) ui::cellIn(*slot).show({.item = net_item, .tip = 0});
}
