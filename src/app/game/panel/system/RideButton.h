// Mounts and dismounts. It is there while the character has chosen a mount.
#pragma once

#include "app/game/main/HudPart.h"

class RideButton : public HudPart {
public:
    explicit RideButton(GameUILayer &hud);

    void refresh();        // after a change of the client state's horseInfo
    static void walkOn();  // the character's new figure has come: a walk that waited for it goes on

private:
    void drive();

    engine::Widget *driveBtn_;
};
