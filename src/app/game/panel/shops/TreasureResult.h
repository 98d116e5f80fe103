// A box of the treasure hunt shakes and bursts, its prizes fly to their places around it, and buttons offer to draw
// again.
#pragma once

#include <functional>
#include <vector>

#include "app/game/model/StateRecords.h"
#include "app/ui/FeaturePanel.h"

class TreasureResult : public FeaturePanel {
public:
    TreasureResult(CloseCallback close, int box, std::vector<Gift> prizes, std::function<void(int times)> again);

private:
    void playItemEffect(size_t place, const Gift &prize);

    const int box_;
};
