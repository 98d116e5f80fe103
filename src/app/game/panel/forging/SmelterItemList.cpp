/*
 * Fills a scrolling list with item cells, passes taps on to its owner and marks the chosen rows.
 * The cells are kept beside the rows under the same index, which is how mark finds the item of a
 * row. The owner fills first and marks afterwards, and does both again whenever its choice or the
 * bag changes.
 */
#include "app/game/panel/forging/SmelterItemList.h"

#include "app/game/model/ItemRef.h"
#include "app/game/panel/forging/ForgeSlot.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "app/ui/Popup.h"
#include "native/items/NetItem.h"

namespace {

constexpr int BLINK_GUARD = 556;
constexpr double BETWEEN_BLINKS = 0.5;
constexpr engine::Color MATERIAL{120, 255, 180, 255};
constexpr ui::FrameEffect BLINK{"itemblink", "blink%d.png", 1, 5, 0.05};

ui::ItemCell &iconOf(const ui::LayoutView &row) {
    return ui::cellIn(*row.get("ImageView_1810"));
}

}  // namespace

// Items other than equipment get an empty caption, which makes showCell hide the panel with the
// value.
SmelterItemCell SmelterItemCell::plain(const ItemEntry &item) {
    return {item, resmng::isEquipMent(item->mTypeID) ? "强化等级" : "", item->mLevel};
}

SmelterItemList::SmelterItemList(engine::ListView *list, Tapped tapped)
    : rows_(list, ui::LayoutView("interface/UI_Smelter_ItemElement").root()), tapped_(std::move(tapped)) {
    rows_.setEmptyText("没有可用的物品");
}

void SmelterItemList::fill(std::vector<SmelterItemCell> cells, ui::ScrollPlace place) {
    // The cells are stored before the rows are made, as showCell reads them from the member.
    cells_ = std::move(cells);
    rows_.fill(
        cells_.size(), [this](int i, const ui::LayoutView &row) { showCell(cells_[size_t(i)], row); }, place);
}

void SmelterItemList::showCell(const SmelterItemCell &cell, const ui::LayoutView &row) {
    row.root()->setName(ui::itemName(cell.item->mTypeID));
    ui::showItemName(row, "Label_ItemName", cell.item->mTypeID);
    row.setVisible("Panel_level", !cell.caption.empty());
    row.setText("Label_1813_0", cell.caption);
    row.setText("Label_StrenLevel", cell.value);
    row.setVisible("Label_gain", cell.gained > 0);
    row.setText("Label_gain", "战力+" + std::to_string(cell.gained));
    // Both handlers hold the item by value, so they stay valid when a later fill replaces the
    // cells.
    ui::onTap(row.root(), [this, item = cell.item] { tapped(item); });
    iconOf(row).show({.item = cell.item, .number = cell.number, .tapped = [this, item = cell.item] {
                          ItemManager::showItemTips(ui::windowOf(*rows_.list()), item, item->mPosition);
                          tapped(item);
                      }});
}

void SmelterItemList::tapped(const ItemEntry &listed) const {
    // The listed entry may be out of date, so the item is looked up again and the tap is dropped
    // if it has gone.
    if (ItemEntry item = ItemRef(*listed).get()) tapped_(item);
}

void SmelterItemList::mark(const Test &isChosen, const Test &isMaterial) const {
    for (int i = 0; i < rows_.count(); ++i) {
        const NetItem &item = *cells_[size_t(i)].item;
        // The material test may be null and is therefore checked before it is called. A material
        // counts as chosen whatever the other test says.
        const bool material = isMaterial && isMaterial(item), chosen = material || isChosen(item);
        iconOf(rows_.row(i)).setSelected(chosen);
        engine::Widget *frame = rows_.row(i).get("ImageView_chosen");
        frame->setVisible(chosen);
        // The plain colour has to be set as well, or a row that was a material before would stay
        // green.
        frame->setTint(material ? MATERIAL : engine::Color{});
    }
}

void SmelterItemList::blink() const {
    // Calls that come within half a second of the last blink are dropped, so the effects don't
    // pile up on the icons.
    if (!ui::lockFor(*rows_.list(), BETWEEN_BLINKS, BLINK_GUARD)) return;
    for (int i = 0; i < rows_.count(); ++i) iconOf(rows_.row(i)).add(BLINK.once(), 2);
}
