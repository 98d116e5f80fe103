// What a burst of opened boxes has given. It shows the batch that UserDataInfo gathers, and ends it when it closes.
#pragma once

#include "app/ui/FeaturePanel.h"
#include "app/ui/ItemGrid.h"

class RewardBaoxPanel : public FeaturePanel {
public:
    explicit RewardBaoxPanel(CloseCallback close);

    void refresh() override;
    engine::Widget *getActionBg() override { return nullptr; }
    void onExit() override;

private:
    ui::ItemGrid item_list_;
};
