// Things in a figure's hand.
#include "engine/paint/PaintCarried.h"
#include "engine/paint/PaintLight.h"

namespace engine {

// Builds the clay shapes for what a figure holds. addWeapon makes a weapon from a kind number,
// while addTrinket looks up a builder by name and runs it. The builders work in the space of the
// model's joint, where y runs along the held thing and the hand is near 0. That joint is shared
// state: it has to be set before the shapes it should carry, and it stays set afterwards. Rank
// lengthens a blade by 1.5% a step, so rank 10 turns a height of 34 into 39.1, while hilt and
// staff keep their size.
void addWeapon(ClayModel &m, const Grasp &grasp, int kind, const GearColors &colors, int rank) {
    m.joint = grasp.weapon;
    const Clay metal{colors.metal, 1, 0.15f}, trim{colors.trim, 0.8f}, grip{lit(colors.cloth, -0.3f)},
        stone{colors.jewel, 1, 0.6f};
    float size = 1 + 0.015f * float(rank);
    auto blade = [&](std::initializer_list<std::array<float, 3>> profile,
                     float thick) {  // height, place and width of each row
        std::vector<ClayModel::Ring> rings;
        // A row no wider than 0.5 gets a thickness of 0.1 instead of thick, which closes the tip
        // to a point.
        for (auto [y, z, width] : profile) rings.push_back({{0, y * size, z}, width > 0.5f ? thick : 0.1f, width});
        // The rows are listed from hilt to tip, but the lofts here are given from top to bottom,
        // so the order has to be turned round.
        std::reverse(rings.begin(), rings.end());
        m.loft(rings, metal, 8);
    };
    if (kind == 1) {
        m.limb({0, -16, 0}, {0, 24, 0}, 1.2f, 1.3f, {lit(colors.trim, -0.3f)});
        for (float y : {-15.f, 6.f, 20.f}) m.ball({0, y, 0}, {2, 1.5f, 2}, metal);
        // Two prongs, mirrored in z, bow out to 5 and close in to 3.4, and so hold the stone of
        // radius 3.6 between them. The comma makes both limbs the body of the loop.
        for (float side : {-1.f, 1.f})
            m.limb({0, 23, side}, {0, 29, side * 5}, 1.2f, 1, metal),
                m.limb({0, 29, side * 5}, {0, 35, side * 3.4f}, 1, 0.4f, metal);
        m.ball({0, 29.5f, 0}, {3.6f, 3.6f, 3.6f}, stone);
        return;
    }
    m.limb({0, -5, 0}, {0, 2, 0}, 1.2f, 1.2f, grip);
    m.ball({0, -5.6f, 0}, {1.7f, 1.7f, 1.7f}, trim);
    m.ball({0, 2.6f, 0}, {1.8f, 1.1f, kind == 0 ? 4.2f : 3.4f}, trim);
    m.ball({0, 2.8f, 0}, {2.2f, 1.4f, 1.6f}, stone);
    if (kind == 0)
        blade({{3, 0, 2}, {10, 0.4f, 2.6f}, {20, 0.5f, 3.5f}, {27, -0.6f, 3.2f}, {31, -2, 1.8f}, {34, -3.6f, 0.2f}},
              0.9f);
    else
        blade({{3, 0, 1.7f}, {16, 0, 1.7f}, {30, 0, 1.5f}, {35, 0, 0.1f}}, 0.9f);
}

namespace {

const Clay BAMBOO{Color::rgb(0xc8974a)}, GOLD{Color::rgb(0xe0ab45), 0.8f}, RED{Color::rgb(0xe03a24), 0.5f, 0.15f};

// Open, with a plum blossom on both sides. In a fight it cuts with its edge.
void addFan(ClayModel &m, const Grasp &grasp) {
    m.joint = grasp.fights ? grasp.weapon.yawed(60) : grasp.upright.yawed(-25).rolled(18).pitched(-12);
    constexpr int FOLDS = 14;
    constexpr float OPEN = 68 * TURN / 360, INNER = 8, OUTER = 21;
    // share runs from 0 to 1 across the fan and becomes an angle of -68 to 68 degrees from
    // straight up: 0.5 gives (0, reach), and 1 leans furthest towards +x.
    auto at = [](float share, float reach, float z) {
        float angle = (share * 2 - 1) * OPEN;
        return Vec3{std::sin(angle) * reach, std::cos(angle) * reach, z};
    };
    std::vector<Vec3> paper;
    // Two rows of 15 points, outer edge first, so the sheet needs FOLDS + 1 as its row length.
    // Neighbouring points lie on opposite sides of the plane by 5% of the reach, 1.05 outside and
    // 0.4 inside, so the pleats flatten towards the hand.
    for (float reach : {OUTER, INNER})
        for (int i = 0; i <= FOLDS; ++i) paper.push_back(at(float(i) / FOLDS, reach, (i % 2 ? 0.05f : -0.05f) * reach));
    m.sheet(paper, FOLDS + 1, false, {Color::rgb(0xffdfe7), 0, 0.2f});
    // The sticks end at 9, one past the paper's inner edge at 8, so that no gap shows between
    // them.
    for (float share : {0.f, 0.25f, 0.5f, 0.75f, 1.f})
        m.limb({0, 0, 0}, at(share, INNER + 1, 0), 0.8f, 0.8f, {Color::rgb(0x9a4436)});
    for (float side : {-1.f, 1.f}) {
        for (int i = 0; i < 5; ++i) {
            Vec2 petal = around(TURN * float(i) / 5) * 2.6f;
            m.ball({petal.x, 14.5f + petal.y, side * 0.9f}, {1.8f, 1.8f, 0.7f}, {Color::rgb(0xe8447e), 0, 0.3f});
        }
        m.ball({0, 14.5f, side * 1.4f}, {1.3f, 1.3f, 0.7f}, {Color::rgb(0xffe04a), 0, 0.5f});
    }
}

// Open over the shoulder; folded to strike.
void addUmbrella(ClayModel &m, const Grasp &grasp) {
    const Clay paper{Color::rgb(0x4aa870), 0.1f}, rib{Color::rgb(0x2a7450)};
    m.joint = grasp.fights ? grasp.weapon : grasp.upright.pitched(-46).rolled(-12);
    float top = grasp.fights ? 34.f : 50.f;
    m.limb({0, -6, 0}, {0, top, 0}, 1.1f, 1.1f, BAMBOO);
    m.ball({0, top + 0.5f, 0}, {1.7f, 2, 1.7f}, GOLD);
    if (grasp.fights)
        return m.loft({{{0, top, 0}, 0.8f, 0.8f}, {{0, 14, 0}, 3.2f, 3.2f}, {{0, 9, 0}, 2.2f, 2.2f}}, paper, 8);
    // x is the radius and y the drop from the top: with a top of 50 the rim lies at radius 25 and
    // height 37. Paper and ribs both read this table, so they stay together when it changes.
    constexpr std::array<Vec2, 4> PROFILE{{{1, -0.5f}, {8, -2.5f}, {17, -6.5f}, {25, -13}}};
    std::vector<ClayModel::Ring> rings;
    for (Vec2 ring : PROFILE) rings.push_back({{0, top + ring.y, 0}, ring.x, ring.x});
    m.loft(rings, paper, 16);
    for (int i = 0; i < 8; ++i) {
        Vec2 way = around(TURN * float(i) / 8);
        for (size_t k = 1; k < PROFILE.size(); ++k) {
            Vec2 a = PROFILE[k - 1], b = PROFILE[k];
            m.limb({way.x * a.x, top + a.y, way.y * a.x}, {way.x * b.x, top + b.y, way.y * b.x}, 0.6f, 0.6f, rib);
        }
    }
}

// From the end of a rod it hangs straight down, and swings a little.
void hangFromRod(ClayModel &m, const Grasp &grasp) {
    constexpr float ROD = 20;
    Joint rod = grasp.fights ? grasp.weapon : grasp.upright.rolled(34).pitched(48);
    m.joint = rod;
    m.limb({0, -5, 0}, {0, ROD, 0}, 1.1f, 0.8f, BAMBOO);
    Vec3 end = rod.apply({0, ROD, 0});
    // The cord takes its direction from the upright joint and its origin from the rod's end.
    // Callers rely on m.joint being left like this: what they add below y = 0 hangs there and
    // swings along. The swing goes from -7 to 7 and repeats when t grows by 1.
    m.joint = grasp.upright.rolled(7 * std::sin(grasp.t * TURN));
    m.joint.at = end;
    m.limb({0, 0, 0}, {0, -4, 0}, 0.5f, 0.5f, RED);
}

void addTassel(ClayModel &m, float y, const Clay &clay) {
    m.loft({{{0, y, 0}, 0.8f, 0.8f}, {{0, y - 5, 0}, 2, 2}}, clay, 6);
}

void addLamp(ClayModel &m, const Grasp &grasp) {
    // This has to come first, because it leaves the joint that the lamp hangs from. The cord ends
    // at -4 and the roof starts at -3, so the two overlap.
    hangFromRod(m, grasp);
    m.loft({{{0, -3, 0}, 1, 1}, {{0, -5.5f, 0}, 4, 4}, {{0, -7, 0}, 8.5f, 8.5f}}, GOLD, 6, true);
    m.loft({{{0, -7, 0}, 5.6f, 5.6f}, {{0, -16, 0}, 6.2f, 6.2f}}, {Color::rgb(0x5ac4f4), 0.4f, 0.7f}, 6);
    m.loft({{{0, -16, 0}, 7, 7}, {{0, -18, 0}, 5.4f, 5.4f}, {{0, -18.2f, 0}, 0.1f, 0.1f}}, GOLD, 6, true);
    addTassel(m, -18, RED);
}

void addLantern(ClayModel &m, const Grasp &grasp) {
    hangFromRod(m, grasp);
    m.ball({0, -11, 0}, {8.2f, 6.8f, 8.2f}, {Color::rgb(0xf0442a), 0.2f, 0.45f});
    // The ball reaches from -4.2 to -17.8; these collars, 2 high, cover its two ends, and the
    // tassel starts where the lower one stops.
    for (float y : {-4.6f, -17.4f}) m.loft({{{0, y + 1, 0}, 3.8f, 3.8f}, {{0, y - 1, 0}, 3.8f, 3.8f}}, GOLD, 10);
    addTassel(m, -18.4f, GOLD);
}

// Sugared haws on a stick.
void addHaws(ClayModel &m, const Grasp &grasp) {
    m.joint = grasp.weapon;
    m.limb({0, -6, 0}, {0, 33, 0}, 1, 0.7f, BAMBOO);
    for (float y : {10.f, 18.5f, 27.f}) m.ball({0, y, 0}, {4.8f, 4.6f, 4.8f}, {Color::rgb(0xe02a1c), 1, 0.15f});
}

void addSnowman(ClayModel &m, const Grasp &grasp) {
    m.joint = grasp.fights ? grasp.weapon.yawed(90) : grasp.upright.rolled(12).pitched(6);
    const Clay snow{Color::rgb(0xf4faff), 0, 0.25f}, twig{Color::rgb(0x7a4a2a)}, coal{Color::rgb(0x1c1822)},
        hat{Color::rgb(0x3f5f9a)};
    m.limb({0, -18, 0}, {0, 14, 0}, 1.3f, 1.3f, twig);
    m.ball({0, 18, 0}, {7, 6.4f, 7}, snow);
    m.ball({0, 28, 0}, {5.4f, 5, 5.4f}, snow);
    // The lower ball ends at 24.4 and the head begins at 23, so a scarf from 22.8 to 24.8 hides
    // where they meet.
    m.loft({{{0, 24.8f, 0}, 4.6f, 4.6f}, {{0, 22.8f, 0}, 5.6f, 5.6f}}, RED, 12);
    m.limb({2.5f, 23.5f, 5}, {3.5f, 17.5f, 7.2f}, 1.2f, 1.3f, RED);
    m.limb({0, 27.5f, 5}, {0, 27, 9}, 1.1f, 0.3f, {Color::rgb(0xf08a24)});
    m.loft({{{0, 37.5f, 0}, 0.1f, 0.1f}, {{0, 37.4f, 0}, 4.6f, 4.6f}, {{0, 31.5f, 0}, 4, 4}}, hat, 10);
    m.loft({{{0, 32, 0}, 3.8f, 3.8f}, {{0, 31.4f, 0}, 6.2f, 6.2f}}, hat, 10);
    for (float side : {-1.f, 1.f}) {
        m.ball({side * 2, 29.4f, 4.7f}, {0.9f, 1, 0.7f}, coal);
        m.limb({side * 5.5f, 20, 1}, {side * 12, 24, 1}, 0.8f, 0.5f, twig);
    }
}

// It stands on the ground, wherever the hand is.
void addCane(ClayModel &m, const Grasp &grasp) {
    m.joint = grasp.upright;
    // The ground lies below the hand by the hand's own height, so a hand at 20 puts the tip at
    // -19, one above the ground. For hands lower than 6 the tip stays at -5, which keeps the cane
    // from shrinking away.
    m.limb({0, 9, 0}, {0, 1 - std::max(6.f, grasp.upright.at.y), 3}, 1.4f, 1, {Color::rgb(0x8a5a34)});
    m.limb({0, 9, 0}, {0, 12, 4}, 1.7f, 2, {Color::rgb(0x8a5a34)});
}

}  // namespace

void addTrinket(ClayModel &m, const Grasp &grasp, const std::string &name) {
    // Built once, on the first call. A new trinket needs a builder and an entry here; a name that
    // is not in the table adds nothing to the model.
    static const std::unordered_map<std::string, void (*)(ClayModel &, const Grasp &)> TRINKETS = {
        {"fan", addFan},   {"umbrella", addUmbrella}, {"lamp", addLamp}, {"lantern", addLantern},
        {"haws", addHaws}, {"snowman", addSnowman},   {"cane", addCane}};
    if (auto found = TRINKETS.find(name); found != TRINKETS.end()) found->second(m, grasp);
}

}  // namespace engine
