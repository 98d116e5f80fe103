// The HUD on a floor of the demon tower: the monsters that are left, and the way up with the tokens that it costs.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"
#include "app/resmng/Texts.h"

class DemonTowerOverlay : public HudPart {
public:
    using HudPart::HudPart;

    // Experience, tokens held, tokens needed, the monster's name and count, the next floor's experience.
    void onEnterSYT(const resmng::Fields &floor);
    void updateSYT(int monstersLeft);
    void updateZhanYaoLing();

private:
    void addSYTbtn();
    void climb();

    bool is_in_SYT = false;
    std::string mon_name_in_syt;
    int mon_num_in_syt = 0, exp_in_next_syt = 0, need_zhan_yao_ling = 0;
};
