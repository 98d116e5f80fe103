// The gift for the first top-up of the day. It closes itself once that is taken.
#pragma once

#include "app/ui/FeaturePanel.h"

class DailyFirstChargePanel : public FeaturePanel {
public:
    explicit DailyFirstChargePanel(CloseCallback close);

    void update();  // the gift's state has come

private:
    void showRewardItem();
};
