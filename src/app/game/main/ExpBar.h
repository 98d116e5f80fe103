// The experience along the lower edge, from one end of the screen to the other.
#pragma once

#include "app/game/main/HudPart.h"

class ExpBar : public HudPart {
public:
    explicit ExpBar(GameUILayer &hud);

    void updateExpInfo();

private:
    ui::LayoutView view_;
};
