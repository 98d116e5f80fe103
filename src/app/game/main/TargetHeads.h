// Whom the main character fights or looks at: a monster's name and health, a player's head with its menu, a world boss.
#pragma once

#include "app/game/main/HudPart.h"

class TargetHeads : public HudPart {
public:
    using HudPart::HudPart;

    // Health of an actor that was hit; shown when it is the target.
    void showAimHP(unsigned actor, int oldHp, int hp, int maxHp) {}
};
