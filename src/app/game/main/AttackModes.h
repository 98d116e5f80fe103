// Whom the main character may attack: the button at his head and its list.
#pragma once

#include "app/game/main/HudPart.h"

class AttackModes : public HudPart {
public:
    using HudPart::HudPart;

    void updateMode() {}
    void show(bool open) {}
};
