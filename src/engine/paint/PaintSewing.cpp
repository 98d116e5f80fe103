/*
 * Sews the parts that several dresses share: skirts, sashes, lapels, bands and sleeves. Whatever
 * lies on the chest goes through onChest, which turns a flat position into a point on the trunk.
 * Skirt, sash, lapels and bands are built in the joint the model already holds, while the sleeves
 * set m.joint themselves and leave it at the elbow.
 */
#include "engine/paint/PaintSewing.h"

#include "engine/paint/PaintLight.h"

namespace engine {

// The trunk needs at least two rings, from the top down, at different heights. Radii are blended
// between the rings around y: with rx 8 at height 20 and 12 at height 10, y = 15 gives 10. Beyond
// either end the radii of the last ring hold, but y is kept.
Vec3 onChest(const Trunk &trunk, float x, float y, float above) {
    size_t i = 1;
    while (i + 1 < trunk.size() && trunk[i].y > y) ++i;
    const Girth &a = trunk[i - 1], &b = trunk[i];
    float t = std::clamp((a.y - y) / (a.y - b.y), 0.f, 1.f), rx = a.rx + (b.rx - a.rx) * t,
          rz = a.rz + (b.rz - a.rz) * t;
    // The front of an ellipse: x = 0.6 leaves 0.8 of the depth. The max keeps the root real when a
    // band's edge passes 1.
    return {x * (rx + above), y, 0.2f + (rz + above) * std::sqrt(std::max(0.f, 1 - x * x))};
}

void addBand(ClayModel &m, const Trunk &trunk, std::initializer_list<Vec2> way, float width, const Clay &clay) {
    std::vector<Vec3> points;
    std::vector<Vec2> line(way);
    for (size_t i = 0; i < line.size(); ++i) {
        // The direction runs from the previous point to the next, so corners are mitred; the two
        // ends use their single neighbour.
        Vec2 along = line[std::min(i + 1, line.size() - 1)] - line[i ? i - 1 : 0];
        // x is a share of the trunk's half width, taken as 9, but y is a length. The step across
        // is found in lengths and its x turned back into a share: straight down with width 1.8
        // gives 0.2 in x. The 0.1 avoids a division by zero when points coincide.
        Vec2 side = Vec2{along.y / 9, -along.x * 9} * (width / std::max(0.1f, std::hypot(along.x * 9, along.y)));
        // Three points to a row, the middle one raised to round the band; the 3 given to sheet has
        // to match.
        for (float k : {-1.f, 0.f, 1.f})
            points.push_back(onChest(trunk, line[i].x + side.x * k, line[i].y + side.y * k, k == 0 ? 1.1f : 0.5f));
    }
    m.sheet(points, 3, false, clay);
}

void addLapels(ClayModel &m, const FigureLook &look, const Trunk &trunk, float x, float y) {
    auto lapel = [&](float side, float above, const Clay &clay) {
        // Both sides pass x = 0 at height 10.5, where the second, set 0.3 higher, lies over the
        // first.
        const Vec2 way[]{{side * x, y}, {side * 0.24f, 13.5f}, {-side * 0.12f, 9}, {-side * 0.28f, 5}};
        for (size_t i = 0; i + 1 < std::size(way); ++i)
            m.limb(onChest(trunk, way[i].x, way[i].y, above), onChest(trunk, way[i + 1].x, way[i + 1].y, above), 1.4f,
                   1.4f, clay);
    };
    lapel(1, -0.5f, {lit(look.second, 0.55f)});
    lapel(-1, -0.2f, {look.trim, 0.6f});
}

// `floor` is negative and has to be below -5, or the ring at 0.6 of it would rise above the one at
// -3. The stride shifts and deepens the hem fully and that ring by 0.6, so the cloth swings from
// the hip.
void addSkirt(ClayModel &m, const FigureLook &look, const Stride &stride, float floor) {
    const float wide = look.female ? 13.5f : 12.2f;
    m.loft({{{0, 3, 0}, 7.6f, 6},
            {{0, -3, 0}, 9.2f, 7.6f},
            {{0, floor * 0.6f, stride.forward * 0.6f}, wide * 0.88f, 9 + stride.wide * 0.6f},
            {{0, floor, stride.forward}, wide, 9.6f + stride.wide}},
           {look.cloth}, 18);
    m.loft({{{0, floor + 2.2f, stride.forward * 0.9f}, wide * 0.99f, 9.6f + stride.wide * 0.95f},
            {{0, floor - 0.3f, stride.forward}, wide + 0.4f, 10 + stride.wide}},
           {look.trim, 0.2f}, 18);
}

void addSashEnds(ClayModel &m, const FigureLook &look, const Stride &stride, float floor, float apart) {
    // The tips move with the stride to stay before the cloth: 10.4 + 0.7 of its width, against 9 +
    // 0.6 at the skirt's middle ring.
    for (float side : {-1.f, 1.f})
        m.leaf({side * 0.8f, 2, 7}, {side * apart, floor * 0.55f, 10.4f + stride.wide * 0.7f + stride.forward}, 4,
               {0, 0.3f, 1}, side < 0 ? Clay{look.trim, 0.2f} : Clay{look.second});
}

void addWideSleeve(ClayModel &m, const FigureLook &look, const FigureArm &arm) {
    const Clay cloth{look.cloth};
    m.joint = arm.shoulder;
    m.limb({0, 0.5f, 0}, {0, -ARM, 0}, 3.7f, 4, cloth);
    m.joint = arm.elbow;
    m.loft({{{0, 0.5f, 0}, 3.9f, 3.9f}, {{0, -ARM * 0.6f, 0}, 4.8f, 4.8f}, {{0, -ARM - 1.5f, 0}, 6, 6}}, cloth);
    // The lining closes to a point inside the sleeve and ends 0.3 short of its edge, so the
    // opening looks hollow.
    m.loft({{{0, -ARM + 3, 0}, 0.1f, 0.1f}, {{0, -ARM + 2, 0}, 4.8f, 4.8f}, {{0, -ARM - 1.2f, 0}, 5.5f, 5.5f}},
           {lit(look.cloth, -0.55f)});
    m.loft({{{0, -ARM - 0.2f, 0}, 5.9f, 5.9f}, {{0, -ARM - 2.4f, 0}, 6.4f, 6.4f}}, {look.trim});
}

void addNarrowSleeve(ClayModel &m, const FigureArm &arm, const Clay &clay) {
    m.joint = arm.shoulder;
    // Ends at 3.2, where the forearm begins, so the elbow shows no step.
    m.limb({0, 0.5f, 0}, {0, -ARM, 0}, 3.7f, 3.2f, clay);
    m.joint = arm.elbow;
    m.limb({0, 0, 0}, {0, -ARM, 0}, 3.2f, 2.9f, clay);
}

}  // namespace engine
