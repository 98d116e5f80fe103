/*
 * Ties three tab buttons to a grid that shows the selected tab's list. The owner fills the lists
 * and calls draw after each change of them or of the tab, since a tap on a tab only runs the
 * owner's callback.
 */
#include "app/game/panel/items/ItemShelf.h"

#include "app/game/model/UserDataInfo.h"
#include "native/items/NetItemDef.h"
#include "native/role/GameRole.h"

namespace {

constexpr float PITCH = 90;

}  // namespace

ItemShelf::ItemShelf(const ui::LayoutView &view, std::string_view scrollView, const std::string &suffix)
    : scroll(view.get<engine::ScrollView>(scrollView)), grid(scroll, COLUMNS, PITCH) {
    // The order must be that of ItemTab, because the tab's index is cast to it and back.
    for (const char *button : {"Button_EquipItem", "Button_MedicineItem", "Button_OtherItem"})
        tabs.add(view.get(button + suffix), button);
    tabs.select(0);
    tabs.setRepeat(true);
    tabs.onSelect([this](int) {
        if (chosen_) chosen_();
    });
}

void ItemShelf::setTab(ItemTab tab) {
    // The handler set in the constructor finds chosen_ empty during the select and stays silent.
    auto chosen = std::exchange(chosen_, nullptr);
    tabs.select(int(tab));
    chosen_ = std::move(chosen);
}

void ItemShelf::draw(const std::function<ui::ItemView(const std::shared_ptr<NetItem> &)> &viewOf, size_t reserved) {
    const ItemQuery::Items &items = shown();
    // Lines are rounded up: 2 reserved cells and 7 items make (9 + 3) / 4 = 3. A view 400 high
    // asks for at least 4.
    const size_t lines =
        std::max((reserved + items.size() + COLUMNS - 1) / COLUMNS, size_t(scroll->size().height / PITCH));
    grid.fill(lines * COLUMNS, [&](int index, ui::ItemCell &cell) {
        // For a reserved cell this wraps round to a huge number, so the index is tested as well.
        const size_t entry = size_t(index) - reserved;
        const bool holdsItem = size_t(index) >= reserved && entry < items.size();
        cell.stopAll();
        cell.setVisible(true);
        cell.setScale(CELL_SCALE);
        cell.setName(holdsItem ? items[entry]->m_pBaseInfo->mName : "");
        if (holdsItem) cell.show(viewOf(items[entry]));
    });
}

int ItemShelf::firstCellInView() const {
    // This is the height scrolled away above the view: 200 gives row 2 and cell 8. Pulled beyond
    // the top it is negative, hence the floor of 0.
    const float above = scroll->innerSize().height - scroll->size().height + scroll->offset().y;
    return std::max(int(above / PITCH), 0) * COLUMNS;
}

void showPurse(const ui::LayoutView &view) {
    view.setText("Label_GoldCoin", role().mGameMoney);
    view.setText("Label_BondGoldCoin", role().mGameMoneyBind);
    view.setText("Label_GoldIngot", role().mVCoin);
    view.setText("Label_BondGoldIngot", role().mVCoinBind);
}
