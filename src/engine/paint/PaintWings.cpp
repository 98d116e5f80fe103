// Wings and capes.
#include "engine/paint/PaintCarried.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// Feathers side by side, from the uppermost to the lowest.
struct Row {
    // At least 2, since addRow divides by count - 1.
    int count;
    float from, to;  // their angles above the horizon, in degrees
    // `longest` belongs to the feather at `from`, `shortest` to the one at `to`; those between are
    // interpolated.
    float longest, shortest, width;
    float forward;  // nearer rows hide the roots of those behind
    float light;    // how much lighter than the wing's colour
};

void addRow(ClayModel &m, float side, const Row &row, const WingLook &look) {
    for (int i = 0; i < row.count; ++i) {
        // `share` runs from 0 at the uppermost feather to 1 at the lowest and drives angle, length
        // and root alike. In the first row of addDown the third feather has share 0.4, so its
        // angle is 66 - 116 * 0.4 = 19.6 degrees and its length 20 - 8 * 0.4 = 16.8.
        float share = float(i) / float(row.count - 1), angle = (row.from + (row.to - row.from) * share) * TURN / 360,
              length = row.longest + (row.shortest - row.longest) * share;
        // `side` is -1 or 1 and mirrors x. The roots slide from (9, 8) down to (1.5, -2.5), close
        // to the limb of addShoulder.
        Vec3 root{side * (9 - 7.5f * share), 8 - 10.5f * share, row.forward};
        Vec3 tip = root + Vec3{side * std::cos(angle), std::sin(angle), -0.08f} * length;
        // Every second feather is a little darker, so that neighbours stay distinct.
        m.leaf(root, tip, row.width, {0, 0, 1}, {lit(look.color, row.light - 0.08f * float(i % 2)), 0.4f, look.glow});
    }
}

void addShoulder(ClayModel &m, float side, const WingLook &look, float thick) {
    m.limb({0, -2, 1}, {side * 10, 9.5f, 1.6f}, thick * 0.75f, thick, {lit(look.color, 0.35f), 0.4f, look.glow});
}

// Short and round, as of a young bird.
void addDown(ClayModel &m, float side, const WingLook &look) {
    addRow(m, side, {6, 66, -50, 20, 12, 8.5f, -0.5f, 0}, look);
    addRow(m, side, {5, 62, -40, 12, 8, 7, 1.2f, 0.25f}, look);
    addShoulder(m, side, look, 2.8f);
}

// Spread wide, with long pinions.
void addPinions(ClayModel &m, float side, const WingLook &look) {
    // The rearmost row is the longest; the nearer ones are shorter and lighter, so the tips behind
    // them remain in sight.
    addRow(m, side, {8, 64, -66, 36, 15, 7.5f, -1, -0.1f}, look);
    addRow(m, side, {6, 58, -56, 22, 10, 7, 0.6f, 0.12f}, look);
    addRow(m, side, {4, 50, -34, 12, 8, 7, 1.8f, 0.4f}, look);
    addShoulder(m, side, look, 3.2f);
}

// Blades of light that float apart from one another.
void addBlades(ClayModel &m, float side, const WingLook &look) {
    constexpr int BLADES = 6;
    const Clay edge{lit(look.color, 0.55f), 1, 0.6f}, core{lit(look.color, -0.12f), 0.8f, 0.35f};
    for (int i = 0; i < BLADES; ++i) {
        // The angles fall by 27 degrees: 76, 49, 22, -5, -32, -59. The second blade breaks the
        // even shortening and is the longest: 37, 41, 28.6, 24.4, 20.2, 16.
        float angle = (76 - 27 * float(i)) * TURN / 360, length = i == 1 ? 41 : 37 - 4.2f * float(i);
        Vec3 way{side * std::cos(angle), std::sin(angle), 0}, across{-way.y, way.x, 0};
        // Five units along its own direction separate the blade from the body, and the growing
        // step back in z keeps neighbours out of one plane.
        Vec3 root = Vec3{side * (9 - 1.2f * float(i)), 7 - 1.9f * float(i), -0.4f * float(i)} + way * 5;
        // A four-cornered plate, widest at 36 percent of the length. `from` cuts both ends by the
        // same amount, so the core with 4 stays within the edge plate.
        auto blade = [&](float from, float width, float z, const Clay &clay) {
            Vec3 near{0, 0, z};
            m.plate({root + way * from + near, root + way * (length * 0.36f) + across * width + near,
                     root + way * (length - from) + near, root + way * (length * 0.36f) - across * width + near},
                    clay);
        };
        // The core lies half a unit before and behind the edge plate, so it shows from both sides
        // with the edge as a border.
        blade(0, 5.2f, 0, edge);
        blade(4, 2.8f, 0.5f, core), blade(4, 2.8f, -0.5f, core);
    }
    m.ball({side * 8, 6, 1}, {4, 4, 2.4f}, edge);
    addShoulder(m, side, look, 2.4f);
}

