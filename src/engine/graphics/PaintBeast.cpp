// Animals, mounts and monsters. A look says how one is built; the same few builds make a whole bestiary.
#include "engine/graphics/PaintClay.h"
#include "engine/graphics/PaintLight.h"

namespace engine {

namespace {

// The order counts: paintBeast() gets these values from the picture's number and times all up to
// PREPARE as loops, the later ones as played once.
enum Action { IDLE, WALK, RUN, PREPARE, ATTACK, MAGIC, INJURY, DIE };

// One full swing as t goes from 0 to 1, so a motion made of it ends where it began and a loop has
// no jump.
float wave(float t) {
    return std::sin(t * TURN);
}

// What an action does to any creature.
struct Move {
    float t = 0;
    float stride = 0;           // how far the legs swing, in degrees
    float rise = 0, lunge = 0;  // up; forward
    float rear = 0, fall = 0;   // head up, degrees; onto its side, to 90
    float bite = 0;             // 0 to 1
};

// Turns an action and its time t, 0 to 1, into the few numbers that the builds share. What a case
// doesn't set stays 0; IDLE, PREPARE and unknown actions get the slight breathing of the default.
Move moveOf(int action, float t) {
    Move m{t};
    // Half a sine wave: 0 at the start, 1 at t = 0.43, back to 0 at 0.87 and held there by the
    // min, so a blow or a flinch is over before the last frame.
    float strike = std::sin(std::min(1.f, t * 1.15f) * TURN / 2);
    switch (action) {
        case WALK:
            m.stride = 26, m.rise = 0.8f * std::abs(wave(t));
            break;
        case RUN:
            m.stride = 48, m.rise = 3 * std::abs(wave(t)), m.rear = 5 * wave(t + 0.25f);
            break;
        case ATTACK:
            // The second term draws the body back first: at t = 0 the lunge is -4, from 0.25 on
            // the term is gone, and at 0.43 the lunge is at its full 13.
            m.lunge = 13 * strike - 4 * std::max(0.f, 0.25f - t) * 4, m.rear = 20 * wave(t * 0.9f), m.bite = strike,
            m.stride = 14;
            break;
        case MAGIC:
            m.rear = 26 * strike, m.rise = 2 * strike, m.bite = strike;
            break;
        case INJURY:
            m.lunge = -6 * strike, m.rear = 12 * strike;
            break;
        case DIE:
            // Squared, so that the fall gathers speed: about 22 degrees at t = 0.37, 90 at 0.74,
            // and lying still from then on.
            m.fall = 90 * std::min(1.f, t * 1.35f) * std::min(1.f, t * 1.35f), m.rise = 0;
            break;
        default:
            m.rise = 0.5f * wave(t), m.rear = 1.5f * wave(t + 0.3f);
    }
    return m;
}

struct Coat {
    Clay fur, belly, dark, accent, eye;
    float scale = 1;
};

// Belly, dark and accent are derived from the coat unless they are given, so one colour is enough
// for a whole animal. An eye colour that is given also glows; the default one doesn't.
Coat coatOf(const PaintJob &job) {
    Color coat = job.color("coat", "#a8794a");
    float shine = job.options.number("shine", 0.1f);
    Coat c;
    c.fur = {coat, shine};
    c.belly = {job.options.has("belly") ? job.color("belly", "") : lit(coat, 0.35f), shine};
    c.dark = {job.options.has("dark") ? job.color("dark", "") : lit(coat, -0.6f), shine};
    c.accent = {job.options.has("accent") ? job.color("accent", "") : lit(coat, -0.35f), 0.5f,
                job.options.number("glow", 0)};
    c.eye = {job.options.has("eye") ? job.color("eye", "") : Color::rgb(0x1c1216), 0.6f,
             job.options.has("eye") ? 1.f : 0.f};
    return c;
}

// Places count from m.joint, which the caller must have set to the head or trunk. The place is
// mirrored for the second eye, but the bright spot is shifted to the same side on both, as light
// from one lamp would do.
void addEyes(ClayModel &m, const Coat &c, Vec3 place, float size) {
    for (float side : {-1.f, 1.f}) {
        m.ball({side * place.x, place.y, place.z}, {size * 0.8f, size * 1.15f, size * 0.6f}, c.eye);
        m.ball({side * place.x - size * 0.25f, place.y + size * 0.45f, place.z + size * 0.45f},
               {size * 0.3f, size * 0.35f, size * 0.25f}, {Color{}, 0, 1});
    }
}

// --- four legs: body [length, leg, girth], neck [length, degrees], head (radius), snout (length), ears ("up", "round",
// "long"), horns ("antler", "ox", "dragon", "one"), tail ("hair", "long", "short"), mane, stripes, saddle, scales
void quadruped(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    const PaintOptions &o = job.options;
    auto list = [&](const char *key, std::vector<float> fallback) {
        std::vector<float> values = o.numbers(key);
        // A list that is too short is dropped as a whole: a body of two numbers gives 26, 17, 8,
        // and the indexing below stays in range.
        return values.size() < fallback.size() ? fallback : values;
    };
    std::vector<float> body = list("body", {26, 17, 8}), neck = list("neck", {10, 45});
    float length = body[0], leg = body[1], girth = body[2], head = o.number("head", 6.5f), snout = o.number("snout", 5);
    // Raised by the length of a leg, so that the feet come down near the ground. Half of the
    // rearing goes into the trunk, and the neck adds its own below.
    Joint trunk = root.moved({0, leg, 0}).pitched(-move.rear * 0.5f);

    for (int i = 0; i < 4; ++i) {
        bool front = i < 2;
        // Legs 0 and 3 get phase 0, legs 1 and 2 half a cycle, so each front leg swings with the
        // hind leg of the other side, as in a trot.
        float side = i % 2 ? 1.f : -1.f, swing = move.stride * wave(move.t + (front == (i % 2 == 0) ? 0.f : 0.5f));
        m.joint = trunk.moved({side * girth * 0.55f, -girth * 0.1f, (front ? 0.5f : -0.5f) * (length - girth * 0.7f)})
                      .pitched(-swing);
        float thick = o.number("legs", girth * 0.36f), half = leg * 0.52f;
        m.limb({0, 0, 0}, {0, -half, 0}, thick * 1.35f, thick, c.fur);
        // The lower leg starts at the end of the upper one and bends only one way, in one half of
        // the swing; front and hind legs use opposite halves. When walking the bend reaches 26 *
        // 0.8 = 20.8 degrees.
        m.joint = m.joint.moved({0, -half, 0}).pitched(std::max(0.f, (front ? -1 : 1) * swing) * 0.8f);
        m.limb({0, 0, 0}, {0, -leg + half + thick, 0}, thick, thick * 0.85f, o.has("socks") ? c.belly : c.fur);
        m.ball({0, -leg + half + thick * 0.5f, thick * 0.3f}, {thick * 1.05f, thick * 0.75f, thick * 1.25f}, c.dark);
    }

    m.joint = trunk;
    Vec3 rump{0, 0, -length / 2 + girth * 0.4f}, chest{0, girth * 0.12f, length / 2 - girth * 0.4f};
    m.limb(rump, chest, girth, girth * 1.06f, c.fur);
    // Lower and thinner than the trunk, so it shows only underneath: with girth 8 its hind end
    // reaches 2.56 + 6.24 = 8.8 below the axis, the fur 8, while its sides stay inside.
    m.limb(rump + Vec3{0, -girth * 0.32f, 2}, chest + Vec3{0, -girth * 0.36f, 1}, girth * 0.78f, girth * 0.8f, c.belly);
    int stripes = int(o.number("stripes"));
    for (int i = 0; i < stripes; ++i) {
        float z = rump.z + (chest.z - rump.z) * (float(i) + 0.3f) / float(stripes);
        for (float side : {-1.f, 1.f}) {
            // A stripe is two limbs on each side, their points just outside the girth so that the
            // fur doesn't swallow them.
            Vec3 top{side * girth * 0.12f, girth * 1.03f, z}, flank{side * girth * 0.8f, girth * 0.68f, z - 0.5f};
            m.limb(top, flank, 0.9f, 1, c.dark), m.limb(flank, {side * girth * 1.04f, 0, z - 1.2f}, 1, 0.3f, c.dark);
        }
    }
    if (o.has("scales"))
        for (int i = 0; i < 7; ++i) {
            float z = rump.z + (chest.z - rump.z) * float(i) / 6;
            m.leaf({0, girth * 0.9f, z + 1}, {0, girth * 1.75f, z - 3}, 4.5f, {1, 0, 0}, c.accent);
        }
    if (o.has("saddle")) {
        Clay leather{job.color("saddle", "red"), 0.2f}, gold{Color::rgb(0xe0b04a), 0.9f};
        auto band = [&](float from, float to, float thick,
                        const Clay &clay) {  // round the back, from one flank to the other
            std::vector<Vec3> points;
            for (float z : {-7.f, 0.f, 7.f})
                for (int i = 0; i <= 12; ++i) {
                    // Angle 0 is the top of the back, 90 the flank at positive x. Each of the
                    // three rows has 13 points, the number given to sheet(), so the two change
                    // together. Leather at 1.13 girths lies over the fur, the gold hems at 1.16
                    // over the leather.
                    float a = (from + (to - from) * float(i) / 12) * TURN / 360, r = girth * thick;
                    points.push_back({std::sin(a) * r, std::cos(a) * r * (z == 0 ? 1 : 1.04f), z});
                }
            m.sheet(points, 13, false, clay);
        };
        band(-100, 100, 1.13f, leather), band(-104, -88, 1.16f, gold), band(88, 104, 1.16f, gold);
        m.ball({0, girth * 1.18f, -4.5f}, {girth * 0.55f, 2, 2.2f}, gold);
    }

    // A name that the chain below doesn't list, "short" among them, ends in the small ball.
    std::string tail = o.text("tail", "long");
    float sway = 12 * wave(move.t);
    m.joint = trunk.moved(rump + Vec3{0, girth * 0.45f, -girth * 0.75f}).yawed(sway);
    if (tail == "hair")
        m.limb({0, 0, 0}, {0, -girth * 1.5f, -5}, 2.6f, 1.2f, c.dark);
    else if (tail == "long")
        m.limb({0, 0, 0}, {0, 2, -9}, 1.7f, 1.5f, c.fur), m.limb({0, 2, -9}, {0, 9, -13}, 1.5f, 2, c.accent);
    else if (tail == "brush")
        m.limb({0, 0, 0}, {0, 3, -9}, 1.8f, 4, c.fur), m.ball({0, 3.6f, -12}, {3, 3, 4}, c.belly);
    else
        m.ball({0, 1, -1}, {2.6f, 2.6f, 2.6f}, c.belly);

    // The neck leans forward by its angle; the head keeps level.
    Joint nape =
        trunk.moved(chest + Vec3{0, girth * 0.4f, girth * 0.35f}).pitched(neck[1] - move.rear - move.bite * 12);
    m.joint = nape;
    m.limb({0, 0, 0}, {0, neck[0], 0}, girth * 0.66f, head * 0.72f, c.fur);
    if (o.has("mane"))
        for (int i = 0; i < 6; ++i)
            m.leaf({0, neck[0] * float(i) / 5 + 1, -girth * 0.3f}, {0, neck[0] * float(i) / 5 + 3, -girth * 0.55f - 7},
                   6.5f, {1, 0, 0}, c.accent);
    // The pitches add up: trunk -rear / 2, neck its angle less rear less 12 * bite, and here the
    // rest, which leaves 6 - rear - 2 * bite whatever the neck's angle. At rest the nose dips 6
    // degrees; with rear 20 and a full bite it points 16 up.
    m.joint = nape.moved({0, neck[0] + head * 0.4f, 0}).pitched(-neck[1] + move.rear * 0.5f + 6 + move.bite * 10);
    if (o.has("ruff"))
        for (int i = 0; i < 14; ++i) {
            float a = TURN * float(i) / 14;
            m.leaf({std::cos(a) * head * 0.6f, std::sin(a) * head * 0.6f, -1},
                   {std::cos(a) * head * 1.75f, std::sin(a) * head * 1.75f, -3}, head * 0.95f, {0, 0, 1},
                   i % 2 ? c.accent : Clay{lit(c.accent.color, 0.12f)});
        }
    m.ball({0, 0, 0}, {head, head * 0.95f, head}, c.fur);
    float muzzle = o.number("muzzle", head * 0.55f);
    m.limb({0, -head * 0.25f, head * 0.4f}, {0, -head * 0.4f, head * 0.55f + snout}, muzzle * 1.1f, muzzle, c.belly);
    m.ball({0, -head * 0.4f + muzzle * 0.5f, head * 0.55f + snout + muzzle * 0.8f},
           {muzzle * 0.55f, muzzle * 0.4f, muzzle * 0.4f}, c.dark);
    addEyes(m, c, {head * 0.58f, head * 0.22f, head * 0.8f}, head * 0.24f);

    std::string ears = o.text("ears", "up"), horns = o.text("horns");
    for (float side : {-1.f, 1.f}) {
        if (ears == "round")
            m.ball({side * head * 0.72f, head * 0.85f, -1}, {head * 0.36f, head * 0.36f, head * 0.2f}, c.fur),
                m.ball({side * head * 0.72f, head * 0.84f, 0}, {head * 0.2f, head * 0.2f, head * 0.14f}, c.belly);
        else if (ears == "up")
            m.leaf({side * head * 0.5f, head * 0.6f, -1}, {side * head * 0.8f, head * 1.65f, -1.5f}, head * 0.62f,
                   {0, 0, 1}, c.fur);
        else if (ears == "long")
            m.leaf({side * head * 0.7f, head * 0.5f, 0}, {side * head * 1.75f, head * 0.3f, -1}, head * 0.6f,
                   {0, 0.5f, 1}, c.fur);
        // The foot of a horn on the head; within this loop it hides the joint of the same name.
        // Ears and horns are chosen independently, and "dragon" gets the antlers too, plus swaying
        // whiskers.
        Vec3 root{side * head * 0.4f, head * 0.8f, 0};
        if (horns == "ox")
            m.limb(root, root + Vec3{side * 5, 3, 1}, 1.9f, 1.5f, c.accent),
                m.limb(root + Vec3{side * 5, 3, 1}, root + Vec3{side * 6, 8.5f, 2}, 1.5f, 0.4f, c.accent);
        if (horns == "antler" || horns == "dragon") {
            Vec3 bend = root + Vec3{side * 3, 8, -2}, tip = bend + Vec3{side * 2.4f, 6, -2};
            m.limb(root, bend, 1.2f, 1, c.accent), m.limb(bend, tip, 1, 0.4f, c.accent);
            m.limb(bend, bend + Vec3{side * 4.5f, 2.5f, 2}, 0.9f, 0.4f, c.accent),
                m.limb(root + Vec3{side * 1.5f, 4, -1}, root + Vec3{side * 3, 6, 4}, 0.8f, 0.4f, c.accent);
        }
        if (horns == "dragon")
            m.limb({side * muzzle * 0.8f, -head * 0.2f, head * 0.4f + snout},
                   {side * muzzle * 3, 0, head + snout * 0.7f + 2 * wave(move.t)}, 0.7f, 0.3f, c.accent);
        if (horns == "tusk")
            m.limb({side * muzzle * 0.8f, -head * 0.5f, head * 0.5f + snout},
                   {side * muzzle * 1.2f, head * 0.2f, head * 0.7f + snout}, 1, 0.3f, {Color::rgb(0xf4ecd8)});
    }
    // Outside the loop over the sides, since this horn stands once in the middle.
    if (horns == "one") m.limb({0, head * 0.7f, head * 0.5f}, {0, head * 2.2f, head * 0.9f}, 1.5f, 0.3f, c.accent);
}

// --- eight legs round two balls: size, sting (a scorpion's tail)
void spider(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    float size = job.options.number("size3", 9);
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
            // Neighbouring legs are a quarter cycle apart and the two sides half a cycle, so there
            // are feet on the ground at any time.
            float step = move.stride * 0.5f * wave(move.t + float(i) * 0.25f + (side > 0 ? 0.5f : 0));
            m.joint = trunk.yawed(side * (-38 + 27 * float(i)) + step * 0.5f);
            // A foot rises only while step is positive. Otherwise, at size 9 and with a level
            // trunk, it ends 9.9 - 9.45 = 0.45 above the ground, which is just its radius.
            Vec3 hip{side * size * 0.5f, 0, 0},
                knee{side * size * 1.5f, size * (0.95f + 0.02f * std::max(0.f, step)), 0},
                foot{side * size * 2.2f, -size * 1.05f + std::max(0.f, step) * 0.2f, 0};
            m.limb(hip, knee, size * 0.16f, size * 0.13f, c.fur),
                m.limb(knee, foot, size * 0.14f, size * 0.05f, c.dark);
        }
    }
    if (!job.options.has("sting")) return;
    m.joint = trunk;
    // The tail climbs from 0.4 sizes up and 2 behind to about 2.1 up and 0.6 behind, so the sting
    // hangs over the back. A piece ends as thick as the next begins: 0.34 sizes between the first
    // two.
    Vec3 last{0, size * 0.4f, -size * 2};
    for (int i = 1; i <= 5; ++i) {
        float a = float(i) / 5 * 2.3f;
        Vec3 next{0, size * (0.4f + 1.7f * std::sin(a * 0.75f)),
                  -size * (2 + 0.9f * std::sin(a)) + size * 0.42f * float(i)};
        m.limb(last, next, size * (0.42f - 0.04f * float(i)), size * (0.38f - 0.04f * float(i)), c.fur), last = next;
    }
    m.limb(last, last + Vec3{0, -size * 0.5f, size * 0.7f}, size * 0.24f, size * 0.04f, c.accent);
}

