// A skull, and arms of bones.
#include "engine/paint/PaintFigure.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// Builds a skull and bone arms for a figure. The bones take the colour of the look's skin, while
// teeth and hollows keep the fixed IVORY and INK. Both functions set m.joint themselves, and the
// arm leaves it at the hand.
const Clay IVORY{Color::rgb(0xfdf4dc), 0.6f, 0.4f}, INK{Color::rgb(0x1c1216)};

}  // namespace

void addSkull(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay bone{look.skin, 0.2f}, shade{lit(look.skin, -0.2f)}, eye{look.eyes, 0.5f, 1};
    m.joint = head;
    m.limb({0, -3, -1}, {0, 4, -1}, 2.6f, 2.6f, shade);
    m.ball({0, 14, -1}, {12, 11, 12}, bone);
    m.ball({0, 6.6f, 6}, {7, 4, 5.6f}, bone);
    m.ball({0, 3.4f, 5.8f}, {6, 2.6f, 5}, INK);
    m.ball({0, 0.6f, 5}, {6.6f, 2.6f, 5.6f}, shade);
    m.leaf({0, 7.4f, 11.4f}, {0, 11.4f, 11}, 3.4f, {0, 0, 1}, INK);
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 4.9f, 13, 8.2f}, {3.9f, 3.7f, 3.4f}, INK);
        // Reaches a depth of 12, past the socket's 11.6; further back, the eye would vanish in the
        // ink.
        m.ball({side * 4.6f, 12.8f, 11}, {1.4f, 1.4f, 1}, eye);
        m.limb({side * 1.8f, 16, 10.8f}, {side * 9, 18, 7}, 1.5f, 1.2f, bone);
        m.ball({side * 8.8f, 8.6f, 5.4f}, {2.6f, 1.8f, 3.4f}, bone);
    }
    for (float x : {-4.2f, -1.4f, 1.4f, 4.2f}) {
        // Bends the row of teeth round the jaw: about 11 deep at x = 1.4, but 9.4 at 4.2.
        float z = 11.2f - x * x * 0.1f;
        m.limb({x, 4.8f, z}, {x, 3, z}, 1.15f, 0.9f, IVORY);
        m.limb({x, 1.2f, z - 0.6f}, {x, 2.2f, z - 0.4f}, 1, 0.8f, IVORY);
    }
}

void addBoneArm(ClayModel &m, const FigureLook &look, const FigureArm &arm) {
    const Clay bone{look.skin, 0.2f};
    for (const Joint *part : {&arm.shoulder, &arm.elbow, &arm.hand}) {
        m.joint = *part;
        m.ball({0, 0, 0}, {2.8f, 2.6f, 2.8f}, bone);
        // The hand is the end of the chain and gets a knob but no long bone.
        if (part != &arm.hand) m.limb({0, 0, 0}, {0, -ARM, 0}, 1.5f, 1.4f, bone);
    }
    // The fingers rely on the loop ending with the hand, whose joint is still set. They spread
    // from 1.6 to about 2.1 on either side of the middle one.
    for (float z : {-1.6f, 0.f, 1.6f}) m.limb({0, -1, z}, {0, -5, z * 1.3f + 1}, 0.9f, 0.6f, bone);
}

}  // namespace engine
