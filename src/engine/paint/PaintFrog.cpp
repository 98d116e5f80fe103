// A frog as large as a dog: it hops, and strikes with its tongue.
#include "engine/paint/PaintBeast.h"

namespace engine {

// Sets one joint, the tilted trunk, and adds each part in its space, so the legs must undo the
// trunk's own rise to reach the ground.
void buildFrog(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    const float size = job.options.number("bulk", 12);
    const bool hops = move.stride > 0;
    // The negative half of the wave is cut to 0, so a hopping frog sits still between leaps;
    // without stride leap stays 0 and only the breath moves.
    const float leap = hops ? std::max(0.f, wave(move.t)) : 0, breath = 1 + 0.05f * wave(move.t);
    const Joint trunk = root.moved({0, size * (0.72f + 0.7f * leap), 0}).pitched(-14 - move.rear * 0.5f - 12 * leap);
    m.joint = trunk;
    // Both helpers scale by size, so the numbers below are shares of "bulk": 0.5 is 6 units at the
    // default 12.
    auto ball = [&](Vec3 at, Vec3 radii, const Clay &clay) { m.ball(at * size, radii * size, clay); };
    auto limb = [&](Vec3 from, Vec3 to, float thickFrom, float thickTo, const Clay &clay) {
        m.limb(from * size, to * size, thickFrom * size, thickTo * size, clay);
    };
    ball({0, 0, -0.25f}, {1.05f, 0.72f, 1.15f}, c.fur);
    ball({0, 0.12f, 0.6f}, {1, 0.58f, 0.75f}, c.fur);  // a head without a neck
    ball({0, -0.3f, 0.55f}, {0.86f * breath, 0.5f * breath, 0.8f}, c.belly);
    // Height falls off to the sides and the rear to follow the round back: x 0.55, z -0.9 gives
    // 0.6 - 0.15 - 0.20 = 0.25.
    for (float x : {-0.55f, 0.f, 0.55f})  // warts along the back
        for (float z : {-0.9f, -0.45f, 0.f})
            ball({x * (1 + z * 0.2f), 0.6f - x * x * 0.5f + z * z * -0.25f, z}, {0.15f, 0.1f, 0.15f}, c.accent);

    const float open = 0.05f + 0.28f * move.bite;  // from ear to ear
    // Two rows of five points, upper lip then lower, both from -x to +x; the 5 below is the row
    // length. The middle drops by 1.3 of open, the corners by only 0.3.
    m.sheet({Vec3{-0.86f, 0.08f, 0.86f} * size, Vec3{-0.5f, 0.02f, 1.22f} * size, Vec3{0, 0, 1.38f} * size,
             Vec3{0.5f, 0.02f, 1.22f} * size, Vec3{0.86f, 0.08f, 0.86f} * size,  //
             Vec3{-0.86f, 0.04f - open * 0.3f, 0.84f} * size, Vec3{-0.5f, -open, 1.2f} * size,
             Vec3{0, -open * 1.3f, 1.34f} * size, Vec3{0.5f, -open, 1.2f} * size,
             Vec3{0.86f, 0.04f - open * 0.3f, 0.84f} * size},
            5, false, {Color::rgb(0x7a2030)});
    // Just above the threshold far is about 1.58, already beyond the lips at 1.38; a bite of 1
    // gives 2.7.
    if (move.bite > 0.2f) {
        const float far = 1.3f + 1.4f * move.bite;
        limb({0, -0.08f, 1.1f}, {0, 0.05f, far}, 0.12f, 0.1f, {Color::rgb(0xf07a8a), 0.6f});
        ball({0, 0.05f, far}, {0.18f, 0.15f, 0.18f}, {Color::rgb(0xf07a8a), 0.6f});
    }
    for (float side : {-1.f, 1.f}) {
        // Lid, eye and pupil each reach further forward (0.94, 0.98, 1.02), or the inner ones
        // would be buried.
        ball({side * 0.56f, 0.62f, 0.62f}, {0.32f, 0.34f, 0.32f}, c.fur);
        ball({side * 0.6f, 0.68f, 0.76f}, {0.24f, 0.26f, 0.22f}, {Color::rgb(0xffe27a), 0.8f, 0.3f});
        ball({side * 0.62f, 0.68f, 0.94f}, {0.15f, 0.08f, 0.08f}, {Color::rgb(0x1c1216)});
        ball({side * 0.16f, 0.22f, 1.33f}, {0.05f, 0.04f, 0.04f}, c.dark);
    }

    for (float side : {-1.f, 1.f}) {  // hind legs fold beside the body, and stretch in a leap
        // At full leap the toe drops by 0.7, just what the trunk rises, so before the pitch it
        // stays near the ground: 0.72 - 0.68 = 0.04 and 1.42 - 1.38 = 0.04.
        const Vec3 hip{side * 0.85f, -0.1f, -0.65f},
            knee{side * (1.5f - 0.4f * leap), 0.25f - 0.7f * leap, 0.1f - 1.2f * leap},
            heel{side * 1.25f, -0.62f - 0.5f * leap, -0.55f - 1.1f * leap},
            toe{side * 1.5f, -0.68f - 0.7f * leap, 0.2f - 1.6f * leap};
        limb(hip, knee, 0.42f, 0.3f, c.fur);
        limb(knee, heel, 0.28f, 0.17f, c.fur);
        limb(heel, toe, 0.16f, 0.1f, c.belly);
        for (float x : {-0.25f, 0.f, 0.25f}) limb(toe, toe + Vec3{x, -0.03f, 0.3f}, 0.1f, 0.09f, c.belly);
        const Vec3 shoulder{side * 0.72f, -0.2f, 0.62f}, hand{side * 0.95f, -0.78f + 0.3f * leap, 1 + 0.3f * leap};
        limb(shoulder, hand, 0.24f, 0.15f, c.fur);
        for (float x : {-0.2f, 0.f, 0.2f}) limb(hand, hand + Vec3{x, -0.02f, 0.24f}, 0.09f, 0.08f, c.belly);
    }
}

}  // namespace engine
