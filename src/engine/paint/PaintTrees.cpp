// Trees and all that grows, in clay: crowns of many leaves over soft clumps, so that each tree is one of its kind.
#include "engine/paint/PaintClay.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// Shares from 0 to 1, one after another, the same for the same tree.
class Dice {
public:
    // Unsigned arithmetic wraps round, so a large seed does no harm.
    explicit Dice(uint32_t seed) : seed_(seed * 7919 + 13) {}
    // Every roll moves the state on. One roll more or less anywhere in a plant therefore changes
    // all that is rolled after it. The step is odd, so the state runs through all 32-bit values
    // before it repeats.
    float roll() { return chance(seed_ += 0x9e3779b9u); }
    float between(float low, float high) { return low + (high - low) * roll(); }

private:
    uint32_t seed_;
};

// Passed by reference throughout: a copy would carry its own Dice and repeat the same rolls. The
// model is only borrowed and must outlive the plant.
struct Plant {
    ClayModel &model;
    Dice dice;
    // The forms use these colours freely: a mushroom has its cap in leaves, its spots in second
    // and its stalk in bark, and a cactus has its flower in second.
    Color leaves, second, bark;
    // The forms take most of their measures as shares of this, but some small shifts and bends are
    // fixed numbers that don't grow with it.
    float size;
};

// A clump of leaves: a dark body, and scales of foliage that hang over one another, lighter towards the sun.
void clump(Plant &p, Vec3 center, Vec3 radii, int leaves, float leaf, float hang = 0.55f) {
    p.model.ball(center, radii * 0.93f, {lit(p.leaves, -0.24f)});
    for (int i = 0; i < leaves; ++i) {
        // A point on the unit sphere: out makes up for up, as 0.8 does for 0.6, so the length
        // stays 1. Starting at -0.75 leaves the underside bare.
        float turn = p.dice.roll() * TURN, up = p.dice.between(-0.75f, 1), out = std::sqrt(1 - up * up);
        // The absolute value folds the back half forward, so that no leaf is spent where the
        // viewer can't see it.
        Vec3 way{std::cos(turn) * out, up, std::abs(std::sin(turn)) * out};
        Vec3 at = center + Vec3{way.x * radii.x, way.y * radii.y, way.z * radii.z};
        // Takes out the part of the downward pull that points along way. What is left can't be
        // zero, since that would need way.y near -0.94, or a negative way.z, and neither occurs
        // here; so unit() has a length to work with.
        Vec3 down = Vec3{0, -1, 0.35f} - way * (way.z * 0.35f - way.y);  // along the surface
        // A higher hang weighs the fall along the surface against the fixed 0.42 outwards: the
        // bush passes 0.3 for stiff leaves, the willow 0.9 for drooping ones.
        Vec3 fall = down.unit() * (0.4f + hang) + way * 0.42f;
        // The light comes from the upper left. A leaf at the very top gets 0.875, which lightens
        // it by about 0.17 below.
        float sun = 0.5f + 0.5f * (way.x * -0.45f + way.y * 0.75f);
        Color color = mix(p.leaves, p.dice.roll() < 0.5f ? p.second : p.leaves, p.dice.roll());
        p.model.leaf(at, at + fall.unit() * (leaf * p.dice.between(0.8f, 1.25f)), leaf * 0.72f,
                     way + Vec3{0, 0.35f, 0.2f}, {lit(color, sun * 0.42f - 0.2f)});
    }
}

// The foot stands on the origin, and height 0 is the ground for all forms. The lower limb ends
// with the thickness that the upper one starts with, so no step shows at the middle.
void trunk(Plant &p, float height, float thick, float bend) {
    Vec3 foot{0, 0, 0}, middle{bend * 0.6f, height * 0.5f, 0}, top{bend, height, 0};
    p.model.limb(foot, middle, thick, thick * 0.78f, {p.bark});
    p.model.limb(middle, top, thick * 0.78f, thick * 0.6f, {p.bark});
    for (int i = 0; i < 4; ++i) {  // roots
        // The roll shifts a root by at most 0.6 of a quarter turn, so two neighbours stay at least
        // 36 degrees apart.
        float turn = (float(i) + p.dice.roll() * 0.6f) * TURN / 4;
        p.model.limb({0, thick * 0.5f, 0}, {std::cos(turn) * thick * 1.9f, 0, std::sin(turn) * thick * 1.5f},
                     thick * 0.55f, thick * 0.2f, {p.bark});
    }
}

