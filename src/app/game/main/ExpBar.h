// The experience along the lower edge.
#pragma once

#include "app/game/main/HudPart.h"

class ExpBar : public HudPart {
public:
    using HudPart::HudPart;

    void updateExpInfo() {}
};
