// The festive tree: gift boxes of three grades, from the bag or for ingots, and the prizes that all players earn
// together by the ornaments that their boxes hang on it.
#pragma once

#include "app/game/data/Lotteries.h"
#include "app/ui/FeaturePanel.h"

class XmasTreePanel : public FeaturePanel {
public:
    explicit XmasTreePanel(CloseCallback close);

    void refresh() override;
    engine::Widget *getActionBg() override { return nullptr; }
    void updateInfo(int stagesDone, int ornaments);

private:
    void createServerPrize(const data::ServerGift &stage);
    static void getServerPrize();

    int serverPrizeNeed = 0;  // of the stage on view
};
