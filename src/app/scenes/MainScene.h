// The root of the game's screens. A new one takes over whenever the player signs in anew; it begins with the login.
#pragma once

#include "engine/scene/Node.h"

class MainScene : public engine::Scene {
public:
    void onEnter() override;
};
