// The buttons of events and features along the upper edge. They make room for what needs their place.
#pragma once

#include "app/game/main/HudPart.h"

class TopBar : public HudPart {
public:
    using HudPart::HudPart;

    enum Reason { Folded = 1, Target = 2, Boss = 4, Instance = 8 };
    void setAway(Reason reason, bool away) {}  // it is there while no reason holds

    void updateFirstCharge() {}
    void addHuoDong() {}
    void addLeiJiXiaoFei() {}
};
