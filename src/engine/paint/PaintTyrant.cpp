// A lord with a grim face and long hair.
#include "engine/paint/PaintFigure.h"
#include "engine/paint/PaintLight.h"

namespace engine {

// Builds the head from clay parts over a bare one, with the face towards positive z: hair and
// beard, nose and mouth, then eyes, brows, moustache and side locks, mirrored by side.
void addTyrant(ClayModel &m, const Joint &head, const FigureLook &look) {
    const Clay hair{look.hair, 0.25f}, shade{lit(look.skin, -0.3f)};
    addBareHead(m, head, look);
    m.ball({0, 13, -3}, {14, 13, 12.4f}, hair);
    // The back strands fan out: the outer ones run from x 8.1 to 13.5 and end higher, at -5.4
    // against -7.8.
    for (float x : {-9.f, -3.f, 3.f, 9.f})
        m.leaf({x * 0.9f, 16, -10}, {x * 1.5f, -9 + std::abs(x) * 0.4f, -15}, 9, {x * 0.04f, 0, -1}, hair);
    m.ball({0, 8, 12.8f}, {1.6f, 1.9f, 1.5f}, shade);
    m.limb({-2.4f, 4.4f, 12.2f}, {2.4f, 4.4f, 12.2f}, 0.7f, 0.7f, shade);
    m.leaf({0, 2.6f, 11.4f}, {0, -10, 13}, 6, {0, 0, 1}, hair);
    for (float side : {-1.f, 1.f}) {
        m.limb({side * 2.8f, 10.6f, 11.6f}, {side * 8, 12.4f, 9.6f}, 2, 1.5f, {Color::rgb(0x1c1216)});
        m.limb({side * 3.4f, 10.4f, 13}, {side * 7, 11.7f, 11.4f}, 0.9f, 0.6f, {look.eyes, 0.5f, 1});
        m.limb({side * 1.6f, 12.2f, 13.1f}, {side * 9.5f, 16.4f, 9.8f}, 1.4f, 0.9f, hair);
        m.limb({side * 0.8f, 6, 13}, {side * 5.6f, 0, 12.4f}, 1.2f, 0.3f, hair);
        m.limb({side * 12.6f, 14, 3}, {side * 13.4f, 0, 4}, 2.8f, 1, hair);
    }
}

}  // namespace engine
