// The stick in the lower left corner, with which the player walks. It comes under the finger and returns when the
// finger leaves.
#pragma once

#include "app/game/main/HudPart.h"
#include "engine/scene/Touch.h"

class ControlPanel : public HudPart {
public:
    explicit ControlPanel(GameUILayer &hud);

    void onExit() override;

private:
    static constexpr int NO_FINGER = -1;

    void touched(const engine::Touch &touch);
    void hold(engine::Vec2 finger);
    void steer(engine::Vec2 finger);
    void release();
    void look(bool held);

    engine::Widget *panel_walkarea_ = nullptr;
    engine::Node *panel_area_ = nullptr, *knob_ = nullptr;
    engine::Vec2 knobRest_;
    int finger_ = NO_FINGER;
};
