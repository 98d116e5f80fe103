// The soul-stone merchant's shop: soul vessels, the equipment of each job, and packets of stones.
#pragma once

#include "app/game/panel/character/ExchangeShop.h"
#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class SoulStonePanel : public FeaturePanel {
public:
    SoulStonePanel(CloseCallback close, const PanelArgs &args);  // the NPC, the player's stones

    void setSoulStronCount(int stones);

private:
    void changeTab(int tab);

    int seed_id_;  // without an NPC there is nothing to buy
    ExchangeShop shop_;
    ui::TabGroup tab_list_;
};
