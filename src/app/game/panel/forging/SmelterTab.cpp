/*
 * Supplies what the smelter's tabs have in common: the cells, made from the candidates that the
 * tab takes, the choice that a second tap clears, and the wait for a result item.
 */
#include "app/game/panel/forging/SmelterTab.h"

#include "app/game/panel/forging/SmelterItems.h"
#include "app/game/panel/forging/SmelterPanel.h"

SmelterTab::SmelterTab(SmelterPanel &window, std::string_view layout, ListNames lists)
    : ForgePage(layout), window_(window), lists_(std::move(lists)) {}

std::vector<SmelterItemCell> SmelterTab::cells() const {
    std::vector<SmelterItemCell> cells;
    for (const ItemEntry &item : candidates())
        if (takes(*item)) cells.push_back(cellOf(item));
    return cells;
}

ItemQuery::Items SmelterTab::candidates() const {
    return showsWorn() ? forging::getEquipOnRole() : forging::getEquipOnBag();
}

void SmelterTab::itemChanged(const NetItem &item) {
    if (!isResult_ || !isResult_(item)) return;
    // Cleared before the outcome is shown, so one request reports one success and later items of
    // the same sort are ignored.
    isResult_ = nullptr;
    showOutcome(true);
}

std::function<void()> SmelterTab::dropping(ItemRef &choice) {
    return [this, &choice] {
        choice = {};
        window_.redrawTab();
    };
}

void SmelterTab::toggle(ItemRef &choice, const NetItem &tapped) {
    choice = choice == ItemRef(tapped) ? ItemRef() : ItemRef(tapped);
}
