/*
 * Runs the medal shop and the medal sale, each in a file-level slot through which the free
 * functions reach the window. The shop is told its balance from outside, while the sale window
 * reads the bag anew at each refresh. The shop's sell button opens the sale window as well.
 */
#include "app/game/panel/character/MedalWindows.h"

#include "app/game/data/GodPower.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/panel/items/Worth.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"

namespace {

// The windows go with the HUD, and leave these free.
ui::PopupSlot shopWindow, sellWindow;

// The server takes the least strengthened one, and of those the weakest. Null: there is none.
std::shared_ptr<NetItem> nextForSale(int medal) {
    const ItemQuery::Items held = ItemQuery::bag().ofType(medal).items();
    // Pairs compare by their first part and then by the second, so level 0 with 90 goes before
    // level 1 with 10.
    const auto worth = [](const auto &item) { return std::pair(item->mLevel, item->mUpdGS); };
    // The minimum of an empty range is undefined, hence the check before it.
    return held.empty() ? nullptr : std::ranges::min(held, {}, worth);
}

}  // namespace

MedalPanel::MedalPanel()
    : Popup("interface/UI_Shop_Medals", Outside::Nothing, "Button_closeanpcmall"),
      shop_(*this, view().get<engine::ListView>("ListView_shoplist"), ExchangeShop::MEDAL_SHOP) {
    view().onTap("Button_sell", [] { showMedal(); });
    shop_.show(ExchangeShop::medals());
}

void MedalPanel::setBalance(int points) {
    view().setText("Label_bindmoneynumber", points);
    shop_.setBalance(points);
}

MedalExchangePanel::MedalExchangePanel()
    : Popup("interface/UI_Shop_MedalSell", Outside::Nothing, "Button_closeMedalSell"),
      rows_(view().get<engine::ListView>("ListView_MedalSellList"),
            ui::LayoutView("interface/UI_Shop_MeadlSell_Elment").root()) {
    rows_.setEmptyText("背包中没有伏魔勋章");
    refresh();
}

void MedalExchangePanel::refresh() {
    std::vector<const data::DemonMedal *> held;
    for (const data::DemonMedal &medal : data::demonMedals)
        if (nextForSale(medal.id)) held.push_back(&medal);
    rows_.fill(held.size(), [&](int i, const ui::LayoutView &row) {
        // Taken as a value because the tap handler below outlives this call, and with it the
        // vector held.
        const int medal = held[size_t(i)]->id;
        // The cell shows the piece that would go next, but the number counts all pieces of that
        // medal in the bag.
        ui::cellIn(*row.get("ImageView_iconBg"))
            .show({.item = nextForSale(medal), .number = ItemQuery::bag().ofType(medal).count()});
        ui::showItemName(row, "Label_ItemName", medal);
        row.setText("Label_ItemLevel", "  " + std::to_string(held[size_t(i)]->level));
        ui::onPay(row, "Button_SellMedal", [this, medal] { sell(medal); });
    });
}

void MedalExchangePanel::sell(int medal) {
    // Looked up again at the tap, as the bag may have changed since the row was drawn. With none
    // left the tap does nothing.
    const std::shared_ptr<NetItem> piece = nextForSale(medal);
    if (!piece) return;
    // The request names just the kind of medal, not the piece. nextForSale() must therefore keep
    // to the server's order, or the piece handed to partWith() would not be the one that goes.
    const ItemRef pieces[]{ItemRef(*piece)};
    partWith(*this, data::Parting::MedalSale, pieces,
             [medal](const ItemRef &) { NetSend::getGiftReward("sellMedal_" + std::to_string(medal)); });
}

void showExchangeMedal(int points) {
    shopWindow.open(ui::hudOrScene(), [] { return std::make_shared<MedalPanel>(); });
    // Asked for after opening, so a new balance reaches a shop that was already open as well as a
    // fresh one.
    if (MedalPanel *shop = findMedalShop()) shop->setBalance(points);
}

void showMedal() {
    sellWindow.open(ui::hudOrScene(), [] { return std::make_shared<MedalExchangePanel>(); });
}

MedalPanel *findMedalShop() {
    // The cast holds because showExchangeMedal() puts nothing but a MedalPanel into this slot.
    return static_cast<MedalPanel *>(shopWindow.get());
}

void updateMedal() {
    if (auto *window = static_cast<MedalExchangePanel *>(sellWindow.get())) window->refresh();
}
