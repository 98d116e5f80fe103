/*
 * Builds beards, hats and a face cloth out of clay shapes on a head. The entry point puts the
 * model's joint on the head first, and all the helpers then place their shapes in that frame, with
 * z running out through the face. Beard, hat and mask follow in that order and do not depend on
 * each other. A beard or hat name that matches no branch adds nothing. The joint is still the
 * head's on return, so a caller must set it again before adding other parts.
 */
#include "engine/paint/PaintAttire.h"

#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

void addMoustache(ClayModel &m, const Clay &hair, float droop) {
    // Droop lowers the tips and draws them back a little: at 5 they end at y 1.4 and z 11.2.
    for (float side : {-1.f, 1.f})
        m.limb({side * 0.6f, 7.2f, 13.2f}, {side * 7, 6.4f - droop, 12.2f - droop * 0.2f}, 1.3f, 0.4f, hair);
}

// From chin to chest; with `wide` above 0 it grows up to the ears.
void addBeard(ClayModel &m, const Clay &hair, float length, int wide) {
    m.leaf({0, 4, 10}, {0, 2 - length, 12.5f}, 7, {0, 0, 1}, hair);
    for (float side : {-1.f, 1.f}) {
        // Each further pair of locks starts higher and falls back by the square of its index,
        // 0.42, 1.68, then 3.78, to follow the round of the jaw. Locks shorten by a fifth per
        // step, so `wide` must stay below 5 or they would turn upwards.
        for (int i = 1; i <= wide; ++i) {
            float x = side * 3.1f * float(i), back = 0.42f * float(i * i);
            m.leaf({x, 4.2f + 0.9f * float(i), 11 - back}, {x * 0.9f, 2 - length * (1 - 0.2f * float(i)), 12 - back}, 6,
                   {x * 0.1f, 0, 1}, hair);
        }
    }
}

// A dome over hair and topknot.
void addDome(ClayModel &m, const Clay &clay) {
    // A loft is open at its ends, so a first ring of radius 0.1 all but closes the crown. The
    // lower end stays open for the head.
    m.loft({{{0, 34, -2}, 0.1f, 0.1f},
            {{0, 33, -2}, 5, 5},
            {{0, 28.5f, -1.6f}, 11, 11},
            {{0, 22, -1}, 15, 15},
            {{0, 17, -0.8f}, 15.6f, 15.6f}},
           clay, 18);
}

void addBand(ClayModel &m, float y, float height, float radius, const Clay &clay) {
    // `y` is the middle of the band. Its centre matches the dome's lowest ring, whose radius is
    // 15.6, so a band on a dome needs a larger one to show.
    m.loft({{{0, y + height / 2, -0.8f}, radius, radius}, {{0, y - height / 2, -0.8f}, radius, radius}}, clay, 18);
}

void addFlower(ClayModel &m, Vec3 at, Color color) {
    for (int i = 0; i < 5; ++i) {
        Vec2 petal = around(TURN * float(i) / 5) * 2.6f;
        m.ball(at + Vec3{petal.x, petal.y, 0}, {2.1f, 2.1f, 1.4f}, {color, 0, 0.2f});
    }
    m.ball(at + Vec3{0, 0, 1.2f}, {1.4f, 1.4f, 1}, {Color::rgb(0xffe04a), 0, 0.4f});
}

