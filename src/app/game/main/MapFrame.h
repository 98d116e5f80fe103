// The map in the upper right corner, with the buttons of bag, mall and settings.
#pragma once

#include "app/game/main/HudPart.h"

class MapFrame : public HudPart {
public:
    using HudPart::HudPart;

    void updateMapInfo() {}
    void update_mini_npc() {}
};
