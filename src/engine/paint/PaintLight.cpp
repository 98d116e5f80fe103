/*
 * Turns a job's frame number into a phase and builds light out of paths filled with fading
 * gradients. Nothing is kept between calls: a result follows from the arguments alone, so frames
 * can be painted in any order. Painters take the phase first, derive sizes and opacities from it
 * and pass these on; twinkles and flames lay a soft glow under their sharper shapes.
 */
#include "engine/paint/PaintLight.h"

namespace engine {

// Four looping frames stand at 0, 0.25, 0.5 and 0.75, as 1 would repeat 0; played once, they stand
// at 0.125 to 0.875. A given "phase" is passed on unclamped.
float phaseOf(const PaintJob &job) {
    if (job.options.has("phase")) return job.options.number("phase");
    float begin = job.options.number("loop", 1) > 0 ? 0 : 0.5f;  // what plays once wastes no frame on nothing
    return (float(job.step) + begin) / float(std::max(1, job.steps));
}

// Scrambles the bits so that neighbouring seeds give unrelated values, which callers need when
// they pass i, i + 8 and so on. Just the low 16 bits count, so 1 itself is never reached.
float chance(uint32_t seed) {
    seed = (seed ^ 61) ^ (seed >> 16), seed *= 9, seed ^= seed >> 4, seed *= 0x27d4eb2d;
    return float((seed ^ (seed >> 15)) & 0xffff) / 65536;
}
float swell(float t) {
    return t <= 0 || t >= 1 ? 0 : std::sin(t * TURN / 2);
}

void glow(PaintCanvas &canvas, Vec2 center, float radius, Color color, float opacity) {
    if (radius < 0.3f || opacity <= 0) return;
    canvas.fill(PaintPath::circle(center, radius), Shade::around(center, radius,
                                                                 {{0, faded(lit(color, 0.5f), opacity)},
                                                                  {0.35f, faded(color, opacity * 0.6f)},
                                                                  {1, faded(color, 0)}}));
}

void twinkle(PaintCanvas &canvas, Vec2 center, float size, Color color, float opacity, float turn) {
    if (size < 0.4f) return;
    glow(canvas, center, size * 0.9f, color, opacity * 0.7f);
    canvas.fill(PaintPath::star(center, size, size * 0.13f, 4, turn), faded(lit(color, 0.75f), opacity));
}

Vec2 roundBox(const Rect &box, float radius, float t) {
    // Treats t as a distance along sides and corner arcs. A box of 100 by 60 with radius 10 has
    // 240 + 62.8 to go; t = 0.3 gives 90.8, which is 10.8 past the first side, inside its corner.
    float w = box.width - 2 * radius, h = box.height - 2 * radius, quarter = TURN / 4 * radius;
    float at = part(t) * (2 * (w + h) + 4 * quarter);
    struct Side {
        Vec2 from, way;
        float length, angle;
    };
    const Side sides[] = {{{box.x + radius, box.y}, {1, 0}, w, -TURN / 4},
                          {{box.right(), box.y + radius}, {0, 1}, h, 0},
                          {{box.right() - radius, box.top()}, {-1, 0}, w, TURN / 4},
                          {{box.x, box.top() - radius}, {0, -1}, h, TURN / 2}};
    for (const Side &side : sides) {
        if (at < side.length) return side.from + side.way * at;
        at -= side.length;
        Vec2 end = side.from + side.way * side.length, inwards{-side.way.y, side.way.x};
        // With radius 0 `quarter` is 0 too, so this branch isn't taken and nothing is divided by
        // 0.
        if (at < quarter) return end + inwards * radius + around(side.angle + at / radius) * radius;
        at -= quarter;
    }
    return sides[0].from;
}

// One tongue of fire standing on `foot`.
static PaintPath tongue(Vec2 foot, float width, float height, float sway) {
    // The sway moves the tip fully, the points between partly and the base not at all, so the
    // flame bends but stays on its foot.
    return PaintPath()
        .moveTo({foot.x - width / 2, foot.y - height * 0.12f})
        .curveTo({foot.x - width * 0.62f, foot.y - height * 0.45f},
                 {foot.x - width * 0.1f + sway * 0.4f, foot.y - height * 0.55f}, {foot.x + sway, foot.y - height})
        .curveTo({foot.x + width * 0.2f + sway * 0.3f, foot.y - height * 0.6f},
                 {foot.x + width * 0.62f, foot.y - height * 0.42f}, {foot.x + width / 2, foot.y - height * 0.12f})
        .curveTo({foot.x + width * 0.35f, foot.y + height * 0.06f}, {foot.x - width * 0.35f, foot.y + height * 0.06f},
                 {foot.x - width / 2, foot.y - height * 0.12f})
        .close();
}

void fire(PaintCanvas &canvas, Vec2 foot, float width, float height, float phase, Color color) {
    glow(canvas, foot - Vec2{0, height * 0.38f}, height * 0.6f, color, 0.45f);
    const float layers[][3] = {{1, 1, -0.15f}, {0.7f, 0.72f, 0.12f}, {0.4f, 0.44f, 0.45f}};
    for (int layer = 0; layer < 3; ++layer) {
        auto [w, h, tone] = layers[layer];
        // Whole waves per phase, one for the sway and two for the height, make phase 1 look like
        // phase 0. The shift by layer keeps the tongues from moving as one.
        float wave = std::sin(TURN * (phase + float(layer) * 0.3f)),
              breath = 1 + 0.12f * std::sin(TURN * (phase * 2 + float(layer) * 0.2f));
        Color flame = layer == 0 ? lit(color, tone) : mix(color, Color::rgb(0xfff3b0), layer == 1 ? 0.5f : 0.9f);
        PaintPath shape = tongue(foot, width * w, height * h * breath, wave * width * 0.16f);
        canvas.fill(shape,
                    Shade::down(shape.bounds(), {{0, faded(flame, 0.25f)}, {0.4f, faded(flame, 0.9f)}, {1, flame}}));
    }
}

}  // namespace engine
