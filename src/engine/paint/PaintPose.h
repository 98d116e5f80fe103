// How a body stands in each moment of an action.
#pragma once

namespace engine {

// As the pictures of figures are numbered; the last one is for posters.
enum FigureAction { IDLE, WALK, RUN, PREPARE, ATTACK, MAGIC, INJURY, DIE, PROUD };

// Angles in degrees. A limb hangs down at 0; forward and outward are positive.
struct Pose {
    float rise = 0;                      // of the whole body
    float lean = 0, twist = 0, nod = 0;  // of the trunk, forward; to the left; of the head
    struct Arm {
        float forward = 0, outward = 12, elbow = 15;
    } left, right;  // the right one holds the weapon
    float leftLeg = 0, rightLeg = 0, knees = 0;
    float grip = 60;  // of the weapon against the forearm
    float splay = 0;  // of the weapon, outward: one that points at the viewer isn't seen
    float fall = 0;   // backwards, to 90
    bool rides = false;
    bool legless = false;  // they are out of sight
};

// `t` runs from 0 to 1 while the action lasts.
Pose poseOf(int action, float t);

}  // namespace engine
