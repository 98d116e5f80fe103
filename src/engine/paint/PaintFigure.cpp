// People: bodies in their clothes, weapons and cloaks, in eight directions and every action.
//
// A figure's layers are painted apart and drawn over one another in the order clothes, cloak, weapon; each leaves out
// what the body would hide, so the order holds for all directions.
#include "engine/paint/PaintAttire.h"
#include "engine/paint/PaintBeast.h"
#include "engine/paint/PaintCarried.h"
#include "engine/paint/PaintClay.h"
#include "engine/paint/PaintFiend.h"
#include "engine/paint/PaintGear.h"
#include "engine/paint/PaintLight.h"
#include "engine/paint/PaintPose.h"

namespace engine {

namespace {

const Joint UPRIGHT;
constexpr float SEAT = SADDLE * MOUNT_GROWTH;  // of a rider

// Everything that the layers hang on.
struct Body {
    Joint root, trunk, head, leftShoulder, rightShoulder, leftElbow, rightElbow, leftHand, rightHand;
};

constexpr float HIP = 19, NECK = 23, ARM = 8.5f, HEAD = 13.5f;  // the neck above the hip

Body bodyOf(const Pose &p, float facing, const FigureLook &look) {
    Body b;
    Vec3 lies{0, 0, p.fall * 0.36f};  // the middle of a fallen body is where it stood
    b.root = UPRIGHT.yawed(facing).moved(lies).pitched(-p.fall).moved({0, p.rise + (p.rides ? SEAT - HIP + 3 : 0), 0});
    b.trunk = b.root.moved({0, HIP, 0}).yawed(p.twist).pitched(p.lean);
    b.head = b.trunk.moved({0, NECK, 0}).pitched(-p.lean * 0.6f + p.nod).yawed(-p.twist * 0.5f);
    float shoulders = look.brute() ? 13.4f : look.female ? 8.2f : 9.6f;
    auto arm = [&](float side, const Pose::Arm &a, Joint &shoulder, Joint &elbow, Joint &hand) {
        shoulder = b.trunk.moved({side * shoulders, NECK - 5, 0}).rolled(side * a.outward).pitched(-a.forward);
        elbow = shoulder.moved({0, -ARM, 0}).pitched(-a.elbow);
        hand = elbow.moved({0, -ARM, 0});
    };
    arm(-1, p.right, b.rightShoulder, b.rightElbow, b.rightHand);
    arm(1, p.left, b.leftShoulder, b.leftElbow, b.leftHand);
    return b;
}

void addLegs(ClayModel &m, const Body &b, const Pose &p, const FigureLook &look) {
    bool covered = look.cut == "robe" || look.cut == "gown", iron = look.cut == "plate" || look.brute();
    Clay trousers{covered ? lit(look.second, -0.25f) : look.second},
        boots{iron ? lit(look.metal, -0.25f) : lit(look.trim, -0.5f), iron ? 0.5f : 0.f};
    float apart = p.rides ? 9 : look.brute() ? 6.2f : 4.4f, stout = look.brute() ? 1.25f : 1;
    for (float side : {-1.f, 1.f}) {
        float swing = (side < 0 ? p.rightLeg : p.leftLeg) * (covered ? 0.6f : 1);  // a long skirt shortens the step
        m.joint = b.root.moved({side * apart, HIP, 0}).rolled(p.rides ? side * 44 : 0).pitched(p.rides ? -35 : -swing);
        Joint knee = m.joint.moved({0, -8, 0}).rolled(p.rides ? side * -38 : 0);
        knee = knee.pitched(p.rides ? 30 : std::max(0.f, p.knees * (swing < 0 ? 1.3f : 0.4f)));
        m.limb({0, 0, 0}, {0, -8, 0}, covered ? 3.2f : 4.4f * stout, covered ? 2.8f : 3.8f * stout, trousers);
        m.joint = knee;
        m.limb({0, 0, 0}, {0, -6.5f, 0}, covered ? 2.8f : 3.8f * stout, covered ? 2.8f : 3.5f * stout, boots);
        m.ball({0, -8.6f, 1.6f}, {3.6f * stout, 2.7f, 5.2f * stout}, boots);
    }
}

void addSkirt(ClayModel &m, const Body &b, const Pose &p, const FigureLook &look) {
    float stride = std::abs(p.leftLeg - p.rightLeg) * 0.1f, drift = (p.leftLeg + p.rightLeg) * 0.04f;
    m.joint = b.root.moved({0, HIP, 0});
    Clay cloth{look.cloth}, hem{look.trim, 0.2f};
    if (look.cut == "plate") {
        m.loft({{{0, 3, 0}, 8.4f, 6.4f},
                {{0, -2, 0}, 9.8f, 7.8f + stride * 0.3f},
                {{0, -8, drift}, 11, 8.6f + stride * 0.7f}},
               cloth);
        m.loft({{{0, -7, drift}, 11.1f, 8.8f + stride * 0.7f}, {{0, -8.6f, drift}, 11.4f, 9 + stride * 0.7f}}, hem);
        for (float side : {-1.f, 1.f})  // plates over the thighs
            m.ball({side * 8.6f, -2.5f, 1}, {3.6f, 6, 5.6f}, {look.metal, 0.7f});
        return;
    }
    float wide = look.female ? 13.5f : 12.2f, floor = look.cut == "rags" ? -9.f : -15.5f;
    m.loft({{{0, 3, 0}, 7.6f, 6},
            {{0, -3, 0}, 9.2f, 7.6f},
            {{0, floor * 0.6f, drift * 0.6f}, wide * 0.88f, 9 + stride * 0.6f},
            {{0, floor, drift}, wide, 9.6f + stride}},
           cloth, 18);
    m.loft({{{0, floor + 2.2f, drift * 0.9f}, wide * 0.99f, 9.6f + stride * 0.95f},
            {{0, floor - 0.3f, drift}, wide + 0.4f, 10 + stride}},
           hem, 18);
    if (look.cut == "rags") return;
    for (float side : {-1.f, 1.f})  // the ends of the sash
        m.leaf({side * 0.8f, 2, 7},
               {side * (look.cut == "gown" ? 3.2f : 2), floor * 0.55f, 10.4f + stride * 0.7f + drift}, 4, {0, 0.3f, 1},
               side < 0 ? hem : Clay{look.second});
}

// The trunk's outline from the neck down: height above the hip, half width, half depth.
struct Girth {
    float y, rx, rz;
};

std::array<Girth, 6> trunkOf(const FigureLook &look) {
    float chest = look.female ? 8.4f : 9.8f, waist = look.female ? 6.2f : 7.8f;
    if (look.brute()) chest = 13, waist = 8.6f;
    return {{{22, 3.2f, 3},
             {20.5f, chest * 0.78f, 5},
             {16.5f, chest, 6.9f},
             {11, chest * 0.94f, 6.8f},
             {4, waist, 6},
             {-1, waist + 0.8f, 6.4f}}};
}

// A point on the front of the trunk, a little above its surface; `x` goes from -1 to 1.
Vec3 onChest(const std::array<Girth, 6> &trunk, float x, float y, float above) {
    size_t i = 1;
    while (i + 1 < trunk.size() && trunk[i].y > y) ++i;
    const Girth &a = trunk[i - 1], &b = trunk[i];
    float t = std::clamp((a.y - y) / (a.y - b.y), 0.f, 1.f), rx = a.rx + (b.rx - a.rx) * t,
          rz = a.rz + (b.rz - a.rz) * t;
    return {x * (rx + above), y, 0.2f + (rz + above) * std::sqrt(std::max(0.f, 1 - x * x))};
}

// A band laid over the chest along points (x, y).
void sash(ClayModel &m, const std::array<Girth, 6> &trunk, std::initializer_list<Vec2> way, float width,
          const Clay &clay) {
    std::vector<Vec3> points;
    std::vector<Vec2> line(way);
    for (size_t i = 0; i < line.size(); ++i) {
        Vec2 along = line[std::min(i + 1, line.size() - 1)] - line[i ? i - 1 : 0];
        Vec2 side = Vec2{along.y / 9, -along.x * 9} * (width / std::max(0.1f, std::hypot(along.x * 9, along.y)));
        for (float k : {-1.f, 0.f, 1.f})
            points.push_back(onChest(trunk, line[i].x + side.x * k, line[i].y + side.y * k, k == 0 ? 1.1f : 0.5f));
    }
    m.sheet(points, 3, false, clay);
}

void addTrunk(ClayModel &m, const Body &b, const FigureLook &look) {
    m.joint = b.trunk;
    bool plate = look.cut == "plate", bare = look.cut == "bare" || look.brute();
    auto trunk = trunkOf(look);
    Clay coat{plate  ? look.metal
              : bare ? look.skin
                     : look.cloth,
              plate ? 0.8f : 0.f},
        trim{look.trim, 0.6f}, inner{lit(look.second, 0.55f)};
    std::vector<ClayModel::Ring> rings;
    for (const Girth &g : trunk) rings.push_back({{0, g.y, 0.2f}, g.rx, g.rz});
    m.loft(rings, coat, 18);
    float waist = trunk[4].rx;
    m.loft({{{0, 5, 0}, waist + 0.9f, 6.9f}, {{0, 1.2f, 0}, waist + 1.2f, 7.2f}}, trim, 18);  // a belt
    m.ball({0, 3, 7}, {2.4f, 2.1f, 1.1f}, {lit(look.trim, 0.35f), 0.9f});
    if (look.brute()) addChestHarness(m, b.trunk, look);
    if (bare) return;
    if (plate) {
        m.loft({{{0, 22.4f, 0}, 4.4f, 4}, {{0, 19.8f, 0}, 7.6f, 6}}, trim, 16);
        for (float side : {-1.f, 1.f}) {
            sash(m, trunk,
                 {{side * 0.08f, 17.5f},
                  {side * 0.42f, 17},
                  {side * 0.72f, 14.5f},
                  {side * 0.62f, 11},
                  {side * 0.1f, 9.6f}},
                 0.7f, trim);
            sash(m, trunk, {{side * 0.1f, 7.6f}, {side * 0.7f, 8.6f}}, 0.5f, trim);
        }
        m.ball(onChest(trunk, 0, 13.6f, 0), {2.6f, 2.9f, 1.6f}, {look.cloth, 1, 0.25f});
        return;
    }
    float collar = look.cut == "robe" ? 14.5f : 20.6f, open = look.cut == "robe" ? 0.28f : 0.45f;  // below a cape
    sash(m, trunk, {{open, collar}, {0.24f, 13.5f}, {-0.12f, 9}, {-0.28f, 5}}, 1.6f, inner);
    sash(m, trunk, {{-open, collar}, {-0.24f, 13.5f}, {0.12f, 9}, {0.28f, 5}}, 1.7f, trim);
    if (look.cut == "robe") {  // a short cape over the shoulders
        float wide = look.female ? 10.6f : 12;
        m.loft({{{0, 21.8f, 0}, 4.6f, 4.4f}, {{0, 19.6f, 0}, wide * 0.82f, 6.6f}, {{0, 16.2f, 0}, wide, 8}},
               {look.second}, 18);
        m.loft({{{0, 16.6f, 0}, wide + 0.1f, 8.1f}, {{0, 15, 0}, wide + 0.4f, 8.4f}}, trim, 18);
    }
}

void addArms(ClayModel &m, const Body &b, const FigureLook &look) {
    bool wide = look.cut == "robe" || look.cut == "gown", plate = look.cut == "plate";
    const Clay skin{look.skin}, sleeve = wide || plate ? Clay{look.cloth} : skin, metal{look.metal, 0.8f};
    auto arm = [&](const Joint &shoulder, const Joint &elbow, const Joint &hand, float side) {
        if (look.face == "skull" && !wide) return addBoneArm(m, shoulder, elbow, hand, look);
        m.joint = shoulder;
        m.limb({0, 0.5f, 0}, {0, -ARM, 0}, 3.7f, wide ? 4 : 3.2f, sleeve);
        if (plate) {
            m.ball({side * 1.2f, 1, 0}, {5.4f, 4.4f, 5.6f}, metal);
            m.ball({side * 1.8f, 2.6f, 0}, {3.8f, 2.6f, 4}, {look.trim, 0.8f});
        }
        if (look.brute()) m.limb({0, 0, 0}, {0, -ARM, 0}, 5, 4, skin);
        if (look.brute() || look.face == "tyrant") addSpikedShoulder(m, shoulder, look, side);
        m.joint = elbow;
        if (look.brute()) m.limb({0, -ARM * 0.3f, 0}, {0, -ARM * 0.9f, 0}, 4.8f, 4.2f, metal);
        if (wide) {  // open at the hand, with a dark lining
            m.loft({{{0, 0.5f, 0}, 3.9f, 3.9f}, {{0, -ARM * 0.6f, 0}, 4.8f, 4.8f}, {{0, -ARM - 1.5f, 0}, 6, 6}},
                   sleeve);
            m.loft({{{0, -ARM + 3, 0}, 0.1f, 0.1f}, {{0, -ARM + 2, 0}, 4.8f, 4.8f}, {{0, -ARM - 1.2f, 0}, 5.5f, 5.5f}},
                   {lit(look.cloth, -0.55f)});
            m.loft({{{0, -ARM - 0.2f, 0}, 5.9f, 5.9f}, {{0, -ARM - 2.4f, 0}, 6.4f, 6.4f}}, {look.trim});
        } else {
            m.limb({0, 0, 0}, {0, -ARM, 0}, 3.2f, 2.9f, sleeve);
            if (plate) m.limb({0, -ARM * 0.35f, 0}, {0, -ARM * 0.85f, 0}, 3.8f, 3.5f, metal);
        }
        m.joint = hand;
        m.ball({0, -1.6f, 0}, {2.9f, 3.1f, 2.9f}, skin);
        if (look.face == "fiend") addClaws(m, hand);
    };
    arm(b.rightShoulder, b.rightElbow, b.rightHand, -1);
    arm(b.leftShoulder, b.leftElbow, b.leftHand, 1);
}

void addFace(ClayModel &m, const FigureLook &look) {
    const Clay dark = look.eyes.a ? Clay{look.eyes, 0.5f, 1} : Clay{Color::rgb(0x2a1a18)}, white{Color{}, 0, 1};
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 5, 10.4f, 11.5f}, {2, 3.2f, 1.4f}, dark);
        m.ball({side * 5 - 0.7f, 11.8f, 12.7f}, {0.9f, 1.1f, 0.5f}, white);
        m.ball({side * 8, 6.4f, 9.7f}, {2, 1.2f, 1}, {mix(look.skin, Color::rgb(0xf07a6a), 0.45f)});
        if (!look.female)
            m.limb({side * 3, 14.6f, 12.2f}, {side * 7, 15.3f, 10.7f}, 0.65f, 0.5f, {lit(look.hair, -0.2f)});
    }
    m.ball({0, 5.2f, 12}, {1.5f, 0.7f, 0.8f}, {Color::rgb(look.female ? 0xd0483e : 0xa85a48)});
}