void broadTree(Plant &p) {
    float height = p.size * p.dice.between(0.4f, 0.48f), bend = p.dice.between(-6, 6), r = p.size * 0.27f;
    trunk(p, height, p.size * 0.052f, bend);
    Vec3 crown{bend, height + r * 0.95f, 0};
    // At three quarters of the height the trunk's axis has moved by 0.8 of the bend, so the bough
    // starts inside the wood.
    p.model.limb({bend * 0.8f, height * 0.75f, 0}, crown + Vec3{-r * 0.9f, -r * 0.2f, 0}, p.size * 0.026f,
                 p.size * 0.014f, {p.bark});
    p.model.limb({bend * 0.8f, height * 0.8f, 0}, crown + Vec3{r * 0.9f, -r * 0.1f, 0}, p.size * 0.026f,
                 p.size * 0.014f, {p.bark});
    // The clump at the back only fills gaps between the others and makes do with 30 leaves.
    clump(p, crown + Vec3{0, -r * 0.1f, -r * 0.5f}, {r * 1.25f, r * 0.9f, r * 0.6f}, 30, r * 0.36f);
    clump(p, crown + Vec3{-r * 0.85f, -r * 0.3f, 0}, Vec3{r * 0.72f, r * 0.6f, r * 0.62f} * p.dice.between(0.9f, 1.1f),
          62, r * 0.36f);
    clump(p, crown + Vec3{r * 0.88f, -r * 0.22f, 0}, Vec3{r * 0.7f, r * 0.62f, r * 0.62f} * p.dice.between(0.9f, 1.1f),
          62, r * 0.36f);
    clump(p, crown + Vec3{r * p.dice.between(-0.3f, 0.3f), r * 0.52f, 0}, {r * 0.86f, r * 0.66f, r * 0.7f}, 76,
          r * 0.36f);
    clump(p, crown + Vec3{r * p.dice.between(-0.25f, 0.25f), -r * 0.22f, r * 0.45f}, {r * 0.8f, r * 0.6f, r * 0.6f}, 76,
          r * 0.36f);
}

void conifer(Plant &p) {
    float height = p.size * p.dice.between(0.9f, 1.05f), wide = p.size * p.dice.between(0.27f, 0.32f);
    trunk(p, height * 0.3f, p.size * 0.045f, 0);
    int tiers = 6;
    for (int tier = 0; tier < tiers; ++tier) {
        // Tiers start 0.113 of the height apart but are 0.26 tall at the bottom and 0.18 at the
        // top, so they overlap and hide the stem. The radius shrinks from 1.04 to 0.29 of wide.
        float t = float(tier) / float(tiers), low = height * (0.16f + 0.68f * t), r = wide * (1.04f - t * 0.9f),
              tall = height * 0.26f * (1 - t * 0.35f);
        p.model.loft({{{0, low + tall, 0}, 0.5f, 0.5f},
                      {{0, low + tall * 0.35f, 0}, r * 0.6f, r * 0.55f},
                      {{0, low, 0}, r * 0.94f, r * 0.85f}},
                     {lit(p.leaves, -0.2f)}, 14);
        int sprigs = 15 - tier;
        for (int i = 0; i < sprigs; ++i) {
            float turn = (float(i) + p.dice.roll() * 0.5f) / float(sprigs) * TURN, c = std::cos(turn),
                  s = std::sin(turn);
            // Sprigs that point well away from the viewer are left out, as the tier's body hides
            // them.
            if (s < -0.5f) continue;
            // A sprig starts on the slope and ends below the tier's lower edge, which breaks up
            // the smooth rim of the body.
            Vec3 from{c * r * 0.42f, low + tall * 0.42f, s * r * 0.42f},
                to{c * r * 1.06f, low - tall * p.dice.between(0.06f, 0.22f), s * r * 0.98f};
            float sun = 0.5f - c * 0.3f + t * 0.2f;
            p.model.leaf(from, to, r * 0.46f, {c, 1.2f, s},
                         {lit(mix(p.leaves, p.second, p.dice.roll() * 0.8f), sun * 0.4f - 0.2f)});
        }
    }
}