void addHat(ClayModel &m, const Attire &a) {
    const Clay cloth{a.cloth, 0.1f}, trim{a.trim, 0.7f}, metal{a.metal, 0.9f}, ink{Color::rgb(0x2c2834), 0.2f};
    if (a.hat == "straw") {
        const Clay straw{Color::rgb(0xd8b26a)}, edge{Color::rgb(0x9a7434)};
        m.loft({{{0, 38, -2}, 0.1f, 0.1f}, {{0, 33, -2}, 7, 7}, {{0, 26, -2}, 16, 16}, {{0, 21, -2}, 23, 23}}, straw,
               20);
        // The edge is 23.2 wide at the height where the brim ends at 23, so it just stands proud
        // of the straw.
        m.loft({{{0, 21.6f, -2}, 22.6f, 22.6f}, {{0, 20.4f, -2}, 23.8f, 23.8f}}, edge, 20);
    } else if (a.hat == "gauze") {  // an official's, with a wing on each side
        addDome(m, ink), addBand(m, 18, 3, 15.9f, trim);
        for (float side : {-1.f, 1.f}) m.leaf({side * 12, 21, -7}, {side * 31, 23, -8}, 7, {0, 0.3f, 1}, ink);
        m.ball({0, 23, 13.4f}, {2.2f, 2.4f, 1.4f}, {Color::rgb(0x5ad0a8), 1, 0.3f});
    } else if (a.hat == "cap") {
        addDome(m, cloth), addBand(m, 18, 3.4f, 15.9f, trim);
        m.ball({0, 35, -2}, {2.6f, 2.4f, 2.6f}, {Color::rgb(0xd8302a), 0.8f});
    } else if (a.hat == "scarf") {
        addDome(m, cloth), addBand(m, 17.6f, 3, 16, {lit(a.cloth, -0.3f)});
        for (float side : {-1.f, 1.f}) m.leaf({side * 2, 18, -15}, {side * 7, 6, -20}, 5.5f, {0, 0.3f, 1}, cloth);
    } else if (a.hat == "helmet") {
        addDome(m, metal), addBand(m, 18, 3, 16.1f, trim);
        m.limb({0, 33, -2}, {0, 39, -2}, 1.3f, 0.9f, trim);
        // The plume's flat side looks sideways, so it stands upright like a crest from front to
        // back.
        m.leaf({0, 39, -2}, {0, 32, -17}, 8, {1, 0, 0}, {Color::rgb(0xd8302a)});
        for (float side : {-1.f, 1.f}) m.ball({side * 13.4f, 11, 0}, {2.4f, 7, 6.4f}, metal);
    } else if (a.hat == "kerchief") {  // knotted over the brow
        const Clay light{lit(a.cloth, 0.45f)};
        addBand(m, 19.5f, 4.5f, 15.2f, light);
        m.ball({0, 21.5f, 13.5f}, {2.4f, 2.2f, 1.8f}, light);
        for (float side : {-1.f, 1.f}) m.leaf({0, 21.5f, 13.5f}, {side * 8, 28.5f, 11}, 5.5f, {0, 0, 1}, light);
    } else if (a.hat == "flowers") {
        addFlower(m, {9, 23.5f, 8.5f}, a.trim), addFlower(m, {13.5f, 18, 5.5f}, lit(a.cloth, 0.3f));
    } else if (a.hat == "pins") {
        // The tips spread to one and a half times the distance of the feet, and the middle pin
        // stands 3 higher.
        for (float x : {-6.f, 0.f, 6.f}) {
            float high = x == 0 ? 33.f : 30.f;
            m.limb({x, 23, 8}, {x * 1.5f, high, 7}, 1, 0.7f, trim);
            m.ball({x * 1.5f, high, 7}, {1.9f, 1.9f, 1.9f}, {lit(a.cloth, 0.2f), 1, 0.3f});
        }
    }
}

}  // namespace

void addAttire(ClayModel &m, const Joint &head, const Attire &a) {
    const Clay hair{a.hair, 0.1f};
    m.joint = head;
    if (a.beard == "long") addMoustache(m, hair, 5), addBeard(m, hair, 15, 2);
    if (a.beard == "full") addMoustache(m, hair, 2), addBeard(m, hair, 5, 3);
    if (a.beard == "goatee") addMoustache(m, hair, 2.5f), addBeard(m, hair, 7, 0);
    if (a.beard == "moustache") addMoustache(m, hair, 3);
    addHat(m, a);
    if (!a.mask) return;
    const Clay cloth{lit(a.cloth, -0.3f)};
    m.loft({{{0, 8.6f, 0}, 13.9f, 13.5f}, {{0, 3.5f, 0}, 12.4f, 12.6f}, {{0, -2, 0}, 8, 8.6f}}, cloth, 18);
    for (float side : {-1.f, 1.f}) m.leaf({side, 7, -14}, {side * 6, -3, -18}, 4.5f, {0, 0.3f, 1}, cloth);
}

}  // namespace engine