void addHead(ClayModel &m, const Body &b, const FigureLook &look) {
    addHorns(m, b.head, look);
    if (look.face == "fiend") return addFiendHead(m, b.head, look);
    if (look.face == "skull") return addSkull(m, b.head, look);
    m.joint = b.head;
    m.limb({0, -2, 0}, {0, 2, 0}, 3, 3, {lit(look.skin, -0.08f)});
    m.ball({0, 11.5f, 0}, {HEAD, HEAD - 0.8f, HEAD - 0.7f}, {look.skin});
    if (look.face == "tyrant") return addTyrantFace(m, b.head, look);
    if (look.face == "rough") return addRoughFace(m, b.head, look);
    addFace(m, look);
    const Clay hair{look.hair, 0.25f}, band{look.trim, 0.8f};
    for (float side : {-1.f, 1.f})
        if (look.bald && look.ears) m.leaf({side * 12, 12, 0}, {side * 19, 16, -2}, 6, {0, 0, 1}, {look.skin});
    if (look.bald) return;
    m.ball({0, 14, -2.6f}, {HEAD + 0.9f, HEAD - 0.4f, HEAD}, hair);
    for (float x : {-10.5f, -6.5f, -2.2f, 2.8f, 6.8f, 10.5f}) {  // strands over the brow
        float round = std::sqrt(std::max(0.f, 1 - x * x / 196));
        m.leaf({x * 0.6f, 21.6f, 10.4f}, {x * 1.06f, 15.6f - 0.34f * std::abs(x), 14 * round}, 7.4f,
               {x * 0.06f, 0.45f, 1}, hair);
    }
    for (float side : {-1.f, 1.f})
        m.limb({side * 12, 13, 1.5f}, {side * 12.2f, look.female ? 1.f : 6.f, 2}, 2.6f, 1.4f, hair);
    if (look.female) {
        for (float side : {-1.f, 1.f})
            m.ball({side * 9, 25, -3}, {4.6f, 4.4f, 4.4f}, hair), m.ball({side * 9, 22, -1.5f}, {3, 1.6f, 3}, band);
        m.limb({0, 10, -11}, {0, -9, -10}, 7, 3.5f, hair);
    } else {
        m.limb({0, 24, -3}, {0, 29, -4}, 3.4f, 3.8f, hair);
        m.loft({{{0, 26.2f, -3.2f}, 3.9f, 3.9f}, {{0, 23.6f, -3}, 4.4f, 4.4f}}, band, 12);
        if (look.cut == "gown") m.limb({0, 27, -7}, {0, 8, -15}, 1.3f, 2, band);
    }
    if (look.cut == "plate") {  // a band with a jewel
        m.loft({{{0, 19.6f, 0}, 13.4f, 13.6f}, {{0, 17.4f, 0}, 14.2f, 14.5f}}, band, 20);
        m.ball({0, 18.4f, 14}, {2.2f, 2.6f, 1.2f}, {look.cloth, 0.9f, 0.3f});
    } else if (look.cut == "robe") {
        m.ball({0, 20.4f, 12.6f}, {1.9f, 1.9f, 1.1f}, {look.trim, 0.9f, 0.3f});
    }
}