void willow(Plant &p) {
    float height = p.size * 0.52f, bend = p.dice.between(-8, 8), r = p.size * 0.3f;
    trunk(p, height, p.size * 0.055f, bend);
    Vec3 crown{bend, height + r * 0.35f, 0};
    clump(p, crown, {r * 1.1f, r * 0.66f, r * 0.8f}, 80, r * 0.32f, 0.9f);
    for (int i = 0; i < 58; ++i) {  // hanging branches
        float turn = p.dice.between(0, TURN), c = std::cos(turn), s = std::sin(turn),
              out = std::sqrt(p.dice.between(0.3f, 1));
        if (s < -0.35f) continue;
        Vec3 at = crown + Vec3{c * r * 1.14f * out, r * (0.3f - out * 0.35f), s * r * 0.9f * out};
        // The longest strand still clears the ground: at size 150, r is 45, the lowest start is at
        // 91.5 and the fall is at most 65.25.
        float fall = r * p.dice.between(0.75f, 1.45f);
        Color color = lit(mix(p.leaves, p.second, p.dice.roll()), -c * 0.12f);
        p.model.leaf(at, at + Vec3{c * r * 0.12f, -fall, s * r * 0.1f}, r * 0.15f, {c * 0.3f, 0.1f, 1}, {color});
    }
}

void bamboo(Plant &p) {
    for (int i = 0; i < 7; ++i) {
        float x = (float(i) - 3) * p.size * 0.055f + p.dice.between(-2, 2), z = p.dice.between(-8, 8),
              height = p.size * p.dice.between(0.7f, 1.05f);
        // The lean follows x, so the canes fan out from the middle of the grove.
        float lean = x * 0.35f + p.dice.between(-4, 4), thick = p.size * 0.017f;
        constexpr int JOINTS = 6;
        for (int j = 0; j < JOINTS; ++j) {
            float a = float(j) / JOINTS, b = float(j + 1) / JOINTS;
            // Squaring the share keeps the foot upright and bends the cane more towards its tip.
            // Each piece stops 0.6 short of the next, which marks the joint.
            Vec3 from{x + lean * a * a, height * a, z}, to{x + lean * b * b, height * b - 0.6f, z};
            p.model.limb(from, to, thick, thick * 0.93f, {mix(p.bark, p.second, a * 0.5f), 0.3f});
            // The two lowest pieces stay bare, so leaves begin at half the height.
            if (j < 2) continue;
            for (int k = 0; k < 4; ++k) {
                float side = p.dice.between(-1, 1), reach = p.size * p.dice.between(0.09f, 0.15f);
                p.model.leaf(
                    to, to + Vec3{side * reach, -reach * p.dice.between(0.15f, 0.75f), p.dice.between(0, 0.5f) * reach},
                    p.size * 0.035f, {0, 0.6f, 1},
                    {lit(mix(p.leaves, p.second, p.dice.roll()), p.dice.between(-0.12f, 0.16f))});
            }
        }
    }
}

void palm(Plant &p) {
    // The bend is at least 8 to one side or the other, so no palm stands straight.
    float height = p.size * 0.72f, bend = p.dice.between(8, 18) * (p.dice.roll() < 0.5f ? -1.f : 1.f);
    Vec3 before{0, 0, 0};
    for (int i = 1; i <= 7; ++i) {
        float t = float(i) / 7;
        Vec3 at{bend * t * t, height * t, 0};
        // Each piece starts thicker than the one below it ended, 0.044 after 0.038 at the first
        // joint, which gives the trunk its notches along with the changing shade.
        p.model.limb(before, at, p.size * (0.05f - 0.02f * t), p.size * (0.04f - 0.016f * t),
                     {lit(p.bark, i % 2 ? 0.06f : -0.06f)});
        // After the loop this holds the top of the trunk, where the fronds and nuts are fixed.
        before = at;
    }
    for (int i = 0; i < 11; ++i) {
        float turn = (float(i) + p.dice.roll() * 0.4f) / 11 * TURN, c = std::cos(turn), s = std::sin(turn),
              reach = p.size * p.dice.between(0.28f, 0.36f);
        Vec3 bow = before + Vec3{c * reach * 0.55f, reach * 0.26f, s * reach * 0.45f},
             end = before + Vec3{c * reach, -reach * 0.24f, s * reach * 0.8f};
        Color color = lit(mix(p.leaves, p.second, p.dice.roll()), -c * 0.12f);
        p.model.leaf(before, bow, p.size * 0.07f, {0, 1, 0.4f}, {color});
        // The drooping half starts a quarter of the way back along the rising half, so no gap
        // opens at the bow.
        p.model.leaf(bow - (bow - before) * 0.25f, end, p.size * 0.075f, {c * 0.5f, 1, 0.4f}, {lit(color, 0.05f)});
    }
    for (float x : {-4.f, 0.f, 4.f})
        p.model.ball(before + Vec3{x, -4, 3}, {3.4f, 3.6f, 3.4f}, {Color::rgb(0x8a5a30), 0.3f});
}

