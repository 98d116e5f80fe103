// A guardian grown from crystals.
#include "engine/paint/PaintBeast.h"

namespace engine {

namespace {

// Six-sided, with a point at its far end.
void addShard(ClayModel &m, Vec3 from, Vec3 to, float thick, const Clay &clay) {
    // The shard is thickest 62 percent of the way along, which leaves a short, steep point.
    const Vec3 way = to - from, middle = from + way * 0.62f;
    // The helper axis changes for nearly upright shards, since a cross product of parallel vectors
    // is zero and has no direction.
    const Vec3 up = way.unit(), aside = (std::abs(up.y) > 0.9f ? Vec3{1, 0, 0} : Vec3{0, 1, 0}).cross(up).unit(),
               back = up.cross(aside);
    constexpr int SIDES = 6;
    std::vector<Vec3> points;
    // Three rings of six points, from tip to base, which is the row length passed to sheet. The
    // tip keeps a tiny radius of 0.05.
    for (auto [at, radius] : {std::pair(to, 0.05f), {middle, thick}, {from, thick * 0.7f}})
        for (int i = 0; i < SIDES; ++i) {
            const Vec2 round = around(TURN * float(i) / SIDES) * radius;
            points.push_back(at + aside * round.x + back * round.y);
        }
    m.sheet(points, SIDES, true, clay);
}

}  // namespace

void buildGolem(ClayModel &m, const PaintJob &, const Coat &c, const Joint &root, const Move &move) {
    // The swing is multiplied by side below, so left and right move in opposition, while lift
    // raises both arms together: 70 at a bite of 1.
    const float swing = move.stride * wave(move.t), lift = 70 * move.bite;
    const Clay light{lit(c.fur.color, 0.35f), 1, 0.3f}, deep{lit(c.fur.color, -0.3f), 1, 0.1f};
    const Joint trunk = root.moved({0, 20, 0}).pitched(6 * move.bite);
    for (float side : {-1.f, 1.f}) {
        // Legs hang from root, not trunk, so the forward lean of a bite leaves them standing.
        m.joint = root.moved({side * 6.5f, 20, 0}).pitched(side * swing * 0.8f);
        addShard(m, {0, 2, 0}, {0, -21, 0}, 6.4f, deep);
        addShard(m, {0, -16, -2}, {0, -18, 9}, 4.2f, c.fur);
    }
    m.joint = trunk;
    addShard(m, {0, 26, 0}, {0, -8, 0}, 13, c.fur);
    addShard(m, {0, 8, 4}, {0, 21, 9}, 5, c.accent);  // the heart
    for (float side : {-1.f, 1.f}) {
        // Needed on each pass, because the first arm leaves the joint at its forearm.
        m.joint = trunk;
        addShard(m, {side * 7, 16, -2}, {side * 21, 34, -5}, 5.4f, light);
        addShard(m, {side * 5, 14, -6}, {side * 13, 40, -12}, 4.6f, deep);
        m.joint = trunk.moved({side * 15, 19, 0}).rolled(side * 14).pitched(side * swing * 0.6f - lift);
        addShard(m, {0, 4, 0}, {0, -14, 0}, 5.6f, c.fur);
        // Built on the upper arm's joint, so the forearm follows the shoulder's swing and lift; it
        // starts 12 down a shard that ends at 14, which hides the elbow.
        m.joint = m.joint.moved({0, -12, 0}).pitched(-22);
        addShard(m, {0, 5, 0}, {0, -19, 0}, 7, light);
    }
    m.joint = trunk.moved({0, 27, 3}).pitched(-move.rear * 0.4f);
    addShard(m, {0, -4, 0}, {0, 17, 0}, 7.6f, light);
    for (float side : {-1.f, 1.f}) {
        addShard(m, {side * 4, 4, -1}, {side * 9, 17, -3}, 3, c.fur);
        m.limb({side * 1.4f, 4.4f, 8}, {side * 5, 6.6f, 6.4f}, 1.9f, 1.3f, c.eye);
    }
}

}  // namespace engine
