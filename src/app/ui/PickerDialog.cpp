/*
 * Fills a list with one row per item and keeps the index of the ticked one in marked_, -1 for
 * none. Taps on rows go through tapped to mark, which redraws the ticks and the confirm button;
 * pick then closes the dialog and hands over the item. allowNone and pickAtOnce change these rules
 * after construction.
 */
#include "app/ui/PickerDialog.h"

#include "app/game/model/ItemDefinitions.h"
#include "app/ui/ItemCell.h"
#include "engine/ui/CheckBox.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"

namespace ui {

PickerDialog::PickerDialog(std::string_view caption, Items items,
                           std::function<void(const std::shared_ptr<NetItem> &)> picked)
    : Popup("interface/UI_Smelter_Sel"), items_(std::move(items)), picked_(std::move(picked)) {
    view().setText("Label_53961", caption);
    view().setVisible("Label_none", items_.empty());
    view().onTap("Button_Cancel", [this] { close(); });
    view().onTap("Button_Confirm", [this] { pick(); });

    rows_ = RowList(view().get<engine::ListView>("ListView_TradeItemList"), view().get("Panel_row"));
    rows_.fill(items_.size(), [this](int i, const LayoutView &row) {
        showItem(*items_[size_t(i)], row);
        onTap(row.root(), [this, i] { tapped(i); });
    });
    // A single item is ticked from the start, so confirming is enough.
    mark(items_.size() == 1 ? 0 : -1);
}

void PickerDialog::showItem(const NetItem &item, const LayoutView &row) const {
    // An item without its own definition gets one by type id; if that gives none either, the row
    // stays as the layout has it.
    auto def = item.m_pBaseInfo ? item.m_pBaseInfo : makeItemDefByID(item.mTypeID);
    if (!def) return;
    row.setText("Label_ItemName", def->mName);
    row.setColor("Label_ItemName", qualityColor(def->mColor));
    bool needsLevel = def->mNeedType == 0 && def->mNeedParam > 0;
    row.setText("Label_ItemLevel", "等级 " + std::to_string(def->mNeedParam));
    row.setVisible("Label_ItemLevel", needsLevel);
    if (engine::Widget *place = row.get("ImageView_3066")) {
        cellIn(*place).show({.item = std::make_shared<NetItem>(item), .tip = 0});
    }
}

void PickerDialog::allowNone(const std::shared_ptr<NetItem> &current) {
    noneAllowed_ = true;
    // Compares pointers, not contents: an equal copy of the item isn't found, and then nothing is
    // ticked.
    const auto found = std::ranges::find(items_, current);
    mark(found == items_.end() ? -1 : int(found - items_.begin()));
}

void PickerDialog::pickAtOnce() {
    atOnce_ = true;
    view().setActive("Button_Confirm", false);
    for (int i = 0; i < rows_.count(); ++i) rows_.row(i).setVisible("CheckBox_3072", false);
}

void PickerDialog::tapped(int index) {
    // With none allowed, a tap on the ticked row unticks it: marked_ 2 and a tap on row 2 give -1.
    // If picking at once, that tap passes null to picked_.
    mark(noneAllowed_ && index == marked_ ? -1 : index);
    if (atOnce_) pick();
}

void PickerDialog::mark(int index) {
    marked_ = index;
    for (int i = 0; i < rows_.count(); ++i) {
        if (auto *box = rows_.row(i).get<engine::CheckBox>("CheckBox_3072")) box->setSelected(i == index);
    }
    view().setBright("Button_Confirm", index >= 0 || noneAllowed_);
}

void PickerDialog::pick() {
    // The same condition that brightens the confirm button in mark; the two must change together.
    if (marked_ < 0 && !noneAllowed_) return;
    close();
    if (picked_) picked_(marked_ < 0 ? nullptr : items_[size_t(marked_)]);
}

}  // namespace ui
