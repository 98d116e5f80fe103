// The button below the map that pulses while a growth step can be taken or a prize waits.
#pragma once

#include "app/game/main/HudPart.h"

class RewardTip : public HudPart {
public:
    explicit RewardTip(GameUILayer &hud);

    void checkYuanShenAndShenLiTips();

private:
    ui::LayoutView view_;
    resmng::PanelKey leadsTo_{};
};
