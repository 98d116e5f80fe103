// The scores of the battlefield of gods and demons. With the first of them it takes the tasks off the screen.
#pragma once

#include "app/game/main/HudPart.h"
#include "app/resmng/Texts.h"

class BattleScores : public HudPart {
public:
    using HudPart::HudPart;

    enum Kind { SIDES = 1, OWN = 2 };  // the gods, the demons and the leader; the own score and kills
    void showSMZCJiFen(Kind kind, const resmng::Fields &values);

private:
    ui::LayoutView smzc_jifen_panel;
};