// --- no legs: a raised head on coils; hood, horns "dragon" and fins for serpents of the sea
void snake(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    float size = job.options.number("size3", 5);
    m.joint = root;
    Vec3 last{0, size * 0.9f, -size * 4.4f};
    for (int i = 1; i <= 22; ++i) {  // one and a half coils on the ground, then up
        float t = float(i) / 22, a = t * 8.6f + 0.15f * wave(move.t);
        // 0 up to t = 0.62, then rising to 1 at the head. In dying it ends at 1 - 90 / 110 = 0.18,
        // which for size 5 brings the end of the neck from 36 down to about 11: a snake isn't
        // rolled onto its side, so it has to sink here.
        float up = std::max(0.f, t - 0.62f) / 0.38f * (1 - move.fall / 110),
              radius = size * (2.9f - 2.2f * up) * std::min(1.f, t * 3 + 0.4f);
        Vec3 next{std::sin(a) * radius + size * 0.5f * up * wave(move.t),
                  size * (0.9f + t * 1.1f) + up * up * size * 5.2f,
                  -std::cos(a) * radius * (1 - up) + up * size * 1.8f};
        float thick = size * std::min(1.f, 0.25f + t * 2.2f) * (1 - 0.15f * up);
        m.limb(last, next, thick, thick, i % 3 == 0 ? c.accent : c.fur);
        if (job.options.has("fins") && i > 12 && i % 2)
            m.leaf(next, next + Vec3{0, size * 0.8f, -size * 2}, size * 1.4f, {1, 0, 0}, c.accent);
        last = next;
    }
    // By now last is the end of the neck, so the head follows its swaying and sinking.
    m.joint = root.moved(last + Vec3{0, size * 0.5f, size * 0.4f}).pitched(-move.rear + move.bite * 18);
    if (job.options.has("hood"))
        m.leaf({0, -size * 2.4f, -size * 0.3f}, {0, size * 1.3f, -size * 0.5f}, size * 4.4f, {0, 0, 1}, c.accent);
    m.ball({0, 0, 0}, {size * 1.25f, size * 1.05f, size * 1.4f}, c.fur);
    m.limb({0, -size * 0.2f, size * 0.6f}, {0, -size * 0.3f, size * 1.9f}, size * 0.85f, size * 0.66f, c.belly);
    m.limb({0, -size * 0.5f, size * 2}, {0, -size * 0.8f, size * (2.8f + move.bite)}, 0.5f, 0.3f,
           {Color::rgb(0xe0383a)});
    addEyes(m, c, {size * 0.72f, size * 0.42f, size * 1.05f}, size * 0.32f);
    if (job.options.text("horns") == "dragon")
        for (float side : {-1.f, 1.f})
            m.limb({side * size * 0.6f, size * 0.8f, -size * 0.2f}, {side * size * 1.3f, size * 2.4f, -size * 1.4f},
                   size * 0.24f, size * 0.06f, c.accent);
}

