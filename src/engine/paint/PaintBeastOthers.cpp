// Beasts without four legs, and a wagon.
#include "engine/paint/PaintBeast.h"

namespace engine {

// A bat's wing over four fingers; the shoulder is the joint's origin.
static void addLeatherWing(ClayModel &m, const Coat &c, const Clay &skin, float side) {
    const Vec3 elbow{side * 14, 11, -2};
    const Vec3 tips[] = {{side * 38, 17, -5}, {side * 37, 0, -12}, {side * 26, -9, -16}, {side * 11, -9, -15}};
    m.limb({0, 0, 0}, elbow, 2.6f, 2, c.fur);
    for (int i = 0; i < 4; ++i) {
        m.limb(elbow, tips[i], 1.4f, 0.4f, c.fur);
        // The last finger has no neighbour, so going on would read tips[4], past the end of the
        // array.
        if (i == 3) break;
        // The weights 0.45 + 0.45 + 0.1 add up to 1, so the notch is the middle between two
        // fingertips drawn a tenth of the way back to the elbow. For side 1 and i = 0 that is
        // (35.15, 8.75, -7.85) against a plain middle of (37.5, 8.5, -8.5), which gives the skin
        // its scalloped edge.
        Vec3 notch = (tips[i] + tips[i + 1]) * 0.45f + elbow * 0.1f;
        m.plate({elbow, tips[i], notch}, skin), m.plate({elbow, notch, tips[i + 1]}, skin);
    }
    // The loop spans skin from the elbow only, so this plate fills the gap between the upper arm
    // and the last finger.
    m.plate({{0, 0, 0}, elbow, tips[3]}, skin);
    m.limb(elbow, elbow + Vec3{-side * 1.5f, 5, 2}, 1.1f, 0.2f, IVORY);
}

// The body winds through the air behind the head.
void buildDragon(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    constexpr int PARTS = 32;
    // These two depend on the curves below: at t = 0.657 the spine reaches z = -46 + 46 = 0 and
    // the thickness formula gives about 7.6. Whoever changes either curve must work both out
    // again, or the saddle no longer sits on the back.
    constexpr float SEAT = 0.657f, SEAT_GIRTH = 7.6f;  // where a rider sits, the body keeps still
    const bool ridden = job.options.has("saddle");
    auto spine = [&](float t) {       // from the tail's end to the neck
        float still = 1 - t * t * t;  // the neck holds the head up
        // The sway drops to nothing at the seat and is back to its usual strength a third of the
        // length away, so a rider is not shaken while tail and neck still move.
        if (ridden) still *= std::min(1.f, 3 * std::abs(t - SEAT));
        Vec3 place{17 * still * wave(t * 1.25f + 0.15f - move.t * 0.5f),
                   (ridden ? SADDLE - SEAT_GIRTH - 3 : 24) + 12 * still * wave(t * 1.4f - move.t), -46 + 70 * t};
        // Lifts the neck by up to 15 but the seat by only about 2.8, which the -3 in the ridden
        // height takes back. The spine there thus lies close to SADDLE - SEAT_GIRTH, the height of
        // the saddle's joint.
        place.y += 15 * t * t * t * t;
        // A fall draws the whole curve towards the root, in length as well as height; a fall of 60
        // leaves 0.8 of it.
        return place * (1 - move.fall / 300);
    };
    m.joint = root;
    for (int i = 0; i < PARTS; ++i) {
        // The sine runs from 0.12 of a quarter turn and is capped at a full quarter from t = 0.8
        // on, so the body swells from about 2.6 at the tail to 7.8 and then stays even up to the
        // neck.
        float t = float(i) / PARTS, next = float(i + 1) / PARTS,
              thick = 1.4f + 6.4f * std::sin(std::min(1.f, t * 1.1f + 0.12f) * TURN / 4);
        Vec3 from = spine(t), to = spine(next);
        m.limb(from, to, thick, thick, c.fur);
        // The belly is thinner than the body and set lower, so it shows only underneath and stays
        // hidden inside the fur at the sides and on top.
        m.limb(from - Vec3{0, thick * 0.42f, 0}, to - Vec3{0, thick * 0.42f, 0}, thick * 0.74f, thick * 0.74f, c.belly);
        m.leaf(from + Vec3{0, thick * 0.7f, 0}, from + Vec3{0, thick * 1.75f, -4}, 4.6f, {1, 0, 0}, c.accent);
        // Parts 11 and 24 lie at t = 0.34 and 0.75 and carry the hind and front legs. The parts
        // before and after them need only the trunk and the crest.
        if (i != 11 && i != 24) continue;
        for (float side : {-1.f, 1.f}) {  // short legs with claws
            // Knees follow the spine and its thickness, so the legs stay attached while the body
            // sways. The two feet of a pair swing with phases half a unit apart.
            Vec3 knee = from + Vec3{side * thick * 1.5f, -thick * 0.7f, 3},
                 foot = knee + Vec3{side * 2.5f, -7, 6 + 3 * wave(move.t + side * 0.25f)};
            m.limb(from, knee, 4.4f, 3.4f, c.fur), m.limb(knee, foot, 3.2f, 2.4f, c.fur);
            for (float claw : {-2.6f, 0.f, 2.6f}) m.limb(foot, foot + Vec3{claw, -3, 4.4f}, 1.3f, 0.2f, IVORY);
        }
    }
    if (ridden) {
        // The saddle gets a joint without sway or spine offset. The root must be put back
        // afterwards, because the tail leaves below are placed in root coordinates.
        m.joint = root.moved({0, SADDLE - SEAT_GIRTH, 0});
        addSaddle(m, job.color("saddle", ""), SEAT_GIRTH);
        m.joint = root;
    }
    for (float side : {-1.f, 1.f}) {
        if (!job.options.has("wings")) break;
        // Each wing rides on the spine at t = 0.74, and the roll is multiplied by side so that
        // both wings rise and sink together.
        m.joint = root.moved(spine(0.74f) + Vec3{side * 3, 5, 0}).rolled(side * (14 + 16 * wave(move.t)));
        addLeatherWing(m, c, {job.color("wings", ""), 0.2f}, side);
        m.joint = root;
    }
    for (float side : {-0.7f, 0.f, 0.7f}) m.leaf(spine(0), spine(0) + Vec3{side * 8, 2, -11}, 6, {0, 1, 0}, c.accent);
    // At t = 1 the sway is zero, so the head follows no body wave: without a rider or a fall it
    // sits at height 24 + 15 + 2 = 41. It is drawn last and gets its joint as an argument.
    addBeastHead(m, job, c, root.moved(spine(1) + Vec3{0, 2, 3}).pitched(8 - move.rear * 0.5f + move.bite * 14), move);
}

// Nearly all measures are multiples of size, so "bulk" scales the animal as a whole. The trunk
// hangs at 1.1 size and the feet reach 1.05 size below it; with the default 9 they end 0.45 above
// the root.
void buildSpider(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    float size = job.options.number("bulk", 9);
    Joint trunk = root.moved({0, size * 1.1f, 0}).pitched(-move.rear);
    m.joint = trunk;
    m.ball({0, size * 0.25f, -size * 1.1f}, {size * 1.05f, size * 0.95f, size * 1.25f}, c.fur);
    m.ball({0, size * 0.62f, -size * 1.25f}, {size * 0.5f, size * 0.66f, size * 0.62f}, c.accent);
    m.ball({0, 0, size * 0.35f}, {size * 0.72f, size * 0.66f, size * 0.8f}, c.dark);
    addEyes(m, c, {size * 0.3f, size * 0.25f, size * 1.02f}, size * 0.2f);
    addEyes(m, c, {size * 0.55f, size * 0.42f, size * 0.8f}, size * 0.13f);
    for (float side : {-1.f, 1.f}) {
        m.joint = trunk;
        m.limb({side * size * 0.25f, -size * 0.35f, size},
               {side * size * 0.16f, -size * 0.9f, size * (1.2f + 0.3f * move.bite)}, size * 0.14f, size * 0.05f,
               {Color::rgb(0xf0e4d0), 0.5f});
        for (int i = 0; i < 4; ++i) {
            // Neighbouring legs are a quarter phase apart and the two sides half a phase, so the
            // legs don't all leave the ground at once. A stride of zero stops them.
            float step = move.stride * 0.5f * wave(move.t + float(i) * 0.25f + (side > 0 ? 0.5f : 0));
            // The four legs fan out at -38, -11, 16 and 43 degrees, mirrored by side, and the step
            // swings them about the trunk.
            m.joint = trunk.yawed(side * (-38 + 27 * float(i)) + step * 0.5f);
            Vec3 hip{side * size * 0.5f, 0, 0},
                knee{side * size * 1.5f, size * (0.95f + 0.02f * std::max(0.f, step)), 0},
                foot{side * size * 2.2f, -size * 1.05f + std::max(0.f, step) * 0.2f, 0};
            m.limb(hip, knee, size * 0.2f, size * 0.16f, c.fur), m.limb(knee, foot, size * 0.16f, size * 0.05f, c.dark);
            m.ball(knee, {size * 0.2f, size * 0.2f, size * 0.2f}, c.accent);
        }
    }
    if (!job.options.has("sting")) return;
    m.joint = trunk;
    // This is what the formula in the loop gives for i = 0, so the tail joins on without a jump.
    // Each piece also starts as thick as the one before it ends: 0.34 size after i = 1.
    Vec3 last{0, size * 0.4f, -size * 2};
    for (int i = 1; i <= 5; ++i) {
        float a = float(i) / 5 * 2.3f;
        // The tail climbs to about 2.1 size while the growing last term brings it forward again,
        // from z = -2 size to about -0.57 size. The sting then points forward over the back.
        Vec3 next{0, size * (0.4f + 1.7f * std::sin(a * 0.75f)),
                  -size * (2 + 0.9f * std::sin(a)) + size * 0.42f * float(i)};
        m.limb(last, next, size * (0.42f - 0.04f * float(i)), size * (0.38f - 0.04f * float(i)), c.fur), last = next;
    }
    m.limb(last, last + Vec3{0, -size * 0.5f, size * 0.7f}, size * 0.24f, size * 0.04f, c.accent);
}

void buildSnake(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    float size = job.options.number("bulk", 5);
    m.joint = root;
    Vec3 last{};
    for (int i = 0; i <= 22; ++i) {  // from the tail's end, one and a half coils on the ground, then up
        float t = float(i) / 22, a = t * 8.6f + 0.15f * wave(move.t);
        // Stays 0 up to t = 0.62 and grows to 1 at the head, so it blends the coil into the raised
        // neck. A fall shrinks it and lays the neck down, completely at 110.
        float up = std::max(0.f, t - 0.62f) / 0.38f * (1 - move.fall / 110),
              radius = size * (2.9f - 2.2f * up) * (1.5f - std::min(0.5f, t * 2));
        Vec3 next{std::sin(a) * radius + size * 0.5f * up * wave(move.t),
                  size * (0.9f + t * 1.1f) + up * up * size * 5.2f,
                  -std::cos(a) * radius * (1 - up) + up * size * 1.8f};
        float thick = size * std::min(1.f, 0.05f + t * 3) * (1 - 0.15f * up);
        // The first point has no predecessor, as last still holds the origin; drawing it would add
        // a limb from there to the tail.
        if (i > 0) m.limb(last, next, thick, thick, i % 3 == 0 ? c.accent : c.fur);
        if (job.options.has("fins") && i > 12 && i % 2)
            m.leaf(next, next + Vec3{0, size * 0.8f, -size * 2}, size * 1.4f, {1, 0, 0}, c.accent);
        last = next;
    }
    addSnakeHead(m, job, c, root.moved(last + Vec3{0, size * 0.5f, size * 0.4f}).pitched(-move.rear + move.bite * 18),
                 move);
}

void buildFlyer(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    // A height of 12 or less means a bird that stands on the ground: its wings stay folded at -66
    // degrees unless it bites. Higher up they beat 38 degrees either way.
    float size = job.options.number("bulk", 8), height = job.options.number("height", 26),
          flap = height > 12 || move.bite > 0.3f ? 38 * wave(move.t) : -66;
    Joint trunk =
        root.moved({0, height + 2 * wave(move.t + 0.25f) - move.fall * height / 90, 0}).pitched(-move.rear * 0.5f);
    m.joint = trunk;
    m.ball({0, 0, 0}, {size * 0.85f, size, size}, c.fur);
    m.ball({0, -size * 0.15f, size * 0.35f}, {size * 0.6f, size * 0.72f, size * 0.75f}, c.belly);
    addEyes(m, c, {size * 0.36f, size * 0.3f, size * 0.92f}, size * 0.24f);
    bool bat = job.options.text("ears") == "up";
    if (!bat) m.limb({0, 0, size * 0.9f}, {0, -size * 0.15f, size * 1.4f}, size * 0.24f, size * 0.06f, c.accent);
    for (float side : {-1.f, 1.f}) {
        m.joint = trunk;
        if (bat)
            m.leaf({side * size * 0.4f, size * 0.7f, 0}, {side * size * 0.75f, size * 1.75f, 0}, size * 0.7f, {0, 0, 1},
                   c.dark);
        m.joint = trunk.moved({side * size * 0.6f, size * 0.2f, 0}).rolled(side * flap);
        // Five feathers fan out from the shoulder, the first reaching 2.4 size sideways and the
        // last 1.4 size sideways but 1.68 size back.
        for (int i = 0; i < 5; ++i)
            m.leaf(
                {0, 0, 0},
                {side * size * (2.4f - 0.25f * float(i)), size * (0.5f - 0.12f * float(i)), -size * 0.42f * float(i)},
                size * 0.95f, {0, 1, 0.2f}, i % 2 ? c.dark : c.accent);
    }
    m.joint = trunk;
    // Bats have neither tail feathers nor feet nor comb, so they end here; the beak was left out
    // above for the same reason.
    if (bat) return;
    for (float x : {-0.4f, 0.f, 0.4f})
        m.leaf({0, 0, -size * 0.7f}, {x * size, size * 0.5f, -size * 1.9f}, size * 0.5f, {0, 1, 0}, c.accent);
    if (height > 12) return;
    for (float side : {-1.f, 1.f})
        m.limb({side * size * 0.35f, -size * 0.8f, 0}, {side * size * 0.35f, -height + 0.5f, 1}, 0.8f, 0.7f, c.accent);
    m.ball({0, size * 1.05f, size * 0.3f}, {size * 0.14f, size * 0.3f, size * 0.4f}, {Color::rgb(0xe0383a)});
}

void buildBlob(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    float size = job.options.number("bulk", 14),
          squash = (1 + 0.09f * wave(move.t) + 0.012f * move.rear) * (1 - move.fall / 115);
    bool veil = job.options.has("veil"), cap = job.options.has("cap");
    float lift = veil ? 8 + 2 * wave(move.t) : 0, wide = size / std::sqrt(squash),
          high = size * squash * (cap || veil ? 1.25f : 0.95f);
    m.joint = root.moved({0, lift, 0});
    std::vector<ClayModel::Ring> rings;
    for (int i = 0; i <= 8; ++i) {
        // The rings run from the tip, where round is 0, to the ground, where it is 1, along a
        // quarter ellipse. The max keeps a rounding error from reaching the root as a negative
        // number.
        float t = float(i) / 8, round = std::sqrt(std::max(0.f, 1 - (1 - t) * (1 - t)));
        rings.push_back(
            {{0, high * (2 - 2 * t) * 0.72f, 0}, wide * round * (veil ? 0.85f : 1), wide * round * (veil ? 0.85f : 1)});
    }
    m.loft(rings, c.fur, 20);
    if (veil)
        for (int i = 0; i < 9; ++i) {
            float a = TURN * float(i) / 9;
            // The tatters start inside the body's edge and hang to about -6, which the lift of 8
            // keeps off the ground. Their phases differ by 0.3, so the hem ripples.
            m.leaf({std::cos(a) * wide * 0.72f, 3, std::sin(a) * wide * 0.72f},
                   {std::cos(a + 0.2f) * wide * 0.85f, -6 - 2 * wave(move.t + float(i) * 0.3f),
                    std::sin(a + 0.2f) * wide * 0.85f},
                   wide * 0.6f, {std::cos(a), 0, std::sin(a)}, c.fur);
        }
    // Under a cap the face moves down, since the brim lies at 0.85 of the height.
    float face = cap ? high * 0.5f : high * 0.72f;
    addEyes(m, c, {wide * 0.32f, face, wide * 0.84f}, wide * 0.16f);
    m.ball({0, face - wide * 0.3f, wide * 0.93f},
           {wide * (0.12f + 0.08f * move.bite), wide * (0.05f + 0.12f * move.bite), wide * 0.1f}, c.dark);
    if (!cap) return;
    Clay hat{job.color("cap", ""), 0.3f};
    std::vector<ClayModel::Ring> dome;
    for (int i = 0; i <= 6; ++i) {
        float t = float(i) / 6, round = std::sin(t * TURN / 4);
        // The cap's width follows size and not the squash, so only its height moves when the body
        // breathes.
        dome.push_back(
            {{0, high * 0.85f + size * 1.05f * std::cos(t * TURN / 4), 0}, size * 1.75f * round, size * 1.75f * round});
    }
    m.loft(dome, hat, 22);
    for (int i = 0; i < 7; ++i) {
        // The two radii go with the two heights below so that the spots lie on the dome: at 1.05
        // of 1.75 the sine is 0.6 and the cosine 0.8, which gives a height of 0.84 against the
        // 0.83 used.
        float a = TURN * float(i) / 7 + 0.3f, r = size * (i % 2 ? 1.05f : 0.7f);
        m.ball({std::cos(a) * r, high * 0.85f + size * (i % 2 ? 0.83f : 0.95f), std::sin(a) * r},
               {size * 0.25f, size * 0.12f, size * 0.25f}, c.belly);
    }
}

void buildCart(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    m.joint = root;
    Clay wood{Color::rgb(0x8a5a30)}, dark{Color::rgb(0x4a2e1a)}, iron{Color::rgb(0x8c929a), 0.8f},
        gold{Color::rgb(0xe0b04a), 0.9f};
    m.box({0, 14, 0}, {26, 4, 38}, wood);
    m.loft({{{0, 34, 0}, 4, 10}, {{0, 31, 0}, 10, 15}, {{0, 24, 0}, 12, 17}, {{0, 16, 0}, 12.4f, 17.5f}}, c.fur, 18);
    for (float z : {-9.f, 9.f})
        m.limb({-12, 17, z}, {0, 33.5f, z * 0.8f}, 0.9f, 0.9f, gold),
            m.limb({12, 17, z}, {0, 33.5f, z * 0.8f}, 0.9f, 0.9f, gold);
    for (float side : {-1.f, 1.f}) {
        m.joint = root;
        m.limb({side * 9, 13, 18}, {side * 7, 11, 38}, 1.1f, 1, wood);
        for (float z : {-11.f, 11.f}) {
            // The four spokes stand 90 degrees apart, so a quarter turn for each unit of t brings
            // the wheel back to the same look and the motion repeats without a jump. A standing
            // cart keeps its wheels still.
            m.joint = root.moved({side * 15, 9, z}).pitched(move.stride > 0 ? move.t * 90 : 0);
            for (int i = 0; i < 12; ++i) {
                auto rim = [&](int k) {
                    return Vec3{0, std::sin(TURN * float(k) / 12) * 8.4f, std::cos(TURN * float(k) / 12) * 8.4f};
                };
                // At i = 11 the end is rim(12), a full turn and thus the same place as rim(0), so
                // the ring closes.
                m.limb(rim(i), rim(i + 1), 1.3f, 1.3f, dark);
                if (i % 3 == 0) m.limb({0, 0, 0}, rim(i), 0.8f, 0.7f, wood);
            }
            m.ball({side, 0, 0}, {2, 2.2f, 2.2f}, iron);
        }
    }
    m.joint = root.moved({0, 34, -6});
    m.limb({0, 0, 0}, {0, 22, 0}, 0.8f, 0.7f, dark);
    // The third point is the notch in the flag's free edge; moving it alone makes the cloth
    // flutter while the edge at the pole stays fixed.
    m.plate({{0, 21, 0}, {0, 21, -15}, {0, 15, -12 - 2 * wave(move.t)}, {0, 10, -15}, {0, 10, 0}},
            {job.color("flag", "red")});
}

}  // namespace engine
