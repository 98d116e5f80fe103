// A demon's head, with fangs and a mane, and its claws.
#include "engine/paint/PaintFigure.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

const Clay IVORY{Color::rgb(0xfdf4dc), 0.6f, 0.4f}, THROAT{Color::rgb(0x5a1420)};

}  // namespace

// addHead picks this for the face "fiend", after addHorns; all coordinates are relative to the
// head's joint.
void addFiend(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay skin{look.skin, 0.15f}, shade{lit(look.skin, -0.35f)}, light{lit(look.skin, 0.12f), 0.15f},
        mane{look.hair, 0.2f}, eye{look.eyes, 0.5f, 1};
    m.joint = head;
    m.limb({0, -3, -1}, {0, 4, 0}, 6, 6, shade);
    m.ball({0, 13, -1}, {11, 10.5f, 11}, skin);
    m.ball({0, 2.6f, 5.6f}, {8.6f, 4.6f, 7}, light);  // the jaw, before the brow
    // The throat reaches z 13.6 and the jaw only 12.6, so the dark mouth shows in front of it.
    m.ball({0, 5.4f, 8.4f}, {6.4f, 2.4f, 5.2f}, THROAT);
    m.ball({0, 9, 8.6f}, {6.6f, 3.2f, 4.4f}, skin);
    m.ball({0, 10.8f, 12.6f}, {2.6f, 1.9f, 1.9f}, light);  // a flat nose
    m.ball({0, 14, -4}, {11.4f, 10.6f, 10.2f}, mane);
    for (int i = 0; i < 9; ++i) {  // it flares from the nape
        // The angle runs from -0.05 to 0.55 of a TURN, with i = 4 at 0.25, straight up. Odd locks
        // end at radius 19 and even ones at 15, which makes the edge jagged.
        float a = TURN * (-0.05f + 0.6f * float(i) / 8), wide = i % 2 ? 19.f : 15.f;
        m.leaf({std::cos(a) * 6, 13 + std::sin(a) * 6, -5}, {std::cos(a) * wide, 13 + std::sin(a) * wide, -13}, 9,
               {0, 0.2f, 1}, mane);
    }
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 5, 13, 8}, {3.2f, 2.6f, 2.4f}, shade);
        m.limb({side * 3.2f, 12.4f, 10}, {side * 7, 14.2f, 8.4f}, 1.5f, 1, eye);
        // The brow climbs from y 14 near the nose to 18.6 outside, which gives the scowl.
        m.limb({side * 1.2f, 14, 11}, {side * 9, 18.6f, 6.6f}, 2.3f, 1.8f, shade);
        m.leaf({side * 10, 12, -1}, {side * 20, 17, -4}, 6.5f, {0, 0, 1}, skin);
        m.limb({side * 5.4f, 4, 11}, {side * 6.4f, 10.6f, 12.6f}, 1.5f, 0.2f, IVORY);  // tusks, then teeth
        m.limb({side * 2.4f, 7, 12.4f}, {side * 2.4f, 3.6f, 12.8f}, 1, 0.2f, IVORY);
    }
}

void addClaws(ClayModel &m, const Joint &hand) {
    m.joint = hand;
    // The roots at y -3.6 lie inside the hand's ball from addArm, so no gap shows. The tips bend
    // forward and spread, from z -2, 0, 2 to -0.8, 1.6, 4.
    for (float z : {-2.f, 0.f, 2.f}) m.limb({0, -3.6f, z}, {0, -7.6f, z * 1.2f + 1.6f}, 1, 0.15f, IVORY);
}

}  // namespace engine
