// The red dots of the HUD's buttons.
#pragma once

#include "app/game/main/HudPart.h"
#include "app/resmng/PanelKeys.h"

class Badges : public HudPart {
public:
    using HudPart::HudPart;

    void updateNtips(int count, resmng::PanelKey key) {}
    void ReloadAllNtips() {}
    void updateHeadNtips() {}
    void checkYuanShenAndShenLiTips() {}
};
