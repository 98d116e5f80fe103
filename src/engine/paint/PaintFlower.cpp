// A large flower on a stem that sways; some have a mouth full of teeth.
#include "engine/paint/PaintBeast.h"

namespace engine {

void buildFlower(ClayModel &m, const PaintJob &job, const Coat &c, const Joint &root, const Move &move) {
    // A fall of 90 degrees gives a wilt of 1, the fully drooped flower.
    const float size = job.options.number("bulk", 12), wilt = move.fall / 90;
    const Clay stem{Color::rgb(0x3f8a3a), 0.3f}, leaf{Color::rgb(0x58a844), 0.3f};
    m.joint = root;
    for (int i = 0; i < 6; ++i) {  // leaves on the ground
        const Vec2 way = around(TURN * float(i) / 6 + 0.3f);
        m.leaf({0, 1, 0}, {way.x * size * 1.35f, 2 + 0.8f * wave(move.t + float(i) * 0.3f), way.y * size * 1.35f},
               size * 0.7f, {0, 1, 0}, leaf);
    }
    Vec3 last{0, 0, 0};
    for (int i = 1; i <= 6; ++i) {
        const float t = float(i) / 6;
        // Sway grows with t, so the foot stays put and the tip moves most. At size 12 the tip
        // stands 20.4 high, and 5.1 when fully wilted.
        const Vec3 next{1.6f * t * wave(move.t), size * 1.7f * t * (1 - 0.75f * wilt),
                        -size * 0.5f * std::sin(t * TURN / 2) + size * (0.2f + 0.7f * move.bite + wilt) * t};
        m.limb(last, next, size * (0.24f - 0.08f * t), size * (0.23f - 0.08f * t), stem);
        last = next;
    }
    // The stem was built in root's frame, so its last point is where the blossom's joint belongs.
    // At rest it nods 14 degrees, fully wilted 64.
    m.joint = root.moved(last).pitched(14 + 20 * move.bite - move.rear + 50 * wilt);
    const float open = 1 - 0.25f * move.bite;
    for (int i = 0; i < 16; ++i) {  // two rings of petals
        const bool outer = i < 8;
        // The half step sets each inner petal in the gap between two outer ones.
        const Vec2 way = around(TURN * (float(i) + (outer ? 0 : 0.5f)) / 8) * size;
        const float length = (outer ? 1.5f : 1.1f) * open;
        m.leaf({way.x * 0.3f, way.y * 0.3f, 0}, {way.x * length, way.y * length, size * (outer ? 0.1f : 0.4f)},
               size * 0.8f, {0, 0, 1}, outer ? c.fur : c.belly);
    }
    m.ball({0, 0, size * 0.1f}, {size * 0.62f, size * 0.62f, size * 0.4f}, c.accent);
    // The option's presence decides, not its value; without it the flower has neither mouth nor
    // eyes.
    if (!job.options.has("teeth")) return;
    m.ball({0, -size * 0.12f, size * 0.36f}, {size * 0.4f, size * (0.16f + 0.14f * move.bite), size * 0.2f},
           {Color::rgb(0x5a1024)});
    for (float side : {-1.f, 1.f}) {
        // In a bite the upper ends rise with the mouth while the tips stay, so the teeth grow
        // longer.
        for (float x : {0.1f, 0.27f})
            m.limb({side * x * size, size * (0.02f + 0.1f * move.bite), size * 0.54f},
                   {side * x * size, -size * 0.14f, size * 0.58f}, size * 0.06f, size * 0.01f, IVORY);
        m.ball({side * size * 0.26f, size * 0.24f, size * 0.42f}, {size * 0.12f, size * 0.14f, size * 0.08f}, c.eye);
    }
}

}  // namespace engine