void branches(Plant &p, Vec3 from, Vec3 way, float thick, int depth) {
    Vec3 to = from + way;
    p.model.limb(from, to, thick, thick * 0.68f, {p.bark});
    // The limb is made before this test, so a depth of 3 gives 1 + 2 + 4 + 8 = 15 limbs.
    if (depth == 0) return;
    for (float side : {-1.f, 1.f}) {
        // The upward part shrinks but never turns negative, so twigs always climb. The sideways
        // part grows from the parent's full length, and the depth is rolled anew.
        Vec3 next{way.x * 0.55f + side * way.length() * p.dice.between(0.35f, 0.7f),
                  way.y * p.dice.between(0.55f, 0.85f), p.dice.between(-5, 5)};
        branches(p, to, next, thick * 0.62f, depth - 1);
    }
}

void deadTree(Plant &p) {
    trunk(p, p.size * 0.2f, p.size * 0.06f, 0);
    // Starts a little below the trunk's top, so that the two overlap.
    branches(p, {0, p.size * 0.18f, 0}, {p.dice.between(-6, 6), p.size * 0.27f, 0}, p.size * 0.05f, 3);
}

void cactus(Plant &p) {
    float height = p.size * 0.75f, r = p.size * 0.11f;
    auto column = [&](Vec3 from, Vec3 to, float thick) {
        p.model.limb(from, to, thick, thick * 0.92f, {p.leaves, 0.1f});
        for (int i = 0; i < 5; ++i) {
            // The ribs lie on the front of the column: x reaches 0.84 of the thickness at most,
            // and z follows the circle from there.
            float x = (float(i) - 2) * thick * 0.42f, z = std::sqrt(std::max(0.f, thick * thick - x * x));
            p.model.limb(from + Vec3{x, 0, z}, to + Vec3{x, 0, z * 0.95f}, 0.8f, 0.7f, {lit(p.leaves, 0.3f)});
        }
    };
    column({0, 0, 0}, {0, height, 0}, r);
    for (float side : {-1.f, 1.f}) {
        float from = height * p.dice.between(0.35f, 0.55f), out = r * 2.2f;
        // Both pieces meet at the same elbow. The arm ends at 0.85 of the height at most, below
        // the top of the main column.
        column({0, from, 0}, {side * out, from + 2, 0}, r * 0.6f),
            column({side * out, from + 2, 0}, {side * out, from + height * 0.3f, 0}, r * 0.6f);
    }
    p.model.ball({0, height + r, 0}, {r * 0.5f, r * 0.4f, r * 0.5f}, {p.second});
}

void bush(Plant &p) {
    float r = p.size * 0.3f;
    // Each row holds a place in shares of r and a scale. The first row sets the type for the rest,
    // so its numbers must all be floats.
    for (auto [x, y, z, s] : {std::array{-0.8f, 0.55f, 0.f, 0.72f},
                              {0.82f, 0.5f, 0.f, 0.7f},
                              {0.f, 0.85f, -0.3f, 0.9f},
                              {0.05f, 0.5f, 0.5f, 0.78f}})
        clump(p, {x * r, y * r, z * r}, Vec3{r, r * 0.8f, r * 0.9f} * s, 44, r * 0.4f, 0.3f);
}

