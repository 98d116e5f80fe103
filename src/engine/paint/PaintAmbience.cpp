// Small life before a landscape: blossoms in the wind, butterflies, a waterfall.
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// A branch that reaches in from above, with leaves or blossoms; `sway` bends it.
void branch(PaintCanvas &canvas, Vec2 root, Vec2 reach, Color wood, Color leaf, float sway, uint32_t seed) {
    Vec2 tip = root + reach + Vec2{0, sway * 5};
    auto on = [&](float t) {
        float u = 1 - t;
        return root * (u * u * u) + (root + reach * 0.3f + Vec2{0, -16}) * (3 * u * u * t) +
               (root + reach * 0.65f + Vec2{0, 22 + sway * 2}) * (3 * u * t * t) + tip * (t * t * t);
    };
    for (int i = 0; i < 16; ++i) {
        PaintPath bough = PaintPath().moveTo(on(float(i) / 16)).lineTo(on(float(i + 1) / 16));
        canvas.line(bough, wood, 10 - 0.5f * float(i)), canvas.line(bough, lit(wood, 0.12f), 4 - 0.2f * float(i));
    }
    for (uint32_t twig = 0; twig < 13; ++twig) {
        float t = 0.12f + 0.88f * float(twig) / 12;
        Vec2 from = on(t), way = around(TURN * (chance(seed + twig) * 0.36f + (twig % 2 ? 0.02f : 0.55f)));
        Vec2 end = from + way * (24 + 34 * chance(seed + twig + 30)) + Vec2{sway * 2, sway * 3};
        canvas.line(PaintPath().moveTo(from).curveTo(from + way * 10, end - Vec2{0, 6}, end), wood, 2.4f);
        for (uint32_t i = 0; i < 20; ++i) {
            Vec2 at = from + (end - from) * (0.3f + 0.8f * chance(seed + twig * 20 + i)) +
                      Vec2{chance(seed + twig * 20 + i + 7) - 0.5f, chance(seed + twig * 20 + i + 9) - 0.5f} * 22;
            float size = 3 + 4.5f * chance(seed + twig * 20 + i + 3);
            canvas.fill(PaintPath::ellipse(at, size, size * 0.72f), lit(leaf, 0.35f * chance(seed + i + twig) - 0.12f));
        }
    }
}

}  // namespace

// A branch that the wind moves, in a run of frames. Options: leaf and wood (colours), mirrored.
void paintBranch(PaintCanvas &canvas, const PaintJob &job) {
    Size size = canvas.size();
    bool mirrored = job.options.number("mirrored") > 0;
    canvas.moved(mirrored ? Affine{-1, 0, 0, 1, size.width, 0} : Affine{}, [&] {
        branch(canvas, {-6, size.height * 0.24f}, {size.width * 0.84f, size.height * 0.24f},
               job.color("wood", "#2e2238"), job.color("leaf", "#ff9ab8"), std::sin(TURN * phaseOf(job)), 40);
    });
}

void paintButterflies(PaintCanvas &canvas, const PaintJob &job) {
    float t = phaseOf(job);
    const uint32_t tones[] = {0xffd45a, 0x8ad0ff, 0xff9ac0};
    for (uint32_t i = 0; i < 3; ++i) {
        float angle = TURN * (t + float(i) / 3);
        Vec2 at = canvas.box().center() +
                  Vec2{std::cos(angle) * canvas.size().width * 0.3f, std::sin(angle * 2) * canvas.size().height * 0.2f};
        float open = 0.25f + 0.75f * std::abs(std::sin(TURN * (t * 5 + float(i) * 0.2f)));
        for (float side : {-1.f, 1.f}) {
            canvas.moved(Affine{side * open, 0, 0, 1, at.x, at.y}, [&] {
                Color wing = Color::rgb(tones[i]);
                canvas.fill(PaintPath::parse("M0 0 C4 -12 14 -12 13 -3 C12 2 5 3 0 1 Z"),
                            Shade({0, 0}, {13, -8}, {{0, lit(wing, 0.5f)}, {1, wing}}));
                canvas.fill(PaintPath::parse("M0 1 C6 2 10 6 7 10 C4 13 1 7 0 2 Z"), lit(wing, -0.15f));
            });
        }
        canvas.line(PaintPath().moveTo(at - Vec2{0, 4}).lineTo(at + Vec2{0, 5}), Color::rgb(0x2a1c1c), 1.8f);
    }
}

// Falling water between rocks, in a run of frames.
void paintWaterfall(PaintCanvas &canvas, const PaintJob &job) {
    float t = phaseOf(job), width = canvas.size().width, height = canvas.size().height;
    Rect fall{width * 0.28f, 0, width * 0.44f, height * 0.9f};
    canvas.masked(
        Shade::across(canvas.box(),
                      {{0.2f, faded({}, 0)}, {0.36f, faded({}, 0.9f)}, {0.64f, faded({}, 0.9f)}, {0.8f, faded({}, 0)}}),
        [&] {
            canvas.fill(PaintPath::rect({0, 0, width, fall.height}),
                        Shade::down(fall, {{0, Color::rgb(0xd8ecff)}, {1, Color::rgb(0xa8ccf0)}}));
            PaintPath light, dark;
            for (uint32_t i = 0; i < 46; ++i) {
                float x = fall.x + fall.width * chance(i), length = height * (0.12f + 0.2f * chance(i + 60)),
                      y = part(chance(i + 90) + t) * fall.height;
                (i % 3 ? light : dark).moveTo({x, y}).lineTo({x + 1, std::min(y + length, fall.height)});
            }
            canvas.line(light, faded({}, 0.75f), 2.2f);
            canvas.line(dark, faded(Color::rgb(0x5a88b8), 0.4f), 2.6f);
        });
    for (uint32_t i = 0; i < 14; ++i) {
        float life = part(t + chance(i + 8));
        Vec2 foam{width * (0.2f + 0.6f * chance(i + 20)), height * (0.92f - 0.14f * life)};
        glow(canvas, foam, width * (0.09f + 0.1f * life), Color::rgb(0xeaf6ff), 0.65f * (1 - life));
    }
}

}  // namespace engine
