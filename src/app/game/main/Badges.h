// The red dots of the HUD's buttons. The dot on the main character's head stands for all that its menu leads to.
#pragma once

#include "app/game/main/HudPart.h"

class Badges : public HudPart {
public:
    using HudPart::HudPart;

    void updateNtips(int count, resmng::PanelKey key);
    void ReloadAllNtips();
    void updateHeadNtips();
};
