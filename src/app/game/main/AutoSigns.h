// Below the middle of the screen: the character walks by itself, with the button that takes it there at once; or it
// fights by itself, with the button of the settings for that.
#pragma once

#include "app/game/main/HudPart.h"

class AutoSigns : public HudPart {
public:
    explicit AutoSigns(GameUILayer &hud);

    enum Sign { None, Walking, Fighting };
    static Sign checkAutoAction();  // what the character does by itself

    void update();         // once a frame
    void showTaskArrow();  // points at the teleport, while there is one left

private:
    void show(Sign sign);
    void makeRoom();
    void updateTeleports();

    ui::LayoutView view_;
    Sign shown_ = None;
    int teleports_ = -1;
};
