// What a stage of the activity points brings, and the button that claims it. It leaves by itself.
#pragma once

#include "app/game/data/VitalityData.h"
#include "app/ui/FeaturePanel.h"

class RewardUI : public FeaturePanel {
public:
    RewardUI(const VitalityData::Stage &stage, int state);

private:
    void showItems(const VitalityData::Stage &stage);
    void claim(int stage, int state);
};