// --- two wings: a bird, a bat
void flyer(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    // Above 12 it flies. Lower, it stands with its wings folded at -66 degrees and beats them only
    // in the strong part of a bite, above 0.3.
    float size = job.options.number("size3", 8), height = job.options.number("height", 26),
          flap = height > 12 || move.bite > 0.3f ? 38 * wave(move.t) : -66;
    Joint trunk =
        root.moved({0, height + 2 * wave(move.t + 0.25f) - move.fall * height / 90, 0}).pitched(-move.rear * 0.5f);
    m.joint = trunk;
    m.ball({0, 0, 0}, {size * 0.85f, size, size}, c.fur);
    m.ball({0, -size * 0.15f, size * 0.35f}, {size * 0.6f, size * 0.72f, size * 0.75f}, c.belly);
    addEyes(m, c, {size * 0.36f, size * 0.3f, size * 0.92f}, size * 0.24f);
    // The ears option decides between the two: "up" gives a bat, with ears and without beak, tail
    // feathers, legs or comb.
    bool bat = job.options.text("ears") == "up";
    if (!bat) m.limb({0, 0, size * 0.9f}, {0, -size * 0.15f, size * 1.4f}, size * 0.24f, size * 0.06f, c.accent);
    for (float side : {-1.f, 1.f}) {
        m.joint = trunk;
        if (bat)
            m.leaf({side * size * 0.4f, size * 0.7f, 0}, {side * size * 0.75f, size * 1.75f, 0}, size * 0.7f, {0, 0, 1},
                   c.dark);
        // The roll is mirrored, so that both wings rise together.
        m.joint = trunk.moved({side * size * 0.6f, size * 0.2f, 0}).rolled(side * flap);
        for (int i = 0; i < 5; ++i)
            m.leaf(
                {0, 0, 0},
                {side * size * (2.4f - 0.25f * float(i)), size * (0.5f - 0.12f * float(i)), -size * 0.42f * float(i)},
                size * 0.95f, {0, 1, 0.2f}, i % 2 ? c.dark : c.accent);
    }
    m.joint = trunk;
    if (bat) return;
    for (float x : {-0.4f, 0.f, 0.4f})
        m.leaf({0, 0, -size * 0.7f}, {x * size, size * 0.5f, -size * 1.9f}, size * 0.5f, {0, 1, 0}, c.accent);
    if (height > 12) return;
    for (float side : {-1.f, 1.f})
        m.limb({side * size * 0.35f, -size * 0.8f, 0}, {side * size * 0.35f, -height + 0.5f, 1}, 0.8f, 0.7f, c.accent);
    m.ball({0, size * 1.05f, size * 0.3f}, {size * 0.14f, size * 0.3f, size * 0.4f}, {Color::rgb(0xe0383a)});
}

