// The map in the upper right corner, with the buttons of bag, mall and settings, and the one that folds the top bar.
#pragma once

#include "app/game/main/HudPart.h"
#include "native/world/MapGeometry.h"

class MiniMapPanel;

class MapFrame : public HudPart {
public:
    explicit MapFrame(GameUILayer &hud);

    void updateMapInfo();  // every other frame
    void update_mini_npc();
    void updateNtips();      // the folded bar's red dots, on the button that unfolds it
    void fold(bool folded);  // the top bar

private:
    void followRole();
    bool checkIsHaveNOnTop() const;

    ui::LayoutView view_;
    MiniMapPanel *mini_map_ = nullptr;
    Tile shown_{-1, -1};
    bool folded_ = false;
};