void addBody(ClayModel &m, const Body &b, const Pose &p, const FigureLook &look) {
    if (!p.legless) addLegs(m, b, p, look);
    if (look.cut != "bare" && !look.brute() && !p.rides) addSkirt(m, b, p, look);
    addTrunk(m, b, look);
    addArms(m, b, look);
    addHead(m, b, look);
}

Grasp graspOf(const Body &b, const Pose &p, int action, float t) {
    Joint palm = b.rightHand.moved({0, -1.8f, 0}), upright = b.root;
    upright.at = palm.at;
    bool fights = action >= PREPARE && action < PROUD;
    return {palm.pitched(180 - p.grip).rolled(p.splay).yawed(-p.splay), upright, fights, t};
}

// Clothes are numbered by job and, within it, by grade; their colours are those of the gear's icons.
FigureLook lookOf(const PaintJob &job, int id) {
    static const char *const CUTS[] = {"plate", "robe", "gown"};
    int place = std::max(0, id % 1000 - int(job.options.number("first", 3))),
        grades = int(job.options.number("grades", 11));
    GearColors colors = gearColors(place % grades);
    FigureLook look;
    look.female = (id >= 1000 && id < 2000) || job.options.number("female") > 0;
    look.cut = job.options.text("cut", CUTS[place / grades % 3]);
    look.cloth = colors.cloth, look.second = lit(colors.cloth, -0.35f), look.trim = colors.trim,
    look.metal = colors.metal;
    look.skin = Color::rgb(look.female ? 0xffdfc4 : 0xf3c9a2),
    look.hair = Color::rgb(look.female ? 0x3a2420 : 0x2b2022);
    auto set = [&](const char *key, Color &color) {
        if (job.options.has(key)) color = job.color(key, "");
    };
    look.bald = job.options.number("bald") > 0, look.horns = job.options.text("horns");
    look.face = job.options.text("face");
    look.ears = job.options.number("ears", 1) > 0;
    set("eyes", look.eyes), set("cloth", look.cloth), set("second", look.second), set("trim", look.trim),
        set("metal", look.metal), set("skin", look.skin), set("hair", look.hair);
    return look;
}

