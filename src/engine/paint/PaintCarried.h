// What a figure has in its hand, on its back and under its seat.
#pragma once

#include "engine/paint/Clay.h"
#include "engine/paint/PaintGear.h"

namespace engine {

// The right hand's palm, in two ways.
struct Grasp {
    Joint weapon;   // y is where a weapon's point is, z where its edge is
    Joint upright;  // y is up and z forward, as the whole body stands
    bool fights;
    float t;  // of the action, from 0 to 1
};

// Kind 0 is a sabre, 1 a staff, 2 a sword; the rank makes it longer.
void addWeapon(ClayModel &m, const Grasp &grasp, int kind, const GearColors &colors, int rank);
// For feasts and strolls: "fan", "umbrella", "lamp", "lantern", "haws", "snowman"; or an old man's "cane".
void addTrinket(ClayModel &m, const Grasp &grasp, const std::string &name);

struct WingLook {
    int shape = 4;  // 1 down, 2 pinions, 3 blades, 4 a phoenix's plumes
    float span = 1;
    Color color;
    float glow = 0.15f;
};
void addWings(ClayModel &m, const Joint &trunk, float t, const WingLook &look);
void addCape(ClayModel &m, const Joint &trunk, float t, Color color);

constexpr float CAR_SEAT = 14;  // above the ground
// Stands on the ground and looks forward; its wheels are turned by so many degrees.
void addRoadster(ClayModel &m, const Joint &ground, float turn, Color paint);

}  // namespace engine