// A phoenix: two tiers of flaming feathers, and plumes with eyes that trail behind.
void addPlumes(ClayModel &m, float side, const WingLook &look) {
    const Clay gold{Color::rgb(0xffd45a), 0.8f, 0.5f}, vane{lit(look.color, -0.15f), 0.4f, look.glow};
    for (int i = 0; i < 3; ++i) {
        // The plumes fan outward as they rise: for side 1 the first ends at (12, -27), the third
        // at (32, -19).
        Vec3 root{side * (2 + float(i)), -2, -2}, bend{side * (7 + 8 * float(i)), -14 + 2 * float(i), -5},
            end = bend + Vec3{side * (5 + 2 * float(i)), -13 + 2 * float(i), 0};
        m.limb(root, bend, 1.2f, 1, vane);
        // The leaf starts 30 percent of the way back from the bend to the root and so overlaps the
        // limb without a gap.
        m.leaf(bend + (root - bend) * 0.3f, end, 7, {0, 0, 1}, vane);
        // One eye on either face of the leaf, halfway along it.
        for (float z : {-0.8f, 0.8f}) m.ball(bend + (end - bend) * 0.5f + Vec3{0, 0, z}, {1.9f, 2.2f, 0.7f}, gold);
    }
    addRow(m, side, {8, 82, -36, 43, 19, 9, -1, -0.12f}, look);
    addRow(m, side, {6, 74, -32, 29, 14, 8.5f, 0.6f, 0.14f}, look);
    // A copy, so that the gilded parts keep the glow of the look and differ just in colour.
    WingLook gilt = look;
    gilt.color = gold.color;
    addRow(m, side, {4, 64, -20, 15, 10, 8, 1.8f, 0.1f}, gilt);
    addShoulder(m, side, gilt, 3.4f);
}

}  // namespace

void addWings(ClayModel &m, const Joint &trunk, float t, const WingLook &look) {
    constexpr std::array SHAPES{addDown, addPinions, addBlades, addPlumes};
    // `t` counts beats. With an upright trunk the sweep is 30, so the wings swing between 20 and
    // 40 degrees; multiplied by `side` below, the two mirror each other.
    float beat = 10 * std::sin(t * TURN), sweep = 30 * std::max(0.f, trunk.y.y);  // none on the ground
    for (float side : {-1.f, 1.f}) {
        m.joint = trunk.moved({side * 3, 14, -7}).yawed(side * (sweep + beat)).pitched(-6);
        // Scaling the axes after the joint has been placed enlarges the wing itself but leaves its
        // point of attachment on the back where it was.
        for (Vec3 *axis : {&m.joint.x, &m.joint.y, &m.joint.z}) *axis = *axis * look.span;
        // Shapes count from 1, and others are clamped: 0 gives the first, 9 the last.
        SHAPES[size_t(std::clamp(look.shape, 1, int(SHAPES.size())) - 1)](m, side, look);
    }
}

void addCape(ClayModel &m, const Joint &trunk, float t, Color color) {
    m.joint = trunk;
    std::vector<Vec3> points;
    constexpr int COLUMNS = 9, ROWS = 7;
    // The points go in row by row from the shoulders to the hem, with COLUMNS in each row, the
    // count that is passed to `sheet`.
    for (int row = 0; row < ROWS; ++row) {
        float fall = float(row) / (ROWS - 1), width = 9 + 7 * fall;
        for (int column = 0; column < COLUMNS; ++column) {
            float x = float(column) / (COLUMNS - 1) * 2 - 1;
            // The fold is multiplied by `fall`, so the cloth is still at the shoulders and ripples
            // most at the hem. The arch is 4.5 deep in the middle and 0 at the side edges, which
            // bends the cape round the back.
            float fold = 1.3f * std::sin(x * 7 + t * TURN) * fall, arch = 4.5f * (1 - x * x);
            points.push_back({x * width, 19 - 33 * fall, -2.5f - arch - 5 * fall + fold});
        }
    }
    m.sheet(points, COLUMNS, false, {color});
}

}  // namespace engine
