// Heads that carry expression: those of cats, horses, dragons and snakes. A head looks forward from the joint's origin;
// `head` is its radius and all measures are shares of it.
#include "engine/paint/PaintBeast.h"

namespace engine {

namespace {

const Clay THROAT{Color::rgb(0x9a2430), 0.3f}, INK{Color::rgb(0x1c1216)};

// Adds shapes whose places and sizes are shares of the head's radius.
struct HeadModel {
    // Held by reference, so a new joint set on the model also applies to shapes added through this
    // wrapper afterwards.
    ClayModel &m;
    float head;

    void ball(Vec3 at, Vec3 radii, const Clay &clay) { m.ball(at * head, radii * head, clay); }
    void limb(Vec3 from, Vec3 to, float thickFrom, float thickTo, const Clay &clay) {
        m.limb(from * head, to * head, thickFrom * head, thickTo * head, clay);
    }
    void leaf(Vec3 from, Vec3 to, float width, Vec3 face, const Clay &clay) {
        // `face` is a direction, so it alone is not scaled.
        m.leaf(from * head, to * head, width * head, face, clay);
    }
};

// A glowing eye under a brow that falls towards the nose.
void addFierceEye(HeadModel &h, const Coat &c, float side, Vec3 at, float size, const Clay &brow) {
    // `side` is -1 or 1 and mirrors only x; `at` is given for the positive side.
    Vec3 place{side * at.x, at.y, at.z};
    h.ball(place, {size, size * 0.8f, size * 0.7f}, c.eye);
    // The pupil is a narrow upright slit. Its front reaches 0.8 of the size, past the eyeball's
    // 0.7, or it would be buried.
    h.ball(place + Vec3{-side * size * 0.1f, 0, size * 0.5f}, {size * 0.26f, size * 0.62f, size * 0.3f}, INK);
    // The end near the nose sits at 0.35 of the size and the outer one at 1.4, which gives the
    // frown.
    h.limb(place + Vec3{-side * size * 1.3f, size * 0.35f, size * 0.6f},
           place + Vec3{side * size * 0.9f, size * 1.4f, -size * 0.4f}, size * 0.42f, size * 0.3f, brow);
}

}  // namespace

void addCatHead(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &joint, const Move &move) {
    HeadModel h{m, job.options.number("head", 6.5f)};
    m.joint = joint;
    // Without the option the loop never starts. The first 16 leaves form the inner ring, and the
    // next 16 repeat the same angles, longer and further back. Odd leaves are 0.3 longer, for a
    // ragged rim.
    for (int i = 0; i < 32 && job.options.has("ruff"); ++i) {  // an outer ring that falls back over the neck
        Vec2 way = around(TURN * float(i) / 16);
        const bool outer = i >= 16;
        float length = (outer ? 1.75f : 1.55f) + (i % 2 ? 0.3f : 0), back = outer ? 1.5f : 0.5f;
        h.leaf({way.x * 0.6f, way.y * 0.6f - 0.1f, outer ? -0.5f : -0.1f},
               {way.x * length, way.y * length - 0.2f, -back}, 0.95f, {0, 0, 1},
               outer ? c.accent : Clay{lit(c.accent.color, 0.16f)});
    }
    h.ball({0, 0.05f, 0}, {1.02f, 0.9f, 0.95f}, c.fur);
    h.limb({0, 0.3f, 0.65f}, {0, 0.02f, 1.3f}, 0.4f, 0.3f, c.fur);
    h.ball({0, 0.08f, 1.54f}, {0.22f, 0.15f, 0.14f}, {Color::rgb(0xb8505a), 0.4f});

    // The gape runs from 0.16 at rest to 0.46 in a full bite. The lower jaw and its teeth drop by
    // all of it, while the throat grows by half of it in each direction and so keeps the gap
    // between the jaws filled.
    float open = 0.16f + 0.3f * move.bite;
    h.ball({0, -0.42f, 1}, {0.4f, 0.26f + open * 0.5f, 0.44f}, THROAT);
    h.ball({0, -0.58f - open, 0.92f}, {0.42f, 0.2f, 0.48f}, c.belly);
    for (float side : {-1.f, 1.f}) {
        h.ball({side * 0.27f, -0.2f, 1.24f}, {0.33f, 0.24f, 0.32f}, c.belly);
        h.limb({side * 0.3f, -0.34f, 1.42f}, {side * 0.28f, -0.74f, 1.46f}, 0.1f, 0.02f, IVORY);
        h.limb({side * 0.22f, -0.5f - open, 1.3f}, {side * 0.23f, -0.28f - open, 1.34f}, 0.07f, 0.02f, IVORY);
        for (float low : {0.f, 0.28f, 0.56f})  // whiskers of the cheeks
            h.leaf({side * 0.6f, -0.1f - low * 0.7f, 0.4f}, {side * (1.45f - low * 0.5f), -0.3f - low, 0.1f}, 0.5f,
                   {0, 0, 1}, c.belly);
        h.ball({side * 0.72f, 0.86f, -0.1f}, {0.3f, 0.34f, 0.18f}, c.dark);
        h.ball({side * 0.7f, 0.83f, 0.02f}, {0.19f, 0.23f, 0.14f}, c.belly);
        addFierceEye(h, c, side, {0.45f, 0.22f, 0.84f}, 0.2f, c.dark);
    }
    if (!job.options.has("stripes")) return;
    // Lifts a point of the brow onto the skull, the first fur ball: 1.04 and 0.81 are the squares
    // of its radii 1.02 and 0.9. The depth of 0.96 is a hair more than the ball's 0.95, so stripes
    // lie on the fur. At x 0 and y 0.46 it gives z 0.83. The clamp keeps the root real for points
    // outside the outline.
    auto onBrow = [](float x, float y) {
        return Vec3{x, y + 0.05f, 0.96f * std::sqrt(std::max(0.f, 1 - x * x / 1.04f - y * y / 0.81f))};
    };
    for (float y : {0.46f, 0.62f, 0.77f})
        for (float side : {-1.f, 1.f}) h.limb(onBrow(0, y), onBrow(side * 0.34f, y + 0.04f), 0.085f, 0.04f, c.dark);
    for (float side : {-1.f, 1.f})
        for (float y : {-0.05f, 0.25f})
            h.limb({side * 1.02f, y, 0.22f}, {side * 0.78f, y - 0.08f, 0.66f}, 0.1f, 0.03f, c.dark);
}

void addHorseHead(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &joint, const Move &move) {
    HeadModel h{m, job.options.number("head", 6.5f)};
    // Pitching forwards lowers the nose by 24 degrees, and by 30 in a full bite. The whole head
    // moves, as there is no separate jaw.
    m.joint = joint.pitched(24 + 6 * move.bite);
    h.ball({0, 0, 0}, {0.74f, 0.86f, 0.95f}, c.fur);
    h.limb({0, 0, 0.3f}, {0, -0.16f, 1.75f}, 0.62f, 0.44f, c.fur);
    h.ball({0, -0.2f, 1.85f}, {0.47f, 0.46f, 0.46f}, Clay{lit(c.fur.color, -0.25f)});
    h.limb({0, 0.62f, 0.5f}, {0, 0.3f, 1.6f}, 0.16f, 0.12f, c.belly);  // the blaze
    for (float side : {-1.f, 1.f}) {
        h.ball({side * 0.24f, 0, 2.22f}, {0.1f, 0.12f, 0.08f}, INK);
        h.leaf({side * 0.4f, 0.6f, -0.2f}, {side * 0.58f, 1.6f, -0.1f}, 0.46f, {0, 0, 1}, c.fur);
        h.ball({side * 0.62f, 0.24f, 0.55f}, {0.17f, 0.26f, 0.25f}, INK);
        h.ball({side * 0.7f, 0.36f, 0.64f}, {0.08f, 0.09f, 0.08f}, {Color{}, 0, 1});
        h.limb({side * 0.58f, -0.5f, 1.35f}, {side * 0.56f, 0.3f, 1.2f}, 0.07f, 0.07f, {Color::rgb(0xe0b04a), 0.9f});
    }
    // The comma joins both leaves into one loop body: one strand falls forwards over the brow, the
    // other back over the neck, and both fan out from the middle.
    for (float x : {-0.3f, 0.f, 0.3f})  // the forelock and what falls over the nape
        h.leaf({x * 0.5f, 0.95f, 0}, {x * 1.2f, 0.55f, 0.95f}, 0.5f, {0, 1, 0.6f}, c.accent),
            h.leaf({x, 0.95f, -0.1f}, {x * 1.8f, 0.2f, -1.35f}, 0.7f, {0, 1, -0.6f}, c.accent);
}

void addDragonHead(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &joint, const Move &move) {
    HeadModel h{m, job.options.number("head", 6.5f)};
    // The option is a length in model units and is turned into a share of the head here: 8 with a
    // head of 6.5 gives 1.98. Nostrils, teeth, whiskers and jaw are all placed from this end, so
    // they follow a longer snout.
    float snout = job.options.number("snout", 8) / h.head + 0.75f;  // its end
    const Clay flame{lit(c.accent.color, 0.2f), 0.3f};
    m.joint = joint;
    h.ball({0, 0, 0}, {0.86f, 0.78f, 1}, c.fur);
    h.limb({0, 0, 0.4f}, {0, -0.12f, snout}, 0.6f, 0.4f, c.fur);
    h.limb({0, 0.5f, 0.3f}, {0, 0.3f, snout - 0.3f}, 0.16f, 0.1f, c.accent);  // the ridge of the nose
    for (int i = 0; i < 9; ++i) {                                             // the mane
        // Nine strands fan over the upper half, from 0.02 to 0.48 of a turn, long and short by
        // turns. Each sways a fifth of a cycle apart from its neighbour, so a ripple runs through
        // the mane.
        float a = TURN * (0.02f + 0.46f * float(i) / 8), wide = i % 2 ? 2.2f : 1.75f;
        Vec3 way{std::cos(a), std::sin(a), 0};
        h.leaf(way * 0.5f + Vec3{0, -0.2f, -0.3f},
               Vec3{way.x * wide * 0.85f, way.y * wide * 0.7f - 0.35f, -1.5f + 0.12f * wave(move.t + float(i) * 0.2f)},
               0.7f, {way.x * 0.3f, way.y * 0.6f, 1}, i % 2 ? c.accent : flame);
    }
    for (float side : {-1.f, 1.f}) {
        h.ball({side * 0.27f, 0.1f, snout + 0.08f}, {0.26f, 0.24f, 0.26f}, c.fur);
        h.ball({side * 0.25f, 0.16f, snout + 0.32f}, {0.1f, 0.08f, 0.06f}, INK);
        for (int tooth = 0; tooth < 4; ++tooth) {
            // Teeth go back from the tip in steps of 0.3; the first is the fang, nearly twice as
            // long.
            float z = snout + 0.12f - 0.3f * float(tooth), length = tooth == 0 ? 0.5f : 0.26f;
            h.limb({side * 0.36f, -0.34f, z}, {side * 0.36f, -0.36f - length, z + 0.05f}, 0.1f, 0.02f, IVORY);
        }
        addFierceEye(h, c, side, {0.56f, 0.36f, 0.62f}, 0.25f, c.accent);
        h.leaf({side * 0.6f, 0.62f, 0.5f}, {side * 1.15f, 1.05f, -0.5f}, 0.4f, {0, 0.5f, 1}, flame);
        // Both parts of the whisker use the same bend, so they stay joined while it waves. The tip
        // swings a fifth of a cycle apart from the bend, which makes it curl.
        Vec3 lip{side * 0.4f, -0.05f, snout}, bend{side * 1.5f, 0.25f + 0.15f * wave(move.t), snout + 0.25f};
        h.limb(lip, bend, 0.09f, 0.07f, flame);
        h.limb(bend, {side * 2.1f, -0.35f + 0.2f * wave(move.t + 0.2f), snout - 0.7f}, 0.07f, 0.02f, flame);
        // The horn's stem and its two prongs meet at the fork, so moving that point moves all
        // three.
        Vec3 root{side * 0.4f, 0.6f, -0.1f}, fork{side * 0.85f, 1.5f, -0.75f};
        h.limb(root, fork, 0.2f, 0.15f, IVORY);
        h.limb(fork, {side * 1.05f, 2.35f, -0.95f}, 0.15f, 0.03f, IVORY);
        h.limb(fork, {side * 1.5f, 1.75f, -1.3f}, 0.12f, 0.03f, IVORY);
    }
    // Moving before pitching makes the jaw turn about its hinge and not about the middle of the
    // head. The hinge is scaled by hand because joints bypass the wrapper. The gape goes from 17
    // to 37 degrees. All that follows is in the jaw's frame, so parts of the skull must be added
    // above.
    m.joint = joint.moved(Vec3{0, -0.4f, 0.25f} * h.head).pitched(17 + 20 * move.bite);  // the lower jaw hangs open
    h.limb({0, -0.08f, 0}, {0, -0.1f, snout - 0.5f}, 0.42f, 0.28f, c.belly);
    h.limb({0, 0.14f, 0.1f}, {0, 0.1f, snout - 0.55f}, 0.3f, 0.18f, THROAT);
    for (float side : {-1.f, 1.f})
        h.limb({side * 0.22f, 0.05f, snout - 0.42f}, {side * 0.24f, 0.45f, snout - 0.38f}, 0.08f, 0.02f, IVORY);
    for (float x : {-0.22f, 0.f, 0.22f})
        h.leaf({x, -0.2f, snout - 0.6f}, {x * 1.6f, -1.05f + std::abs(x), snout - 0.75f}, 0.32f, {0, 0, 1}, flame);
}

void addSnakeHead(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &joint, const Move &move) {
    // The radius comes from the body's bulk here, 6.25 by default, so that the head fits the
    // trunk.
    HeadModel h{m, job.options.number("bulk", 5) * 1.25f};
    m.joint = joint;
    if (job.options.has("hood")) {  // flat and wide, with a pale breast; a dead one lies behind the head
        // The hood hangs below the head, and a pitch of up to 90 degrees swings it round to the
        // back.
        m.joint = joint.pitched(move.fall);
        h.ball({0, -1.7f, -0.6f}, {2.1f, 2.5f, 0.5f}, c.fur);
        h.ball({0, -1.8f, -0.42f}, {1.75f, 2.1f, 0.46f}, c.accent);
        for (int i = 0; i < 5; ++i) {
            // The pale bars are widest at the second and third, 0.89, and narrow to 0.65 at the
            // lowest. Those away from the middle lie slightly deeper, which rounds the breast.
            float y = -0.7f - 0.55f * float(i), wide = 0.95f - 0.12f * std::abs(float(i) - 1.5f);
            h.ball({0, y, 0.02f - 0.06f * std::abs(float(i) - 2)}, {wide, 0.25f, 0.3f}, c.belly);
        }
        // The head itself must not take the hood's pitch.
        m.joint = joint;
    }
    h.ball({0, 0, -0.1f}, {1.05f, 0.62f, 1.05f}, c.fur);
    h.ball({0, 0.02f, 0.95f}, {0.78f, 0.42f, 0.95f}, c.fur);
    for (float side : {-1.f, 1.f}) {
        h.ball({side * 0.72f, -0.08f, -0.1f}, {0.5f, 0.46f, 0.75f}, c.fur);  // the cheeks of a viper
        h.ball({side * 0.26f, 0.2f, 1.72f}, {0.08f, 0.07f, 0.08f}, INK);
        addFierceEye(h, c, side, {0.66f, 0.34f, 0.74f}, 0.23f, c.dark);
        h.limb({side * 0.42f, -0.2f, 1.5f}, {side * 0.4f, -0.95f, 1.55f}, 0.12f, 0.02f, IVORY);
        // Horns and fins belong to one kind only, so whatever every snake needs must come before
        // this line.
        if (job.options.text("horns") != "dragon") continue;
        Vec3 root{side * 0.5f, 0.45f, -0.2f}, bend{side * 1.1f, 1.3f, -0.8f};
        h.limb(root, bend, 0.24f, 0.16f, IVORY), h.limb(bend, {side * 1, 2.2f, -0.7f}, 0.16f, 0.03f, IVORY);
        h.leaf({side * 0.8f, 0, -0.3f}, {side * 2, 0.5f, -1.1f}, 0.9f, {0, 0.4f, 1}, c.accent);  // fins
    }
    // The jaw again turns about a hinge below the head, from 22 to 40 degrees. The model keeps
    // this joint on return, so the caller has to set its own before adding more.
    m.joint = joint.moved(Vec3{0, -0.25f, 0} * h.head).pitched(22 + 18 * move.bite);
    h.ball({0, -0.1f, 0.75f}, {0.72f, 0.22f, 1}, c.belly);
    h.ball({0, 0.03f, 0.7f}, {0.6f, 0.18f, 0.85f}, THROAT);
    for (float side : {-1.f, 1.f}) {
        // The tongue has one stem in the middle and a tip to each side from z 2.3. Added in the
        // jaw's frame, it drops with the bite.
        h.limb({0, 0.15f, 1.2f}, {0, 0.25f, 2.3f}, 0.07f, 0.06f, {Color::rgb(0xe0383a)});
        h.limb({0, 0.25f, 2.3f}, {side * 0.25f, 0.3f, 2.75f}, 0.06f, 0.02f, {Color::rgb(0xe0383a)});
    }
}

}  // namespace engine
