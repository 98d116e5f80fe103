// Wings and capes.
#include "engine/paint/PaintCarried.h"
#include "engine/paint/PaintLight.h"

namespace engine {

void addWings(ClayModel &m, const Joint &trunk, float t, Color color, bool light) {
    float glow = light ? 0.8f : 0.15f, beat = 8 * std::sin(t * TURN);
    for (float side : {-1.f, 1.f}) {
        m.joint = trunk.moved({side * 3, 14, -7}).yawed(side * -(16 + beat)).pitched(-6);
        // Long feathers below, short ones over their roots.
        for (int layer = 0; layer < 2; ++layer) {
            for (int i = 0; i < 7; ++i) {
                float turn = (74 - 22 * float(i)) * TURN / 360,
                      length = (layer ? 15 : 29) - (layer ? 0.9f : 2.4f) * float(i);
                Vec3 from{side * (9 - 1.2f * float(i)), 8 - 1.7f * float(i), layer ? 1.2f : -0.5f};
                Vec3 to = from + Vec3{side * std::cos(turn) * length, std::sin(turn) * length, layer ? 0.f : -2.5f};
                m.leaf(from, to, layer ? 6.5f : 8, {0, 0, 1},
                       {layer ? lit(color, 0.25f) : lit(color, -0.06f * float(i % 2)), 0.4f, glow});
            }
        }
        m.limb({0, -2, 1}, {side * 10, 9.5f, 1.6f}, 2.2f, 3, {lit(color, 0.35f), 0.4f, glow});
    }
}

void addCape(ClayModel &m, const Joint &trunk, float t, Color color) {
    m.joint = trunk;
    std::vector<Vec3> points;
    constexpr int COLUMNS = 9, ROWS = 7;
    for (int row = 0; row < ROWS; ++row) {
        float fall = float(row) / (ROWS - 1), width = 9 + 7 * fall;
        for (int column = 0; column < COLUMNS; ++column) {
            float x = float(column) / (COLUMNS - 1) * 2 - 1;
            float fold = 1.3f * std::sin(x * 7 + t * TURN) * fall, arch = 4.5f * (1 - x * x);
            points.push_back({x * width, 19 - 33 * fall, -2.5f - arch - 5 * fall + fold});
        }
    }
    m.sheet(points, COLUMNS, false, {color});
}

}  // namespace engine
