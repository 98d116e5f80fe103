// Everything by which the main character gets from place to place: steps, the finger or the stick, automatic walks.
#pragma once

#include <string>

#include "native/world/MapGeometry.h"

class GameRole;

class RoleWalk {
public:
    explicit RoleWalk(GameRole &role) : role_(role) {}

    void goTo(const std::string &mapId, double x, double y);
    void stop();

private:
    GameRole &role_;
};