void addAttireOf(ClayModel &m, const PaintOptions &options, const Joint &head, const FigureLook &look) {
    addAttire(m, head,
              {.beard = options.text("beard"),
               .hat = options.text("hat"),
               .mask = options.has("mask"),
               .hair = look.hair,
               .cloth = look.cloth,
               .trim = look.trim,
               .metal = look.metal});
}

}  // namespace

// The picture's numbers are id * 100 + action, direction and frame. Options: layer ("clothes", "weapon", "cloak"),
// first (the id from which ranks count), rides, female, cut ("plate", "robe", "gown", "rags", "bare", "harness"), bald,
// ears, face, horns, beard, hat, mask, stoop (degrees), arms, holds (a trinket's name), shape, span and light of wings,
// car (its colour), and the colours cloth, second, trim, metal, skin, hair and eyes.
void paintFigure(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &options = job.options;
    int id = int(options.number("id", float(job.number() / 100))),
        action = int(options.number("action", float(job.number() % 100)));
    float facing = options.number("turn") + (job.numbers.size() > 1 ? float(4 - job.numbers[1]) * 45 : 0);
    bool loops = action <= PREPARE;
    float t = float(job.step) / float(std::max(1, loops ? job.steps : job.steps - 1));
    Pose pose = poseOf(action, t);
    if (options.has("rides")) {
        pose.rides = true;
        if (action == WALK || action == RUN) pose.left = pose.right = {52, 8, 40}, pose.twist = 0;
    }
    if (options.has("car")) pose.rise -= SEAT - 14, pose.legless = true;  // he sits in it
    pose.lean += options.number("stoop");
    if (facing > 0 && facing < 90) pose.splay = 0;  // here it is outward that would point at the viewer
    FigureLook look = lookOf(job, id);
    Body body = bodyOf(pose, facing, look);

    ClayModel model;
    std::string layer = options.text("layer", "clothes");
    if (options.has("car")) {
        addRoadster(model, UPRIGHT.yawed(facing), action == WALK || action == RUN ? t * 90 : 0, job.color("car", ""));
    } else if (pose.rides) {  // the mount's back and neck hide the far leg
        model.hidden = true;
        model.joint = UPRIGHT.yawed(facing);
        model.limb({0, SEAT - 13, -12}, {0, SEAT - 13, 13}, 12, 12, {});
        model.limb({0, SEAT - 5, 16}, {0, SEAT + 7, 25}, 8, 9.6f, {});
    }
    model.hidden = layer != "clothes";
    addBody(model, body, pose, look);
    addAttireOf(model, options, body.head, look);
    model.hidden = false;

    // A weapon's number tells its kind and its grade; monsters and posters name both.
    int grades = int(options.number("grades", 16)), weapon = std::max(0, id % 1000 - int(options.number("first", 11)));
    int kind = int(options.number("arms", layer == "weapon" ? float(weapon / grades % 3 + 1) : 0)) - 1;
    int grade = options.has("arms") ? int(options.number("grade")) : weapon % grades;
    Grasp grasp = graspOf(body, pose, action, t);
    if (options.has("holds"))
        addTrinket(model, grasp, options.text("holds"));
    else if (kind >= 0)
        addWeapon(model, grasp, kind, gearColors(grade), std::min(grade, 16));
    if (layer == "cloak" || options.has("wings")) {
        Color color = options.has("wings") ? job.color("wings", "") : job.color("color", "#d8d4c8");
        if (options.text("cut") == "cape")
            addCape(model, body.trunk, t, color);
        else
            addWings(model, body.trunk, t,
                     {.shape = int(options.number("shape", 4)),
                      .span = options.number("span", 1),
                      .color = color,
                      .glow = options.number("light", 0.15f)});
    }
    drawClay(canvas, job, model);
}

}  // namespace engine
