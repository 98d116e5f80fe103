// What the HUD offers or asks by itself: to use a new item, to wear a better one, to look at what has just opened.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

class Prompts : public HudPart {
public:
    using HudPart::HudPart;

    void startGiftTime() {}  // counts down to the next online gift
};
