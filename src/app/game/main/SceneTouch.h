// Touches that no control and no panel takes: they walk, and choose actors. While the character acts by itself, the
// first tap only warns.
#pragma once

#include "app/game/main/HudPart.h"

namespace engine {
struct Touch;
}

class SceneTouch : public HudPart {
public:
    explicit SceneTouch(GameUILayer &hud);

private:
    void TouchBeganEvent(const engine::Touch &touch);
    bool warns();
    void closeLists();

    static constexpr int NOBODY = -1;
    int steers_ = NOBODY;           // the finger that walks
    int64_t last_touch_screen = 0;  // seconds
    int click_count = 0;            // taps within the last moments
};
