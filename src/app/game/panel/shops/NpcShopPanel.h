// The shop of an NPC, and the VIP shop: goods for gold and for bound gold, and the way to sell and to repair.
// Whoever opens it asks for its first page:
//
//     NetSend::NpcShop(npc, page);
//     openPanel(NPC_SHOP_INFO, page);
#pragma once

#include <map>
#include <vector>

#include "app/game/panel/shops/ShopCounter.h"
#include "app/ui/GoodsList.h"
#include "app/ui/Popup.h"
#include "app/ui/TabGroup.h"

class NpcShopPanel : public FeaturePanel {
public:
    NpcShopPanel(CloseCallback close, ShopCounter::Kind kind, int basePage);

    void refresh() override;
    void updateShopData(const ShopPage &page);

private:
    int shelfOfTab() const;
    void showPage();
    void showShelf(int shelf);
    void setNpcShopData(ui::ScrollPlace place);
    void showItemDetail(const ShopGoods &goods);

    ShopCounter counter_;
    const int param;                                       // an NPC's page for gold
    std::map<int, std::vector<ShopGoods>> shop_item_list;  // shelves: an NPC's by page, the VIP shop's by kind of price
    std::vector<ShopGoods> item_info_list_;                // on view
    bool first_in = true;                                  // no page has come yet
    int shelf_ = -1;                                       // that is shown

    ui::TabGroup tabs_;
    ui::GoodsList goods_;
    ui::PopupSlot window_;  // for selling or repairing
};
