// Beside the portrait: the next feature that will open, and at which level. It comes and goes with the top bar.
#pragma once

#include "app/game/main/HudPart.h"

class UnlockPreview : public HudPart {
public:
    explicit UnlockPreview(GameUILayer &hud);

    void checkLevelSystemOpen();

private:
    void followTopBar();

    ui::LayoutView view_;
};
