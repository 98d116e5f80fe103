// The skill wheel in the lower right corner: three pages of skills and items, the attack button and auto-combat.
#pragma once

#include "app/game/main/HudPart.h"

class BottomSkillLayer : public HudPart {
public:
    using HudPart::HudPart;

    void updateItemIcon() {}                   // its four items
    void updateSpSkill() {}                    // the special ring's skill
    void onSkillChange(int skill, int tag) {}  // places what is new
    void setUpdateSkill(int skill) {}          // a sword skill was used or switched
};
