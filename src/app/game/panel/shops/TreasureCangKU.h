// The store of what the games of chance gave, with their log. It stands inside the dice board or the treasure hunt.
#pragma once

#include "app/game/model/ItemQuery.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/ItemGrid.h"

ItemQuery treasureDepot();

class TreasureCangKU : public FeaturePanel {
public:
    explicit TreasureCangKU(CloseCallback close);

    void updateCangKuItemUI();  // the log stays as it is

private:
    static void moveToBagBat();

    ui::ItemGrid grid_;
};
