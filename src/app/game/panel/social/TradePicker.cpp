/*
 * Lists the bag's tradable items under three tabs and lets the player tick up to a given number of
 * them. Each tick changes the shared selection and redraws the list, because the count decides
 * which other boxes can be ticked. offer() sends the ticked items to the server and closes the
 * picker.
 */
#include "app/game/panel/social/TradePicker.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/ItemCell.h"
#include "engine/ui/CheckBox.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"

using namespace resmng;

namespace {

// The values are places in TAB_BUTTONS and are compared with the selected tab, so both must keep
// the same order.
enum Tab : int { OTHER, EQUIPMENT, MEDICINE };
constexpr const char *TAB_BUTTONS[]{"Button_OtherItem", "Button_Equip", "Button_Medicine"};

Tab tabOf(int typeId) {
    return isEquipMent(typeId) ? EQUIPMENT : IsDrugDissipative(typeId) ? MEDICINE : OTHER;
}

// From 1; 0: any.
int jobFor(const NetItemDef &def) {
    // The definition's own job comes first; for other values the item table is asked, and an item
    // without a row there counts as open to any job.
    if (def.mNeedType >= 1 && def.mNeedType <= 3) return def.mNeedType;
    const data::PropItem *row = data::propItem.find(def.mTypeID);
    return row ? row->needjob : 0;
}

void showNeed(const ui::LayoutView &row, const NetItemDef &def) {
    for (const char *label : {"Label_ItemLevel", "Label_ItemJob", "Label_3068_0_0", "Label_3068_0"})
        row.setVisible(label, isEquipMent(def.mTypeID));
    const int job = jobFor(def);
    // mNeedParam is a level only when mNeedType is 0; otherwise the row shows 0.
    row.setText("Label_ItemLevel", def.mNeedType == 0 ? def.mNeedParam : 0);
    row.setText("Label_ItemJob", job > 0 ? getJob(CARRER_ZS + job - 1).text : "无");
}

}  // namespace

TradePicker::TradePicker(Selection &selection, size_t most)
    : Popup("interface/UI_Trade_TradeItemList", Outside::Nothing, "Button_CloseTradeItemList"),
      selection_(selection),
      most_(most),
      rows_(view().get<engine::ListView>("ListView_TradeItemList"),
            ui::LayoutView("interface/UI_Trade_TradeItemElement").root()) {
    rows_.setEmptyText("没有可交易的物品");
    for (const char *button : TAB_BUTTONS) tabs_.add(view().get(button), button);
    tabs_.onSelect([this](int) { list(ui::ScrollPlace::Top); });
    tabs_.select(EQUIPMENT);
    view().onTap("Button_TradeItemConfirm", [this] { offer(); });
}

void TradePicker::list(ui::ScrollPlace place) {
    // Runs before the rows are built, since they compare the selection's size with most_. If one
    // of four chosen items has left its place, three remain and the free boxes open again.
    std::erase_if(selection_, [](const auto &chosen) { return !chosen.second.exists(); });
    auto belongsHere = [this](const NetItem &item) {
        return !(item.mItemFlags & ITEM_FLAG_BIND) && !isWing(item.mTypeID) && tabOf(item.mTypeID) == tabs_.selected();
    };
    const ItemQuery::Items items = ItemQuery::bag().where(belongsHere).items();
    rows_.fill(
        items.size(), [&](int i, const ui::LayoutView &row) { createSelectTradeItem(items[size_t(i)], row); }, place);
}

void TradePicker::createSelectTradeItem(const std::shared_ptr<NetItem> &item, const ui::LayoutView &row) {
    const std::shared_ptr<NetItemDef> def = makeItemDefByID(item->mTypeID);
    ui::cellIn(*row.get("ImageView_3066")).show({.item = item, .tip = 0});
    row.setText("Label_ItemName", def ? def->mName : "正在获取...");
    showNeed(row, def ? *def : NetItemDef());

    auto *box = row.get<engine::CheckBox>("CheckBox_3072");
    box->setSelected(selection_.contains(item->mPosition));
    // At the limit only the ticked boxes stay active, so that one can be given up for another.
    box->setActive(box->selected() || selection_.size() < most_);
    box->onChange([this, ref = ItemRef(*item)](bool selected) {
        // emplace() does not replace an existing key, so an older reference at this position has
        // to go first.
        selection_.erase(ref.position);
        if (selected) selection_.emplace(ref.position, ref);
        list(ui::ScrollPlace::Keep);
    });
}

void TradePicker::offer() {
    // Checked once more, because the bag may have changed since the list was last drawn.
    for (const auto &[position, item] : selection_)
        if (item.exists()) NetSend::TradeAddItem(position, item.typeId);
    close();
}