// --- soft things without limbs: slime, ghost, mushroom; cap (colour of a hat), veil (a ghost's hem)
void blob(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    float size = job.options.number("size3", 14),
          squash = (1 + 0.09f * wave(move.t) + 0.012f * move.rear) * (1 - move.fall / 115);
    bool veil = job.options.has("veil"), cap = job.options.has("cap");
    // Width goes with the root of the squash, so width squared times height, and with it the
    // volume, stays the same: at 1.09 the blob is 0.96 as wide; dead, at 0.22, it lies about 2.1
    // times as wide.
    float lift = veil ? 8 + 2 * wave(move.t) : 0, wide = size / std::sqrt(squash),
          high = size * squash * (cap || veil ? 1.25f : 0.95f);
    m.joint = root.moved({0, lift, 0});
    std::vector<ClayModel::Ring> rings;
    for (int i = 0; i <= 8; ++i) {
        // The rings run from the crown, where t = 0 gives radius 0, down to the full width at the
        // bottom, where t = 1. The max keeps negative numbers from the root.
        float t = float(i) / 8, round = std::sqrt(std::max(0.f, 1 - (1 - t) * (1 - t)));
        rings.push_back(
            {{0, high * (2 - 2 * t) * 0.72f, 0}, wide * round * (veil ? 0.85f : 1), wide * round * (veil ? 0.85f : 1)});
    }
    m.loft(rings, c.fur, 20);
    if (veil)
        for (int i = 0; i < 9; ++i) {
            float a = TURN * float(i) / 9;
            m.leaf({std::cos(a) * wide * 0.72f, 3, std::sin(a) * wide * 0.72f},
                   {std::cos(a + 0.2f) * wide * 0.85f, -6 - 2 * wave(move.t + float(i) * 0.3f),
                    std::sin(a + 0.2f) * wide * 0.85f},
                   wide * 0.6f, {std::cos(a), 0, std::sin(a)}, c.fur);
        }
    float face = cap ? high * 0.5f : high * 0.72f;
    addEyes(m, c, {wide * 0.32f, face, wide * 0.84f}, wide * 0.16f);
    m.ball({0, face - wide * 0.3f, wide * 0.93f},
           {wide * (0.12f + 0.08f * move.bite), wide * (0.05f + 0.12f * move.bite), wide * 0.1f}, c.dark);
    if (!cap) return;
    Clay hat{job.color("cap", ""), 0.3f};
    std::vector<ClayModel::Ring> dome;
    for (int i = 0; i <= 6; ++i) {
        // A quarter arc from the top of the hat to its rim. It goes by size and not by wide, so
        // the hat keeps its breadth while the stalk is squashed.
        float t = float(i) / 6, round = std::sin(t * TURN / 4);
        dome.push_back(
            {{0, high * 0.85f + size * 1.05f * std::cos(t * TURN / 4), 0}, size * 1.75f * round, size * 1.75f * round});
    }
    m.loft(dome, hat, 22);
    for (int i = 0; i < 7; ++i) {
        // Both rings of spots have their middles a hair under the dome: 1.05 sizes out its surface
        // is 0.84 above the rim and the spot 0.83, at 0.7 out they are 0.96 and 0.95. Changing a
        // radius alone would bury the spots or let them float.
        float a = TURN * float(i) / 7 + 0.3f, r = size * (i % 2 ? 1.05f : 0.7f);
        m.ball({std::cos(a) * r, high * 0.85f + size * (i % 2 ? 0.83f : 0.95f), std::sin(a) * r},
               {size * 0.25f, size * 0.12f, size * 0.25f}, c.belly);
    }
}

