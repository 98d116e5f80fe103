// Soul protection: a frame with the balance of soul stones and three pages: the soul's levels, the vessels that stones
// are exchanged for, and the mall's packets of stones.
#pragma once

#include <map>

#include "app/game/model/ShopPage.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

class ForgePage;

// What the mall has told of its goods since the window opened.
struct SoulMall {
    std::map<int, ShopGoods> buy_item_tbl;  // of all pages, by type id
    std::vector<ShopGoods> hunshi_list;     // of the soul's own page
};

class SoulProtectPanelNew : public FeaturePanel {
public:
    explicit SoulProtectPanelNew(CloseCallback close);

    void show() override;
    void refresh() override;
    void onExit() override;

    void updateNextLevel();  // the server has told the soul's state
    void setHunShiShopInfo(const ShopPage &page);

private:
    void changeTag(int tab);
    ForgePage &page() const;

    SoulMall mall_;
    ui::TabGroup tabs_;
};
