/*
 * Turns an action and a moment into the angles of a body. Idling, walking, running and preparing
 * swing with wave and end where they began, so they can repeat without a jump; attack, magic,
 * injury and death run once through lists of key values with along. Angles that a case doesn't set
 * keep the defaults of Pose.
 */
#include "engine/paint/PaintPose.h"

#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

constexpr float CARRIED = 42;  // the splay of a weapon that is not in use

float wave(float t) {
    return std::sin(t * TURN);
}
// Starts and ends with no speed, so a movement comes to rest at each key value instead of jerking.
float ease(float t) {
    t = std::clamp(t, 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

// From one value to the next while t runs from 0 to 1.
float along(float t, std::initializer_list<float> values) {
    // Needs at least two values, which are spread evenly over the time. For {60, 175, 150, 40, 28,
    // 30} and t = 0.3 the place is 1.5, halfway from 175 to 150, which gives 162.5.
    float place = std::clamp(t, 0.f, 1.f) * float(values.size() - 1);
    // At t = 1 the last pair is kept with a fraction of 1, so the result is the last value and
    // v[1] stays inside the list.
    size_t index = std::min(size_t(place), values.size() - 2);
    const float *v = values.begin() + index;
    return v[0] + (v[1] - v[0]) * ease(place - float(index));
}

}  // namespace

Pose poseOf(int action, float t) {
    Pose p;
    switch (action) {
        case WALK:
        case RUN: {
            bool runs = action == RUN;
            float swing = wave(t), reach = runs ? 48 : 30;
            p.leftLeg = swing * reach, p.rightLeg = -swing * reach, p.knees = runs ? 45 : 18;
            // Each arm swings against the leg on its own side.
            p.left.forward = -swing * reach * 0.9f, p.right.forward = swing * reach * (runs ? 0.7f : 0.5f);
            p.left.elbow = p.right.elbow = runs ? 75 : 22;
            p.lean = runs ? 16 : 4, p.twist = swing * 7;
            // Highest when the legs pass each other at t = 0 and 0.5, lowest when they are widest
            // apart at 0.25 and 0.75.
            p.rise = std::abs(std::cos(t * TURN)) * (runs ? 3.2f : 1.4f);
            p.splay = CARRIED;
            break;
        }
        case PREPARE:
            p.lean = 8, p.rise = -1.5f + 0.4f * wave(t), p.leftLeg = 20, p.rightLeg = -18, p.knees = 24;
            p.right = {48, 20, 62}, p.left = {40, 16, 70}, p.grip = 75;
            p.splay = CARRIED / 2;
            break;
        case ATTACK:
            // The lists of this case have six values each, so their keys fall on the same moments,
            // a fifth of the time apart. Keep the lengths equal when changing one, or the joints
            // drift out of step.
            p.right.forward = along(t, {60, 175, 150, 40, 28, 30}), p.right.elbow = along(t, {70, 60, 20, 8, 14, 25});
            p.right.outward = along(t, {20, 28, 12, -8, -6, 8}), p.grip = along(t, {70, 55, 75, 105, 95, 75});
            p.left = {along(t, {20, 40, 10, -30, -25, 0}), 26, 40};
            p.twist = along(t, {-10, -28, 0, 30, 24, 6}), p.lean = along(t, {0, -10, 8, 24, 20, 6});
            p.leftLeg = along(t, {10, -6, 24, 34, 30, 12}), p.rightLeg = along(t, {-10, 8, -16, -26, -22, -8}),
            p.knees = 16;
            break;
        case MAGIC:
            p.right.forward = along(t, {40, 120, 165, 165, 95, 60}),
            p.left.forward = along(t, {40, 110, 150, 150, 95, 50});
            p.right.outward = p.left.outward = along(t, {14, 30, 34, 34, 8, 10});
            p.right.elbow = p.left.elbow = along(t, {40, 30, 8, 8, 4, 20});
            p.lean = along(t, {0, -8, -12, -12, 12, 4}), p.nod = along(t, {0, -10, -16, -16, 6, 0});
            p.rise = along(t, {0, 1, 3, 3, 0, 0}), p.grip = 40;
            break;
        case INJURY:
            p.lean = along(t, {0, -20, -16, -4}), p.nod = along(t, {0, -18, 10, 0}), p.twist = along(t, {0, 14, 8, 0});
            p.left = {30, 40, 40}, p.right = {20, 42, 30}, p.rightLeg = -18, p.leftLeg = 10, p.knees = 12;
            break;
        case DIE:
            // The body is down after four fifths of the time and then lies still. The shorter
            // lists below have their keys at thirds.
            p.fall = along(t, {8, 30, 62, 84, 88, 88}), p.rise = 0;
            p.left = {along(t, {20, 60, 70, 20}), 50, 20}, p.right = {along(t, {20, 70, 60, 10}), 60, 20};
            p.leftLeg = along(t, {0, 20, 12, 6}), p.rightLeg = -4, p.nod = along(t, {0, 10, -8, 0}), p.grip = 90;
            break;
        case PROUD:
            p.right = {44, -4, 62}, p.grip = 78, p.left = {16, 46, 58};
            p.leftLeg = 16, p.rightLeg = -14, p.knees = 8, p.twist = -8, p.nod = -4;
            break;
        // IDLE, and any number that isn't an action.
        default:
            p.rise = 0.5f * wave(t), p.left.outward = 13 + 1.5f * wave(t), p.right = {14, 15 + 1.5f * wave(t), 38},
            p.grip = 84;
            p.splay = CARRIED;
            p.nod = 1.5f * wave(t + 0.2f);
    }
    return p;
}

}  // namespace engine
