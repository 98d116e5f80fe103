// People: bodies in their clothes, weapons and cloaks, in eight directions and every action.
//
// A figure's layers are painted apart and drawn over one another in the order clothes, cloak, weapon; each leaves out
// what the body would hide, so the order holds for all directions.
#include "engine/paint/PaintFigure.h"

#include "engine/paint/PaintAttire.h"
#include "engine/paint/PaintBeast.h"
#include "engine/paint/PaintCarried.h"
#include "engine/paint/PaintClay.h"
#include "engine/paint/PaintGear.h"
#include "engine/paint/PaintLight.h"
#include "engine/paint/PaintPose.h"

namespace engine {

namespace {

const Joint UPRIGHT;
constexpr float HIP = 19, NECK = 23;  // the neck above the hip

const FigureDress &dressOf(const FigureLook &look) {
    static const std::unordered_map<std::string, const FigureDress *> DRESSES = {
        {"plate", &PLATE}, {"robe", &ROBE}, {"vestment", &VESTMENT}, {"gown", &GOWN},
        {"rags", &RAGS},   {"bare", &BARE}, {"harness", &HARNESS}};
    auto found = DRESSES.find(look.cut);
    return found == DRESSES.end() ? BARE : *found->second;
}

// Everything that the layers hang on.
struct Body {
    Joint root, trunk, head;
    FigureArm left, right;
};

Body bodyOf(const Pose &p, float facing, const FigureLook &look) {
    Body b;
    Vec3 lies{0, 0, p.fall * 0.36f};  // the middle of a fallen body is where it stood
    b.root = UPRIGHT.yawed(facing).moved(lies).pitched(-p.fall).moved({0, p.rise + (p.rides ? 3 - HIP : 0), 0});
    b.trunk = b.root.moved({0, HIP, 0}).yawed(p.twist).pitched(p.lean);
    b.head = b.trunk.moved({0, NECK, 0}).pitched(-p.lean * 0.6f + p.nod).yawed(-p.twist * 0.5f);
    const float shoulders = look.cut == "harness" ? 13.4f : look.female ? 8.2f : 9.6f;
    auto arm = [&](float side, const Pose::Arm &a) {
        Joint shoulder = b.trunk.moved({side * shoulders, NECK - 5, 0}).rolled(side * a.outward).pitched(-a.forward);
        Joint elbow = shoulder.moved({0, -ARM, 0}).pitched(-a.elbow);
        return FigureArm{shoulder, elbow, elbow.moved({0, -ARM, 0}), side};
    };
    b.right = arm(-1, p.right);
    b.left = arm(1, p.left);
    return b;
}

void addLegs(ClayModel &m, const Body &b, const Pose &p, const FigureLook &look) {
    const bool covered = dressOf(look).covers, brute = look.cut == "harness", iron = look.cut == "plate" || brute;
    const Clay trousers{covered ? lit(look.second, -0.25f) : look.second},
        boots{iron ? lit(look.metal, -0.25f) : lit(look.trim, -0.5f), iron ? 0.5f : 0.f};
    float apart = p.rides ? 9 : brute ? 6.2f : 4.4f, stout = brute ? 1.25f : 1;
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

Trunk trunkOf(const FigureLook &look) {
    const bool brute = look.cut == "harness";
    float chest = brute ? 13 : look.female ? 8.4f : 9.8f, waist = brute ? 8.6f : look.female ? 6.2f : 7.8f;
    return {{{22, 3.2f, 3},
             {20.5f, chest * 0.78f, 5},
             {16.5f, chest, 6.9f},
             {11, chest * 0.94f, 6.8f},
             {4, waist, 6},
             {-1, waist + 0.8f, 6.4f}}};
}

void addTrunk(ClayModel &m, const Body &b, const FigureLook &look) {
    const FigureDress &dress = dressOf(look);
    const bool plate = look.cut == "plate", bare = !dress.skirt;
    const Trunk trunk = trunkOf(look);
    const float waist = trunk[4].rx;
    m.joint = b.trunk;
    std::vector<ClayModel::Ring> rings;
    for (const Girth &g : trunk) rings.push_back({{0, g.y, 0.2f}, g.rx, g.rz});
    m.loft(rings, plate ? Clay{look.metal, 0.8f} : Clay{bare ? look.skin : look.cloth}, 18);
    m.loft({{{0, 5, 0}, waist + 0.9f, 6.9f}, {{0, 1.2f, 0}, waist + 1.2f, 7.2f}}, {look.trim, 0.6f}, 18);  // a belt
    m.ball({0, 3, 7}, {2.4f, 2.1f, 1.1f}, {lit(look.trim, 0.35f), 0.9f});
    if (dress.top) dress.top(m, look, trunk);
}

void addArm(ClayModel &m, const FigureArm &arm, const FigureLook &look) {
    const FigureDress &dress = dressOf(look);
    if (look.face == "skull" && !dress.covers) return addBoneArm(m, look, arm);
    dress.sleeve(m, look, arm);
    if (look.face == "tyrant") addSpikedShoulder(m, look, arm);
    m.joint = arm.hand;
    m.ball({0, -1.6f, 0}, {2.9f, 3.1f, 2.9f}, {look.skin});
    if (look.face == "fiend") addClaws(m, arm.hand);
}

void addHead(ClayModel &m, const Body &b, const FigureLook &look) {
    static const std::unordered_map<std::string, FigureHead *> FACES = {
        {"fiend", addFiend}, {"skull", addSkull}, {"rough", addRuffian}, {"tyrant", addTyrant}};
    addHorns(m, b.head, look);
    if (auto face = FACES.find(look.face); face != FACES.end()) return face->second(m, b.head, look);
    addPerson(m, b.head, look);
    if (auto *headdress = dressOf(look).headdress; headdress && !look.bald) headdress(m, look);
}

void addBody(ClayModel &m, const Body &b, const Pose &p, const FigureLook &look) {
    if (!p.legless) addLegs(m, b, p, look);
    if (auto *skirt = dressOf(look).skirt; skirt && !p.rides) {
        m.joint = b.root.moved({0, HIP, 0});
        skirt(m, look, {std::abs(p.leftLeg - p.rightLeg) * 0.1f, (p.leftLeg + p.rightLeg) * 0.04f});
    }
    addTrunk(m, b, look);
    addArm(m, b.right, look);
    addArm(m, b.left, look);
    addHead(m, b, look);
}

Grasp graspOf(const Body &b, const Pose &p, int action, float t) {
    Joint palm = b.right.hand.moved({0, -1.8f, 0}), upright = b.root;
    upright.at = palm.at;
    bool fights = action >= PREPARE && action < PROUD;
    return {palm.pitched(180 - p.grip).rolled(p.splay).yawed(-p.splay), upright, fights, t};
}

// Clothes are numbered by job and, within it, by grade; their colours are those of the gear's icons.
FigureLook lookOf(const PaintJob &job, int id) {
    static const char *const CUTS[] = {"plate", "robe", "vestment"};
    int place = std::max(0, id % 1000 - int(job.options.number("first", 3))),
        grades = int(job.options.number("grades", 11));
    FigureLook look;
    look.female = (id >= 1000 && id < 2000) || job.options.number("female") > 0;
    look.cut = job.options.text("cut", CUTS[place / grades % 3]);
    const GearColors plain = gearColors(place % grades),
                     colors = look.cut == "vestment" ? vestmentColors(plain) : plain;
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

bool isBelow(std::string_view folder, std::string_view name) {
    return name.find(folder) != name.npos;
}

}  // namespace

// The picture's numbers are id * 100 + action, direction and frame. In the folder "riding" somebody sits on a saddle at
// the picture's foot, in "driving" on the seat of a car. Options: layer ("clothes", "weapon", "cloak"),
// first (the id from which ranks count), female, cut ("plate", "robe", "gown", "rags", "bare", "harness"), bald,
// ears, face, horns, beard, hat, mask, stoop (degrees), arms, holds (a trinket's name), shape, span and light of wings,
// and the colours cloth, second, trim, metal, skin, hair and eyes.
void paintFigure(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &options = job.options;
    int id = int(options.number("id", float(job.number() / 100))),
        action = int(options.number("action", float(job.number() % 100)));
    float facing = options.number("turn") + (job.numbers.size() > 1 ? float(4 - job.numbers[1]) * 45 : 0);
    bool loops = action <= PREPARE;
    float t = float(job.step) / float(std::max(1, loops ? job.steps : job.steps - 1));
    Pose pose = poseOf(action, t);
    const bool rides = isBelow("riding/", job.name), drives = isBelow("driving/", job.name);
    pose.rides = rides || drives;
    pose.legless = drives;
    if (pose.rides && (action == WALK || action == RUN)) pose.left = pose.right = {52, 8, 40}, pose.twist = 0;
    pose.lean += options.number("stoop");
    if (facing > 0 && facing < 90) pose.splay = 0;  // here it is outward that would point at the viewer
    FigureLook look = lookOf(job, id);
    Body body = bodyOf(pose, facing, look);

    ClayModel model;
    std::string layer = options.text("layer", "clothes");
    model.hidden = true;  // what he sits on hides his far leg
    model.joint = UPRIGHT.yawed(facing);
    if (drives) addRoadster(model, model.joint.moved({0, -CAR_SEAT, 0}), 0, {});
    if (rides) {
        model.limb({0, -13, -12}, {0, -13, 13}, 12, 12, {});
        model.limb({0, -5, 16}, {0, 7, 25}, 8, 9.6f, {});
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
