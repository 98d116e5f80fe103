// The two small windows behind the HUD's reward button. Each shows a prize that waits, and claims it.
#pragma once

#include <vector>

#include "app/game/data/Prizes.h"
#include "app/ui/FeaturePanel.h"

// For one's place in the fight against a world boss.
class worldBossRewardPanle : public FeaturePanel {
public:
    explicit worldBossRewardPanle(CloseCallback close);

    void updateWorldBossReward();
};

// For taking part in the event of the mount hall.
class ZuoQiActivityPanel : public FeaturePanel {
public:
    explicit ZuoQiActivityPanel(CloseCallback close);

private:
    void claim();
};

// In the four places "ImageView_item1" and on; those that are left over are hidden.
void showRankPrizes(const ui::LayoutView &view, const std::vector<data::NamedPrize> &prizes);
