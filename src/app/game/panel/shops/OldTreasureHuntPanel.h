// The earlier form of the treasure hunt: two boards of 19 prizes that the server lists, and the depot as a tab between
// them. No button leads here.
#pragma once

#include <optional>

#include "app/game/panel/shops/TreasureWareHousePanel.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

// Its frame alone.
class TreasureHunt : public FeaturePanel {
public:
    explicit TreasureHunt(CloseCallback close)
        : FeaturePanel(std::move(close), "interface/UI_TreasureHunt_BG", "Button_CloseTreasureHunt") {}
};

class OldTreasureHuntPanel : public TreasureHunt {
public:
    enum Tab { TREASURES, DEPOT, RINGS };

    explicit OldTreasureHuntPanel(CloseCallback close);

    void show() override;
    void refresh() override;
    void update_items(Tab board);  // when it is on view

private:
    void changTag(Tab tab);
    void addBoard(Tab board);
    void addDepot();

    ui::TabGroup tabs_;
    ui::LayoutView page_;
    std::optional<TreasureWareHousePanel> depot_;  // while its tab is shown
};
