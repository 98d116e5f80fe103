// Beasts on four legs.
#include "engine/paint/PaintBeast.h"

namespace engine {

namespace {

// Their measures, from the options or as an ordinary dog has them.
struct Frame {
    float length = 26, leg = 17, girth = 8, neck = 10, stoop = 45;
    Vec3 rump, chest;  // the ends of the trunk, from its middle

    // A list counts only with its full number of values; otherwise the defaults stay. These put
    // the ends of the trunk at z -9.8 and 9.8, with the chest about 1 higher than the rump.
    explicit Frame(const PaintOptions &options) {
        std::vector<float> body = options.numbers("body"), neckline = options.numbers("neck");
        if (body.size() == 3) length = body[0], leg = body[1], girth = body[2];
        if (neckline.size() == 2) neck = neckline[0], stoop = neckline[1];
        rump = {0, 0, -length / 2 + girth * 0.4f}, chest = {0, girth * 0.12f, length / 2 - girth * 0.4f};
    }
};

// Each leg starts afresh from the trunk joint and changes m.joint on its way down, so the caller
// has to set the joint again afterwards.
void addLegs(ClayModel &m, const PaintOptions &o, const Coat &c, const Frame &f, const Joint &trunk, const Move &move) {
    float thick = o.number("legs", f.girth * 0.36f), half = f.leg * 0.52f;
    for (int i = 0; i < 4; ++i) {
        bool front = i < 2;
        // Legs 0 and 1 are in front, and odd ones on the positive side. The comparison gives 0 and
        // 3 the same phase and 1 and 2 the opposite one, so diagonal pairs move together.
        float side = i % 2 ? 1.f : -1.f, swing = move.stride * wave(move.t + (front == (i % 2 == 0) ? 0.f : 0.5f));
        Vec3 hip{side * f.girth * 0.55f, -f.girth * 0.1f, (front ? 0.5f : -0.5f) * (f.length - f.girth * 0.7f)};
        m.joint = trunk.moved(hip).pitched(-swing);
        m.limb({0, 0, 0}, {0, -half, 0}, thick * 1.35f, thick, c.fur);
        // The rings follow the taper of the upper leg with a slightly larger radius: at 0.45 of
        // its length 1.27 against 1.19 times thick.
        for (float down : {0.45f, 0.85f})
            if (o.has("stripes"))
                m.ball({0, -half * down, 0}, {thick * (1.4f - 0.3f * down), 0.9f, thick * (1.4f - 0.3f * down)},
                       c.dark);
        // Continues from the joint of the upper leg. The limit at 0 lets the knee bend during one
        // half of the swing and keeps it straight in the other: for a swing of 20, a hind knee
        // bends by 16 and a front one not at all.
        m.joint = m.joint.moved({0, -half, 0}).pitched(std::max(0.f, (front ? -1 : 1) * swing) * 0.8f);
        m.limb({0, 0, 0}, {0, -f.leg + half + thick, 0}, thick, thick * 0.85f, o.has("socks") ? c.belly : c.fur);
        Vec3 foot{0, -f.leg + half + thick * 0.5f, thick * 0.3f};
        if (!o.has("claws")) {
            m.ball(foot, {thick * 1.05f, thick * 0.75f, thick * 1.25f}, c.dark);
            continue;
        }
        m.ball(foot, {thick * 1.25f, thick * 0.8f, thick * 1.5f}, c.fur);
        for (float toe : {-0.7f, 0.f, 0.7f}) {
            // The outer toes reach less far forward than the middle one, 1.18 against 1.35 times
            // thick, which rounds the paw.
            Vec3 tip = foot + Vec3{toe * thick, -thick * 0.1f, thick * (1.35f - 0.25f * std::abs(toe))};
            m.ball(tip, {thick * 0.42f, thick * 0.45f, thick * 0.45f}, c.fur);
            m.limb(tip, tip + Vec3{0, -thick * 0.45f, thick * 0.75f}, thick * 0.17f, thick * 0.04f, IVORY);
        }
    }
}

// Expects m.joint to be the trunk.
void addMarks(ClayModel &m, const PaintOptions &o, const Coat &c, const Frame &f) {
    int stripes = int(o.number("stripes"));
    for (int i = 0; i < stripes; ++i) {  // from the spine down the flank, thinner and thinner
        // The small offset shifts the row towards the chest: five stripes lie at 0.025, 0.275 and
        // so on up to 1.025 of the way from the rump.
        float along = (float(i) + 0.1f) / float(stripes - 1), z = f.rump.z + (f.chest.z - f.rump.z) * along;
        // Long and short stripes alternate. The radius grows from 1.02 to 1.08 girths as the trunk
        // grows from 1 to 1.06, so the stripes stay just above the fur.
        float end = i % 2 ? 95 : 125, width = f.length * 0.05f, r = f.girth * (1.02f + 0.06f * along);
        for (float side : {-1.f, 1.f}) {
            std::vector<Vec3> points;
            for (int step = 0; step <= 8; ++step) {
                float t = float(step) / 8, a = end * t * TURN / 360;
                // The taper sets in a little past the middle, at t = 0.55, and brings the width to
                // 0 at the end.
                float half = width * std::min(1.f, 2.2f * (1 - t)) * (0.7f + 0.3f * wave(t * 0.8f));
                float middle = z - f.length * 0.06f * wave(t * 0.7f + (i % 2 ? 0.1f : 0));
                for (float k : {-1.f, 0.f, 1.f}) {
                    // The middle of the stripe is raised by 3 percent, which arches it over the
                    // round body.
                    float above = k == 0 ? r * 1.03f : r;
                    points.push_back(
                        {side * std::sin(a) * above, f.chest.y * along + std::cos(a) * above, middle + k * half});
                }
            }
            // Nine rows of three points; the 3 must match the inner loop.
            m.sheet(points, 3, false, c.dark);
        }
    }
    for (int i = 0; i < 7 && o.has("scales"); ++i) {
        float z = f.rump.z + (f.chest.z - f.rump.z) * float(i) / 6;
        // The scales are rooted at 0.9 girths, inside the trunk, so no gap shows beneath them.
        m.leaf({0, f.girth * 0.9f, z + 1}, {0, f.girth * 1.75f, z - 3}, 4.5f, {1, 0, 0}, c.accent);
    }
}

// Draws from the origin of the joint that the caller has put at the root of the tail. An unknown
// kind gives a small ball.
void addTail(ClayModel &m, const std::string &kind, const Coat &c, float girth, bool rings) {
    if (kind == "hair") {
        m.limb({0, 0, 0}, {0, -2, -5}, 2.6f, 3.2f, c.accent);
        for (float x : {-2.f, 0.f, 2.f})
            m.leaf({x * 0.5f, 1, -4}, {x * 1.4f, -girth * 1.6f, -8}, 6, {x * 0.2f, 0, 1}, c.accent);
    } else if (kind == "flame") {
        for (int i = 0; i < 6; ++i) {
            // Two rows of three flames: the first is tall, the second lower but reaching farther
            // back.
            float x = float(i % 3 - 1), tall = i < 3 ? 1.9f : 1.2f;
            m.leaf({x, 0, -1}, {x * girth * 0.55f, girth * tall - std::abs(x) * 4, -girth * (2 - tall * 0.5f)}, 7,
                   {0, 0.4f, 1}, i % 2 ? c.accent : Clay{lit(c.accent.color, 0.25f), 0.3f});
        }
    } else if (kind == "long") {
        Vec3 last{};
        for (int i = 1; i <= 9; ++i) {  // back, down and up again in a bow
            float t = float(i) / 9;
            // Halfway along, the tail hangs about half a girth below its root; its tip ends 1.1
            // girths above it.
            Vec3 next{0, girth * (1.1f * t * t - 0.8f * wave(t * 0.5f)), -girth * 1.9f * wave(t * 0.3f)};
            // Without rings the last two pieces are thicker and dark, as a tuft. With rings the
            // thickness stays even and the odd pieces are dark as well.
            float thick = rings || i < 8 ? 1.9f : 2.8f;
            m.limb(last, next, thick, thick, i > 7 || (rings && i % 2) ? c.dark : c.fur), last = next;
        }
    } else if (kind == "brush") {
        m.limb({0, 0, 0}, {0, 3, -9}, 1.8f, 4, c.fur);
        m.ball({0, 3.6f, -12}, {3, 3, 4}, c.belly);
    } else {
        m.ball({0, 1, -1}, {2.6f, 2.6f, 2.6f}, c.belly);
    }
}

void addEar(ClayModel &m, const std::string &kind, const Coat &c, float side, float head) {
    if (kind == "round") {
        m.ball({side * head * 0.72f, head * 0.85f, -1}, {head * 0.36f, head * 0.36f, head * 0.2f}, c.fur);
        m.ball({side * head * 0.72f, head * 0.84f, 0}, {head * 0.2f, head * 0.2f, head * 0.14f}, c.belly);
    } else if (kind == "up") {
        m.leaf({side * head * 0.5f, head * 0.6f, -1}, {side * head * 0.8f, head * 1.65f, -1.5f}, head * 0.62f,
               {0, 0, 1}, c.fur);
    } else if (kind == "long") {
        m.leaf({side * head * 0.7f, head * 0.5f, 0}, {side * head * 1.75f, head * 0.3f, -1}, head * 0.6f, {0, 0.5f, 1},
               c.fur);
    }
}

// Draws one of a pair, mirrored by side. "tusk" and "one" match nothing here, since addBeastHead
// draws those itself.
void addHorn(ClayModel &m, const std::string &kind, const Clay &horn, float side, float head) {
    Vec3 root{side * head * 0.4f, head * 0.8f, 0};
    if (kind == "ox") {
        Vec3 bend = root + Vec3{side * 5, 3, 1};
        m.limb(root, bend, 1.9f, 1.5f, horn), m.limb(bend, bend + Vec3{side, 5.5f, 1}, 1.5f, 0.4f, horn);
    } else if (kind == "antler") {
        Vec3 bend = root + Vec3{side * 3, 8, -2};
        m.limb(root, bend, 1.2f, 1, horn), m.limb(bend, bend + Vec3{side * 2.4f, 6, -2}, 1, 0.4f, horn);
        m.limb(bend, bend + Vec3{side * 4.5f, 2.5f, 2}, 0.9f, 0.4f, horn);
        // This tine leaves the stem exactly halfway between root and bend.
        m.limb(root + Vec3{side * 1.5f, 4, -1}, root + Vec3{side * 3, 6, 4}, 0.8f, 0.4f, horn);
    }
}

}  // namespace

void addSaddle(ClayModel &m, Color color, float girth) {
    const Clay leather{color, 0.2f}, gold{Color::rgb(0xe0b04a), 0.9f};
    // Three rows of 13 points along the back, on a circle of girth * thick. The gold edges have
    // the larger factor, so they lie on top of the leather they overlap.
    auto band = [&](float from, float to, float thick, const Clay &clay) {  // over the back, in degrees from its top
        std::vector<Vec3> points;
        for (float z : {-7.f, 0.f, 7.f}) {
            for (int i = 0; i <= 12; ++i) {
                float a = (from + (to - from) * float(i) / 12) * TURN / 360, r = girth * thick;
                points.push_back({std::sin(a) * r, std::cos(a) * r, z});
            }
        }
        // The 13 is the number of points in a row, as the loop above includes both ends.
        m.sheet(points, 13, false, clay);
    };
    band(-86, 86, 1.14f, leather), band(-88, -75, 1.16f, gold), band(75, 88, 1.16f, gold);
    m.ball({0, girth * 1.18f, -4.5f}, {girth * 0.55f, 2, 2.2f}, gold);
}

void addBeastHead(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &joint, const Move &move) {
    const PaintOptions &o = job.options;
    // The special faces get the joint passed on and draw the whole head; the options read below
    // count for the general one alone.
    if (o.text("face") == "cat") return addCatHead(m, job, c, joint, move);
    if (o.text("face") == "horse") return addHorseHead(m, job, c, joint, move);
    if (o.text("face") == "dragon") return addDragonHead(m, job, c, joint, move);
    float head = o.number("head", 6.5f), snout = o.number("snout", 5), muzzle = o.number("muzzle", head * 0.55f);
    std::string ears = o.text("ears", "up"), horns = o.text("horns");
    m.joint = joint;
    for (int i = 0; i < 14 && o.has("ruff"); ++i) {
        Vec2 way = around(TURN * float(i) / 14) * head;
        m.leaf({way.x * 0.6f, way.y * 0.6f, -1}, {way.x * 1.75f, way.y * 1.75f, -3}, head * 0.95f, {0, 0, 1},
               i % 2 ? c.accent : Clay{lit(c.accent.color, 0.12f)});
    }
    m.ball({0, 0, 0}, {head, head * 0.95f, head}, c.fur);
    // The snout lengthens the muzzle forwards: with the defaults, its end is at y -2.6 and z 8.6.
    Vec3 nose{0, -head * 0.4f, head * 0.55f + snout};
    m.limb({0, -head * 0.25f, head * 0.4f}, nose, muzzle * 1.1f, muzzle, c.belly);
    m.ball(nose + Vec3{0, muzzle * 0.5f, muzzle * 0.8f}, {muzzle * 0.55f, muzzle * 0.4f, muzzle * 0.4f}, c.dark);
    addEyes(m, c, {head * 0.58f, head * 0.22f, head * 0.8f}, head * 0.24f);

    for (float side : {-1.f, 1.f}) {
        addEar(m, ears, c, side, head);
        addHorn(m, horns, c.accent, side, head);
        Vec3 lip = nose + Vec3{side * muzzle * 0.8f, head * 0.15f, -head * 0.15f};
        if (horns == "tusk")
            m.limb(lip, lip + Vec3{side * muzzle * 0.4f, head * 0.6f, 1}, 1, 0.3f, {Color::rgb(0xf4ecd8)});
    }
    // Outside the loop, as a single horn stands in the middle.
    if (horns == "one") m.limb({0, head * 0.7f, head * 0.5f}, {0, head * 2.2f, head * 0.9f}, 1.5f, 0.3f, c.accent);
}

void buildQuadruped(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    const PaintOptions &o = job.options;
    Frame f(o);
    // The root is on the ground, so the trunk is lifted by the length of the legs.
    Joint trunk = root.moved({0, f.leg, 0}).pitched(-move.rear * 0.5f);
    addLegs(m, o, c, f, trunk, move);

    // addLegs has left the joint at a foot; trunk, belly, marks and saddle need the one of the
    // trunk.
    m.joint = trunk;
    m.limb(f.rump, f.chest, f.girth, f.girth * 1.06f, c.fur);
    if (o.has("claws"))  // strong shoulders and haunches
        for (float side : {-1.f, 1.f})
            for (float z : {f.chest.z, f.rump.z})
                m.ball({side * f.girth * 0.42f, -f.girth * 0.1f, z}, {f.girth * 0.63f, f.girth * 0.9f, f.girth * 0.8f},
                       c.fur);
    // Narrower than the trunk but set lower, so that the belly shows along the underside, about a
    // tenth of a girth below the fur, and stays hidden at the sides.
    m.limb(f.rump + Vec3{0, -f.girth * 0.32f, 2}, f.chest + Vec3{0, -f.girth * 0.36f, 1}, f.girth * 0.78f,
           f.girth * 0.8f, c.belly);
    addMarks(m, o, c, f);
    if (o.has("saddle")) addSaddle(m, job.color("saddle", ""), f.girth);

    // The tail gets a joint of its own, above and behind the rump, so its wagging doesn't turn the
    // body.
    m.joint = trunk.moved(f.rump + Vec3{0, f.girth * 0.45f, -f.girth * 0.75f}).yawed(12 * wave(move.t));
    addTail(m, o.text("tail", "long"), c, f.girth, o.has("stripes"));

    // The neck stoops; the head keeps level.
    float head = o.number("head", 6.5f);
    Joint nape =
        trunk.moved(f.chest + Vec3{0, f.girth * 0.4f, f.girth * 0.35f}).pitched(f.stoop - move.rear - move.bite * 12);
    m.joint = nape;
    m.limb({0, 0, 0}, {0, f.neck, 0}, f.girth * 0.66f, head * 0.72f, c.fur);
    // The mane lies in the joint of the neck and so must be drawn before the head changes it.
    for (int i = 0; i < 6 && o.has("mane"); ++i) {
        float y = f.neck * float(i) / 5;
        m.leaf({0, y + 1, -f.girth * 0.3f}, {0, y + 3, -f.girth * 0.55f - 7}, 6.5f, {1, 0, 0}, c.accent);
    }
    // Takes back the stoop that the nape has added: at rest 45 - 45 + 6 leaves the head tilted by
    // 6 degrees, and a different stoop gives the same. A change to the pitch of the nape needs its
    // counterpart here.
    float level = -f.stoop + move.rear * 0.5f + 6 + move.bite * 10;
    addBeastHead(m, job, c, nape.moved({0, f.neck + head * 0.4f, 0}).pitched(level), move);
}

}  // namespace engine
