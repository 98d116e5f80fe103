/*
 * A popup that opens on the box it is given and refills one shared grid with a box's prizes from
 * propXunBaoBox each time a tab is selected.
 */
#include "app/game/panel/shops/TreasurePreview.h"

#include "app/game/data/Lotteries.h"
#include "app/game/panel/shops/Showing.h"

namespace {

constexpr int COLUMNS = 7;
constexpr float PITCH = 82;

}  // namespace

TreasurePreview::TreasurePreview(int box)
    : Popup("interface/UI_NewTreasureHunt_YuLan"), grid_(view().get("ListView_itemlist"), COLUMNS, PITCH) {
    for (const char *button : {"Button_list1", "Button_list2", "Button_list3"}) tabs_.add(view().get(button), button);
    tabs_.onSelect([this](int tab) {
        const std::vector<data::Prize> &prizes = data::propXunBaoBox.find(tab + 1)->prizes;
        grid_.fill(prizes.size(), [&](int i, ui::ItemCell &cell) { cell.show(shops::viewOf(prizes[size_t(i)])); });
    });
    // Tabs count from 0 and boxes from 1. The handler has to be set before this call, which fills
    // the grid for the first time.
    tabs_.select(box - 1);
}