// Blossoms or fruit on what is there already.
void blossoms(Plant &p, const PaintJob &job, Vec3 center, Vec3 radii, int count) {
    // Without a bloom colour nothing is rolled or added.
    if (!job.options.has("bloom")) return;
    Color color = job.color("bloom", "");
    // The turn grows with the step: with blooms at 30, step 2 turns the colour by 60.
    if (job.options.has("blooms")) color = turned(color, job.options.number("blooms") * float(job.step));
    for (int i = 0; i < count; ++i) {
        float turn = p.dice.roll() * TURN, up = p.dice.between(-0.5f, 1), out = std::sqrt(1 - up * up);
        Vec3 at = center + Vec3{std::cos(turn) * out * radii.x, up * radii.y, std::abs(std::sin(turn)) * out * radii.z};
        float s = p.size * job.options.number("petals", 0.03f);
        for (int petal = 0; petal < 5; ++petal) {
            float a = float(petal) / 5 * TURN;
            // The petals ring the middle in the upright plane, so every flower faces the viewer;
            // the yellow heart sits one point further forward.
            p.model.ball(at + Vec3{std::cos(a) * s * 0.8f, std::sin(a) * s * 0.8f, 1}, {s * 0.66f, s * 0.66f, s * 0.4f},
                         {lit(color, 0.1f), 0, 0.2f});
        }
        p.model.ball(at + Vec3{0, 0, 2}, {s * 0.45f, s * 0.45f, s * 0.45f}, {Color::rgb(0xffe070)});
    }
}

void mushroom(Plant &p) {
    for (int i = 0; i < 3; ++i) {
        // The first mushroom is full-sized in the middle; the second and third are smaller, to its
        // left and right and 8 points nearer.
        float scale = i == 0 ? 1 : p.dice.between(0.35f, 0.6f),
              x = i == 0 ? 0 : (i == 1 ? -1.f : 1.f) * p.size * p.dice.between(0.2f, 0.3f);
        float height = p.size * 0.6f * scale, r = p.size * 0.3f * scale, z = i == 0 ? 0 : 8;
        p.model.limb({x, 0, z}, {x + 2, height, z}, r * 0.3f, r * 0.22f, {p.bark});
        p.model.loft({{{x + 2, height + r * 0.75f, z}, 0.4f, 0.4f},
                      {{x + 2, height + r * 0.66f, z}, r * 0.5f, r * 0.5f},
                      {{x + 2, height + r * 0.3f, z}, r * 0.9f, r * 0.9f},
                      {{x + 2, height - r * 0.05f, z}, r, r},
                      {{x + 2, height - r * 0.1f, z}, r * 0.6f, r * 0.6f}},
                     {p.leaves, 0.4f, 0.25f}, 18);
        for (int k = 0; k < 6; ++k) {
            // Half a turn keeps the spots on the front of the cap. Their height falls with the
            // square of the distance, from about 0.70 to 0.34 of r, to follow the dome.
            float turn = p.dice.roll() * TURN / 2, out = p.dice.between(0.2f, 0.8f);
            p.model.ball({x + 2 + std::cos(turn) * out * r, height + r * (0.72f - out * out * 0.6f),
                          z + std::sin(turn) * out * r},
                         Vec3{1, 0.6f, 1} * (r * 0.12f), {p.second, 0, 0.4f});
        }
    }
}

// Thin blades: high grass, reeds, flowers on stalks.
void blades(Plant &p, const PaintJob &job) {
    bool cobs = job.options.has("cobs");
    int count = int(job.options.number("count", 16));
    float spread = job.options.number("spread", 0.3f);
    for (int i = 0; i < count; ++i) {
        float x = p.dice.between(-spread, spread) * p.size, z = p.dice.between(-0.6f, 0.6f) * spread * p.size,
              height = p.size * p.dice.between(0.5f, 1);
        float lean = x * 0.5f + p.dice.between(-0.12f, 0.12f) * p.size;
        Color color = lit(mix(p.leaves, p.second, p.dice.roll()), p.dice.between(-0.15f, 0.1f));
        p.model.leaf({x, 0, z}, {x + lean, height, z}, p.size * 0.07f, {0, 0.2f, 1}, {color});
        // Every fourth blade carries a cob, so the usual 16 blades give 4.
        if (cobs && i % 4 == 0)
            p.model.limb({x + lean, height, z + 1}, {x + lean * 1.1f, height + p.size * 0.16f, z + 1}, p.size * 0.03f,
                         p.size * 0.028f, {Color::rgb(0x7a4a28)});
    }
    blossoms(p, job, {0, p.size * 0.55f, 0}, {p.size * (spread + 0.04f), p.size * 0.3f, p.size * spread * 0.7f},
             int(job.options.number("heads", 4)));
}

