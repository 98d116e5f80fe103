// Sells what the player ticks in his bag to the shop that it stands in.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/game/model/ItemRef.h"
#include "app/game/panel/shops/ShopCounter.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

class SellWindow : public ui::Popup {
public:
    explicit SellWindow(const ShopCounter &counter);

    void refresh() override;

private:
    std::vector<std::shared_ptr<NetItem>> forSale() const;  // of this tab, in the order of the list
    void fillRow(const ui::LayoutView &row, const std::shared_ptr<NetItem> &item);
    std::string tick(const ItemRef &item, bool ticked);  // why it can't be ticked; "" when it is
    void showTotals();
    void askAndSell();
    void sell();

    const ShopCounter &counter_;
    ui::TabGroup tabs_;
    ui::RowList rows_;
    std::vector<ItemRef> sell_item_info_list_;  // ticked
    std::vector<ItemRef> offered_;              // off the list until the shop has had time to take them
};
