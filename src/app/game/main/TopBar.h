// The buttons of events and features along the upper edge.
#pragma once

#include "app/game/main/HudPart.h"

class TopBar : public HudPart {
public:
    using HudPart::HudPart;

    void updateFirstCharge() {}
    void addHuoDong() {}
    void addLeiJiXiaoFei() {}
};
