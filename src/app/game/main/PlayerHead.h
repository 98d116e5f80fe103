// The main character in the upper left corner: portrait, name, level, health, the network's lamp.
#pragma once

#include "app/game/main/HudPart.h"

class PlayerHead : public HudPart {
public:
    using HudPart::HudPart;

    void updateHPMPInfo() {}
    void updateLevelInfo() {}
    void updateNameInfo() {}
    void updateVipIcon() {}
    void updateUIGS() {}  // combat power
    void updateNetWorkdPing(int lamp) {}
};
