// The border of the map's safe zone, in lights on the ground. The game view moves it with the camera.
#pragma once

#include "engine/scene/Node.h"

class SafeAreaOutline : public engine::Node {
public:
    SafeAreaOutline();

    void setSafeData();  // as the client state has it now

private:
    void addPoint(int x, int y);
};
