// The stick in the lower left corner, with which the player walks.
#pragma once

#include "app/game/main/HudPart.h"

class ControlPanel : public HudPart {
public:
    using HudPart::HudPart;
};
