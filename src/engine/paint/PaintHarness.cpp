// What fiends wear: straps and plates over bare skin.
#include "engine/paint/PaintFigure.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

const Clay BONE{Color::rgb(0xe8dcc0), 0.4f};

// Sets no joint of its own, unlike the arm functions, so the parts land on whichever joint the
// model holds when this is called.
void addChest(ClayModel &m, const FigureLook &look, const Trunk &) {
    const Clay metal{look.metal, 0.8f}, trim{look.trim, 0.7f}, cloth{look.cloth},
        leather{lit(look.cloth, -0.45f), 0.2f};
    for (float side : {-1.f, 1.f}) {
        m.limb({side * 8.4f, 19.4f, 4.2f}, {side * 2, 13, 9.4f}, 1.5f, 1.5f, leather);
        m.limb({side * 2, 13, 9.4f}, {side * 8.6f, 4.6f, 5.4f}, 1.5f, 1.5f, leather);
        // The far end takes the opposite sign, so the two rear straps cross.
        m.limb({side * 8.4f, 19.4f, -4.2f}, {-side * 7, 5, -7}, 1.4f, 1.4f, leather);
        m.ball({side * 9, -2, 1}, {4.6f, 7, 7}, metal);  // plates over the hips
        m.ball({side * 9.6f, -6.6f, 1}, {4.4f, 2, 6.6f}, trim);
    }
    // Rim, mirror and gem each reach further forward (10.6, 11.4, 11.9), or the larger ball would
    // swallow the next.
    m.ball({0, 13, 8.2f}, {4.8f, 4.8f, 2.4f}, trim);  // the mirror on the chest
    m.ball({0, 13, 9.4f}, {3.5f, 3.5f, 2}, metal);
    m.ball({0, 13, 11}, {1.5f, 1.5f, 0.9f}, {look.eyes, 1, 0.7f});
    for (float way : {-1.f, 1.f}) {  // the loincloth before and behind
        m.leaf({0, 3, way * 7.5f}, {0, -14, way * 10}, 11, {0, 0.1f, way}, cloth);
        // The trim lies slightly further out than the cloth on both sides, to stay visible.
        m.leaf({0, 3, way * 8.2f}, {0, -10, way * 10.8f}, 4.5f, {0, 0.1f, way}, trim);
    }
}

void addStoutArm(ClayModel &m, const FigureLook &look, const FigureArm &arm) {
    const Clay skin{look.skin};
    m.joint = arm.shoulder;
    m.limb({0, 0, 0}, {0, -ARM, 0}, 5, 4, skin);
    m.joint = arm.elbow;
    m.limb({0, 0, 0}, {0, -ARM, 0}, 3.2f, 2.9f, skin);
    m.limb({0, -ARM * 0.3f, 0}, {0, -ARM * 0.9f, 0}, 4.8f, 4.2f, {look.metal, 0.8f});
    // Comes last because it puts the joint back at the shoulder; a forearm part added after it
    // would be misplaced.
    addSpikedShoulder(m, look, arm);
}

}  // namespace

void addSpikedShoulder(ClayModel &m, const FigureLook &look, const FigureArm &arm) {
    const Clay metal{look.metal, 0.8f}, trim{look.trim, 0.7f};
    const float side = arm.side;
    m.joint = arm.shoulder;
    m.ball({side * 1.4f, -1, 0}, {7, 3.4f, 7.4f}, trim);
    m.ball({side * 1.4f, 1.2f, 0}, {6.6f, 5, 6.8f}, metal);
    // The middle spike is the tallest, with its tip at 10.5; the outer two end at 10.5 - 4 * 0.7 =
    // 7.7 and fan out, as z grows by half.
    for (float z : {-3.6f, 0.4f, 4.4f})
        m.limb({side * 4, 3.6f, z}, {side * 9.5f, 10.5f - std::abs(z - 0.4f) * 0.7f, z * 1.5f}, 1.9f, 0.2f, BONE);
}

// Null stands where the gown has its skirt and its ribbon: this dress has neither.
const FigureDress HARNESS{nullptr, addChest, addStoutArm, nullptr};

}  // namespace engine
