// Men's and women's heads, with kind faces.
#include "engine/paint/PaintFigure.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

constexpr float HEAD = 13.5f;

// Works in the joint that addBareHead has set. The face looks towards positive z.
void addFace(ClayModel &m, const FigureLook &look) {
    // Eyes with an alpha of 0 count as not given and become dark brown.
    const Clay dark = look.eyes.a ? Clay{look.eyes, 0.5f, 1} : Clay{Color::rgb(0x2a1a18)}, white{Color{}, 0, 1};
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 5, 10.4f, 11.5f}, {2, 3.2f, 1.4f}, dark);
        // The glint is shifted to the same side in both eyes rather than mirrored, as if one light
        // caused both.
        m.ball({side * 5 - 0.7f, 11.8f, 12.7f}, {0.9f, 1.1f, 0.5f}, white);
        m.ball({side * 8, 6.4f, 9.7f}, {2, 1.2f, 1}, {mix(look.skin, Color::rgb(0xf07a6a), 0.45f)});
        if (!look.female)
            m.limb({side * 3, 14.6f, 12.2f}, {side * 7, 15.3f, 10.7f}, 0.65f, 0.5f, {lit(look.hair, -0.2f)});
    }
    m.ball({0, 5.2f, 12}, {1.5f, 0.7f, 0.8f}, {Color::rgb(look.female ? 0xd0483e : 0xa85a48)});
}

void addHair(ClayModel &m, const FigureLook &look) {
    const Clay hair{look.hair, 0.25f}, band{look.trim, 0.8f};
    m.ball({0, 14, -2.6f}, {HEAD + 0.9f, HEAD - 0.4f, HEAD}, hair);
    for (float x : {-10.5f, -6.5f, -2.2f, 2.8f, 6.8f, 10.5f}) {  // strands over the brow
        // Keeps the lower ends of the strands on a circle of radius 14 around the head: x 10.5
        // gives 0.66 and so a z of about 9.3. The limit at 0 keeps the root valid for a wider x.
        float round = std::sqrt(std::max(0.f, 1 - x * x / 196));
        // The ends hang lower towards the temples: at a height of 14.9 for x -2.2, but 12 for
        // 10.5.
        m.leaf({x * 0.6f, 21.6f, 10.4f}, {x * 1.06f, 15.6f - 0.34f * std::abs(x), 14 * round}, 7.4f,
               {x * 0.06f, 0.45f, 1}, hair);
    }
    for (float side : {-1.f, 1.f})
        m.limb({side * 12, 13, 1.5f}, {side * 12.2f, look.female ? 1.f : 6.f, 2}, 2.6f, 1.4f, hair);
    if (look.female) {
        for (float side : {-1.f, 1.f}) {
            m.ball({side * 9, 25, -3}, {4.6f, 4.4f, 4.4f}, hair);
            m.ball({side * 9, 22, -1.5f}, {3, 1.6f, 3}, band);
        }
        m.limb({0, 10, -11}, {0, -9, -10}, 7, 3.5f, hair);
    } else {
        m.limb({0, 24, -3}, {0, 29, -4}, 3.4f, 3.8f, hair);
        // The band is a little wider than the knot of hair it encloses, so it shows outside.
        m.loft({{{0, 26.2f, -3.2f}, 3.9f, 3.9f}, {{0, 23.6f, -3}, 4.4f, 4.4f}}, band, 12);
    }
}

}  // namespace

void addBareHead(ClayModel &m, const Joint &head, const FigureLook &look) {
    m.joint = head;
    m.limb({0, -2, 0}, {0, 2, 0}, 3, 3, {lit(look.skin, -0.08f)});
    m.ball({0, 11.5f, 0}, {HEAD, HEAD - 0.8f, HEAD - 0.7f}, {look.skin});
}

void addPerson(ClayModel &m, const Joint &head, const FigureLook &look) {
    // Must come first, since the face, hair and ears are placed in its joint.
    addBareHead(m, head, look);
    addFace(m, look);
    // Ears are drawn for bald heads only; with hair, the option has no effect.
    if (!look.bald) return addHair(m, look);
    for (float side : {-1.f, 1.f})
        if (look.ears) m.leaf({side * 12, 12, 0}, {side * 19, 16, -2}, 6, {0, 0, 1}, {look.skin});
}

}  // namespace engine