void lotus(Plant &p, const PaintJob &job) {
    for (int i = 0; i < 3; ++i) {
        float x = (float(i) - 1) * p.size * 0.3f + p.dice.between(-3, 3), z = p.dice.between(-10, 12),
              r = p.size * p.dice.between(0.15f, 0.21f);
        p.model.loft({{{x, 1.4f, z}, 0.3f, 0.3f}, {{x, 1.2f, z}, r, r}, {{x, 0, z}, r * 1.02f, r * 1.02f}},
                     {lit(p.leaves, p.dice.between(-0.1f, 0.1f))}, 16);
        p.model.limb({x, 2, z}, {x + r * 0.8f, 1.6f, z + r * 0.4f}, 0.7f, 0.4f, {lit(p.leaves, -0.3f)});
    }
    // Step 1 shows pads alone, even when a bloom is given.
    if (!job.options.has("bloom") || job.step == 1) return;
    Color pink = job.color("bloom", "");
    for (int ring = 0; ring < 2; ++ring)
        for (int i = 0; i < 7; ++i) {
            // The inner ring is turned by half a petal to fill the gaps of the outer one, and
            // stands steeper. These lengths are points, so the flower doesn't grow with the plant
            // as the pads do.
            float a = (float(i) + 0.5f * float(ring)) / 7 * TURN, out = ring ? 4.f : 8.f;
            Vec3 from{0, 3, 2};
            p.model.leaf(from, from + Vec3{std::cos(a) * out, ring ? 12.f : 8.f, std::sin(a) * out}, 6,
                         {std::cos(a), 0.4f, std::sin(a) + 0.5f}, {lit(pink, ring ? 0.3f : 0), 0, 0.2f});
        }
    p.model.ball({0, 8, 3}, {2, 2, 2}, {Color::rgb(0xffd84a)});
}

}  // namespace

// Options: form, height in points, leaves, second (of the leaves), bark, bloom, blooms (hue from kind to kind), snow.
void paintPlant(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &o = job.options;
    std::string form = o.text("form", "broad");
    ClayModel model;
    // The same step, form and seed give the same plant again. For step 2 of "palm" with seed 0
    // this is 62 + 28 + 112 = 202.
    uint32_t seed =
        uint32_t(job.step) * 31 + uint32_t(form.size()) * 7 + uint32_t(form[0]) + uint32_t(o.number("seed"));
    // The hue goes round in threes: steps 0, 1 and 2 turn it by -6, 0 and 6 unless hues says
    // otherwise.
    Color leaves = turned(job.color("leaves", "#5f9a3e"), (float(job.step % 3) - 1) * o.number("hues", 6));
    Plant plant{model,
                Dice(seed),
                leaves,
                job.color("second", "#8abf52"),
                job.color("bark", "#7a5a40"),
                o.number("height", 150)};
    float s = plant.size;
    // The comma keeps both calls in one branch. The blossoms come last, so turning them on leaves
    // the rolls of the tree itself unchanged.
    if (form == "broad")
        broadTree(plant), blossoms(plant, job, {0, s * 0.7f, 4}, {s * 0.46f, s * 0.28f, s * 0.2f}, 40);
    else if (form == "conifer")
        conifer(plant);
    else if (form == "willow")
        willow(plant);
    else if (form == "bamboo")
        bamboo(plant);
    else if (form == "palm")
        palm(plant);
    else if (form == "dead")
        deadTree(plant);
    else if (form == "cactus")
        cactus(plant);
    else if (form == "mushroom")
        mushroom(plant);
    else if (form == "blades")
        blades(plant, job);
    else if (form == "lotus")
        lotus(plant, job);
    else
        bush(plant), blossoms(plant, job, {0, s * 0.22f, 3}, {s * 0.42f, s * 0.24f, s * 0.3f}, 16);
    // The forms only fill the model; it is drawn once, here. A form that no branch knows has
    // become a bush by now.
    drawClay(canvas, job, model);
}

}  // namespace engine
