// The achievement titles for a total of points, which is its argument. Nothing changes it but the player's choice.
#pragma once

#include "app/ui/Panels.h"

class AchievePanelTitle : public FeaturePanel {
public:
    AchievePanelTitle(CloseCallback close, const PanelArgs &args);
};
