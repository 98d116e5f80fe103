// A bandit: a beard from ear to ear, and a scarf.
#include "engine/paint/PaintFigure.h"
#include "engine/paint/PaintLight.h"

namespace engine {

// Puts hair, brows, beard and a tied scarf on the head that addBareHead makes. That call has to
// come first: nothing here sets m.joint, so the other shapes land in the joint it leaves behind.
void addRuffian(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay hair{look.hair, 0.2f}, shade{lit(look.skin, -0.3f)}, scarf{look.cloth, 0.1f};
    addBareHead(m, head, look);
    m.ball({0, 9, -3.4f}, {13.6f, 9.6f, 11.4f}, hair);
    m.ball({0, 5, 9.6f}, {2.8f, 1, 3}, {Color::rgb(0x5a1420)});
    m.ball({0, 8.2f, 12.8f}, {2, 1.6f, 1.6f}, shade);
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 13.4f, 9.5f, 0.6f}, {2, 3.6f, 2.6f}, shade);
        m.ball({side * 5, 11, 11.6f}, {1.8f, 1.7f, 1.3f}, {Color::rgb(0x1c1216)});
        m.limb({side * 1.6f, 12.2f, 13}, {side * 9, 15.4f, 10}, 1.7f, 1, hair);
        m.limb({0.5f * side, 6.8f, 13.2f}, {side * 7.5f, 3.4f, 12}, 1.5f, 0.4f, hair);
        for (int i = 0; i < 4; ++i) {
            // Four locks on each side, at 1.6, 5, 8.4 and 11.8. Their tips rise from -6 to 1.8 and
            // they step back in depth, so the beard shortens towards the ears.
            float x = 1.6f + 3.4f * float(i);
            m.leaf({side * x, 4.4f + 0.5f * float(i), 11 - 1.5f * float(i)},
                   {side * x * 1.05f, -6 + 2.6f * float(i), 11.4f - 1.8f * float(i)}, 5.4f, {side * x * 0.1f, 0, 1},
                   hair);
        }
    }
    m.loft({{{0, 24.6f, -1}, 4, 4}, {{0, 21.5f, -0.6f}, 10.5f, 10.6f}, {{0, 16.6f, -0.4f}, 14.2f, 14.2f}}, scarf, 20);
    // Stays just outside the scarf: 14 against about 13 at height 18.2, and 14.4 against 14.2 at
    // 16.6.
    m.loft({{{0, 18.2f, -0.4f}, 14, 14}, {{0, 15.8f, -0.4f}, 14.6f, 14.6f}}, {look.trim, 0.3f}, 20);
    m.ball({0, 24, -1}, {5, 1.6f, 5}, scarf);
    for (float side : {-1.f, 1.f}) m.leaf({side * 2, 17, -13}, {side * 6, 5, -19}, 5, {0, 0.3f, 1}, scarf);
}

}  // namespace engine
