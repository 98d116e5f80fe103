// The main character in the upper left corner: portrait, name, level, health, the network's lamp.
#pragma once

#include "app/game/main/HudPart.h"
#include "app/game/model/WornLook.h"

class PlayerHead : public HudPart {
public:
    explicit PlayerHead(GameUILayer &hud);

    void updateHPMPInfo();
    void updateLevelInfo();
    void updateNameInfo();
    void updateVipIcon();
    void updateUIGS();                   // combat power
    void updateNetWorkdPing(int level);  // 1 green, 2 yellow, else red

    engine::Widget *portrait() const { return view_.get("Button_callsys"); }
    const ui::LayoutView &view() const { return view_; }

private:
    void updatePortrait();

    ui::LayoutView view_;
    std::optional<WornLook> look_;
};