// --- a wagon with goods under a cloth; `goods` is its colour
void cart(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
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
            // Spokes stand every 90 degrees, at i = 0, 3, 6 and 9, so after the quarter turn of
            // one cycle the wheel looks as at the start and the loop has no jump.
            m.joint = root.moved({side * 15, 9, z}).pitched(move.stride > 0 ? move.t * 90 : 0);
            for (int i = 0; i < 12; ++i) {
                auto rim = [&](int k) {
                    return Vec3{0, std::sin(TURN * float(k) / 12) * 8.4f, std::cos(TURN * float(k) / 12) * 8.4f};
                };
                m.limb(rim(i), rim(i + 1), 1.3f, 1.3f, dark);
                if (i % 3 == 0) m.limb({0, 0, 0}, rim(i), 0.8f, 0.7f, wood);
            }
            m.ball({side, 0, 0}, {2, 2.2f, 2.2f}, iron);
        }
    }
    m.joint = root.moved({0, 34, -6});
    m.limb({0, 0, 0}, {0, 22, 0}, 0.8f, 0.7f, dark);
    m.plate({{0, 21, 0}, {0, 21, -15}, {0, 15, -12 - 2 * wave(move.t)}, {0, 10, -15}, {0, 10, 0}},
            {job.color("flag", "red")});
}

}  // namespace

