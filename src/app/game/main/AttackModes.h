// Whom the main character may attack: the button at his head and its list. The server decides: the button shows what
// it has answered.
#pragma once

#include "app/game/main/HudPart.h"

class AttackModes : public HudPart {
public:
    explicit AttackModes(GameUILayer &hud);

    void updateMode();
    void show_attmodelist(bool open);

private:
    ui::LayoutView list_;
};
