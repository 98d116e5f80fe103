// An open racing carriage: low, fast and loud.
#include "engine/paint/PaintCarried.h"
#include "engine/paint/PaintClay.h"
#include "engine/paint/PaintLight.h"
#include "engine/paint/PaintPose.h"

namespace engine {

namespace {

// Builds a racing carriage out of simple solids and draws one frame of it. The job's numbers
// become a yaw and a wheel turn, addRoadster shapes the body and calls addWheel for the four
// wheels, and drawClay gets the finished model. Shapes land in the joint that the model holds at
// that moment, so m.joint has to be set before the shapes that hang on it.
void addWheel(ClayModel &m, const Joint &hub, float radius, float turn) {
    const Clay tyre{Color::rgb(0x2a2630), 0.2f}, gold{Color::rgb(0xf0c050), 0.9f};
    constexpr int SIDES = 12;
    m.joint = hub.pitched(turn);
    auto rim = [&](int i, float r) {
        Vec2 way = around(TURN * float(i) / SIDES) * r;
        return Vec3{0, way.x, way.y};
    };
    for (int i = 0; i < SIDES; ++i) m.limb(rim(i, radius - 1.8f), rim(i + 1, radius - 1.8f), 2, 2, tyre);
    // Spokes stand at 0, 3, 6 and 9 of 12, so a quarter turn brings the wheel back onto itself.
    for (int i = 0; i < SIDES; i += 3) m.limb({0, 0, 0}, rim(i, radius - 2.4f), 1, 0.8f, gold);
    m.ball({0, 0, 0}, {2.2f, 2.4f, 2.4f}, gold);
}

}  // namespace

void addRoadster(ClayModel &m, const Joint &ground, float turn, Color paint) {
    const Clay body{paint, 1, 0.1f}, dark{lit(paint, -0.55f), 0.4f}, gold{Color::rgb(0xf0c050), 0.9f},
        seat{Color::rgb(0x3a2420)}, lamp{Color::rgb(0xfff4b8), 1, 1};
    m.joint = ground;
    m.loft({{{0, 20, -1}, 14.5f, 31}, {{0, 17, 0}, 17, 35}, {{0, 11, 0}, 17.5f, 36}, {{0, 6, 0}, 15, 32}}, body, 20);
    m.loft({{{0, 21.5f, -3}, 10.5f, 11}, {{0, 20, -1}, 14.6f, 31.2f}}, body, 20);  // the bonnet, up to the seat
    m.loft({{{0, 22.6f, -3}, 10.8f, 11.4f}, {{0, 21, -3}, 11.4f, 12}}, gold, 20);
    m.loft({{{0, 19, -3}, 0.1f, 0.1f}, {{0, 18.9f, -3}, 10.6f, 11.2f}}, seat, 20);
    m.loft({{{0, 13, 0}, 17.7f, 36.2f}, {{0, 11.4f, 0}, 17.8f, 36.4f}}, gold, 20);
    m.limb({-8, 20, -13}, {8, 20, -13}, 4, 4, seat);  // the back of the seat
    m.limb({0, 20, 12}, {0, 24, 10}, 1, 1, gold);
    m.loft({{{0, 25, 10}, 4.6f, 3.4f}, {{0, 23.8f, 10}, 5.2f, 4}}, seat, 10);  // the steering wheel
    m.limb({0, 21.4f, 15}, {0, 20.4f, 27}, 1.6f, 0.8f, gold);
    for (float side : {-1.f, 1.f}) {
        // addWheel leaves the joint at a hub; without this the second side's lamp, exhaust and fin
        // would hang on a wheel.
        m.joint = ground;
        m.ball({side * 7.5f, 15, 31.5f}, {3.2f, 3.2f, 2.6f}, lamp);
        m.limb({side * 6, 11, -32}, {side * 6, 11, -37}, 1.8f, 2.1f, gold);      // the exhaust
        m.leaf({side * 10, 18, -20}, {side * 13, 30, -35}, 9, {1, 0, 0}, dark);  // fins
        // The hubs are as high as the radius, 9: change one without the other and the wheels sink
        // or float.
        for (float z : {-21.f, 21.f}) addWheel(m, ground.moved({side * 17.5f, 9, z}), 9, turn);
    }
}

// The picture's numbers are id * 100 + action, direction and frame. Options: color.
void paintRoadster(PaintCanvas &canvas, const PaintJob &job) {
    const int action = job.number() % 100, direction = job.numbers.size() > 1 ? job.numbers[1] : 3;
    const bool rolls = action == WALK || action == RUN;
    ClayModel model;
    // Direction 4 is unturned, and the default 3 gives 45 degrees. The wheels roll 90 degrees in a
    // cycle: of 8 steps, step 2 gives 22.5, and a step 8 would look like step 0, so the loop
    // closes without a jump.
    addRoadster(model, Joint{}.yawed(float(4 - direction) * 45), rolls ? 90 * float(job.step) / float(job.steps) : 0,
                job.color("color", "red"));
    drawClay(canvas, job, model);
}

}  // namespace engine