// The picture's numbers are id * 100 + action, direction and frame. Options: build ("quadruped", "spider", "snake",
// "flyer", "blob", "cart"), those of the build, and the colours coat, belly, dark, accent and eye.
void paintBeast(PaintCanvas &canvas, const PaintJob &job) {
    static const std::unordered_map<std::string_view,
                                    void (*)(ClayModel &, const PaintJob &, const Coat &, const Joint &, const Move &)>
        BUILDS = {{"quadruped", quadruped}, {"spider", spider}, {"snake", snake},
                  {"flyer", flyer},         {"blob", blob},     {"cart", cart}};
    int action = job.number() % 100, direction = job.numbers.size() > 1 ? job.numbers[1] : 3;
    // Loops divide by steps and stop short of 1, which would repeat the first frame: 8 steps end
    // at 0.875. Actions played once divide by steps - 1 and end at 1. The max prevents a division
    // by zero when there is a single step.
    float t = float(job.step) / float(std::max(1, action <= PREPARE ? job.steps : job.steps - 1));
    Move move = moveOf(action, t);
    std::string name = job.options.text("build", "quadruped");
    bool soft = name == "blob" || name == "snake";  // sinks down instead of falling over
    // Turned first and moved after, so that a lunge goes along the creature's own heading.
    // Direction 4 looks along z, and each step is 45 degrees. A fallen creature is lifted by 90 *
    // 0.06 = 5.4, as it lies on its flank then and not on its feet.
    Joint root =
        Joint{}.yawed(float(4 - direction) * 45).moved({0, move.rise + (soft ? 0 : move.fall * 0.06f), move.lunge});
    if (!soft) root = root.rolled(-move.fall);

    ClayModel model;
    auto build = BUILDS.find(name);
    // A name that is not in the table leaves the model empty.
    if (build != BUILDS.end()) build->second(model, job, coatOf(job), root, move);
    drawClay(canvas, job, model);
}

}  // namespace engine
