// The warrior's armour.
#include "engine/paint/PaintSewing.h"

namespace engine {

namespace {

// The skirt gets deeper towards the hem as the stride widens, by 0.3 and then 0.7 of it, while the
// waist stays as it is. Only the hem moves forward with the legs.
void addTassets(ClayModel &m, const FigureLook &look, const Stride &stride) {
    const float wide = stride.wide, forward = stride.forward;
    m.loft(
        {{{0, 3, 0}, 8.4f, 6.4f}, {{0, -2, 0}, 9.8f, 7.8f + wide * 0.3f}, {{0, -8, forward}, 11, 8.6f + wide * 0.7f}},
        {look.cloth});
    // Repeats the stride terms of the hem with slightly larger radii, so the border stays outside
    // the cloth in every step.
    m.loft({{{0, -7, forward}, 11.1f, 8.8f + wide * 0.7f}, {{0, -8.6f, forward}, 11.4f, 9 + wide * 0.7f}},
           {look.trim, 0.2f});
    for (float side : {-1.f, 1.f})  // over the thighs
        m.ball({side * 8.6f, -2.5f, 1}, {3.6f, 6, 5.6f}, {look.metal, 0.7f});
}

void addBreastplate(ClayModel &m, const FigureLook &look, const Trunk &trunk) {
    const Clay trim{look.trim, 0.6f};
    m.loft({{{0, 22.4f, 0}, 4.4f, 4}, {{0, 19.8f, 0}, 7.6f, 6}}, trim, 16);
    // Each half starts and ends near the middle, so the two together frame the chest. The jewel
    // sits at 13.6, halfway between their upper and lower ends.
    for (float side : {-1.f, 1.f}) {
        addBand(
            m, trunk,
            {{side * 0.08f, 17.5f}, {side * 0.42f, 17}, {side * 0.72f, 14.5f}, {side * 0.62f, 11}, {side * 0.1f, 9.6f}},
            0.7f, trim);
        addBand(m, trunk, {{side * 0.1f, 7.6f}, {side * 0.7f, 8.6f}}, 0.5f, trim);
    }
    m.ball(onChest(trunk, 0, 13.6f, 0), {2.6f, 2.9f, 1.6f}, {look.cloth, 1, 0.25f});
}

void addArmour(ClayModel &m, const FigureLook &look, const FigureArm &arm) {
    const Clay metal{look.metal, 0.8f};
    addNarrowSleeve(m, arm, {look.cloth});
    // Uses the joint in force after addNarrowSleeve, so it has to stay between that call and the
    // change to the shoulder.
    m.limb({0, -ARM * 0.35f, 0}, {0, -ARM * 0.85f, 0}, 3.8f, 3.5f, metal);
    m.joint = arm.shoulder;
    m.ball({arm.side * 1.2f, 1, 0}, {5.4f, 4.4f, 5.6f}, metal);
    m.ball({arm.side * 1.8f, 2.6f, 0}, {3.8f, 2.6f, 4}, {look.trim, 0.8f});
}

void addHeadband(ClayModel &m, const FigureLook &look) {
    m.loft({{{0, 19.6f, 0}, 13.4f, 13.6f}, {{0, 17.4f, 0}, 14.2f, 14.5f}}, {look.trim, 0.8f}, 20);
    m.ball({0, 18.4f, 14}, {2.2f, 2.6f, 1.2f}, {look.cloth, 0.9f, 0.3f});
}

}  // namespace

// Filled by position: the order must match the members of FigureDress.
const FigureDress PLATE{addTassets, addBreastplate, addArmour, addHeadband};

}  // namespace engine
