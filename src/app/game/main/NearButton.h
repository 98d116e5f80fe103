// Opens the list of who and what is near, from the lower left corner.
#pragma once

#include "app/game/main/HudPart.h"

class NearButton : public HudPart {
public:
    explicit NearButton(GameUILayer &hud);
};
