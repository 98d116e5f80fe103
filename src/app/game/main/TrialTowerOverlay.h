// The HUD in the trial tower: its points, the drops on their way to the bank, and the result of a stretch. What a
// failure has cost is shown on the map that follows it.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

class TrialTowerOverlay : public HudPart {
public:
    using HudPart::HudPart;

    void onEnter() override;

    void onEnterSLTower(int seconds);
    void updateSlztJifen(int total, int ofFloor);
    void onSLTowerDropItem(const std::string &typeIds);
    void openSLTowerItemPanel(int wave, int tag, const std::string &items);  // tag: SLTowerGetItems::Tag

private:
    void addSlTowerResultPanel();

    bool entered_ = false;
    int settledWave_ = 0;
};
