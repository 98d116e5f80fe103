// Small life before a landscape: blossoms in the wind, butterflies, a waterfall.
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// A branch that reaches in from above, with leaves or blossoms; `sway` bends it.
void branch(PaintCanvas &canvas, Vec2 root, Vec2 reach, Color wood, Color leaf, float sway, uint32_t seed) {
    // The bough is a cubic curve whose first two control points ignore the sway, while the third
    // takes 2 units of it and the tip 5. The root therefore stays put and the bend grows towards
    // the tip.
    Vec2 tip = root + reach + Vec2{0, sway * 5};
    auto on = [&](float t) {
        float u = 1 - t;
        return root * (u * u * u) + (root + reach * 0.3f + Vec2{0, -16}) * (3 * u * u * t) +
               (root + reach * 0.65f + Vec2{0, 22 + sway * 2}) * (3 * u * t * t) + tip * (t * t * t);
    };
    // One call draws one width, so the taper is made of 16 short pieces: the wood thins from 10 to
    // 2.5 and its highlight from 4 to 1.
    for (int i = 0; i < 16; ++i) {
        PaintPath bough = PaintPath().moveTo(on(float(i) / 16)).lineTo(on(float(i + 1) / 16));
        canvas.line(bough, wood, 10 - 0.5f * float(i)), canvas.line(bough, lit(wood, 0.12f), 4 - 0.2f * float(i));
    }
    // Twigs sit from 0.12 along the bough to its very tip. Even ones take their direction from
    // 0.55 of a turn onwards and odd ones from 0.02, so they leave on alternate sides. The seeds
    // never include the sway, so a twig keeps its shape from frame to frame and is only carried
    // along.
    for (uint32_t twig = 0; twig < 13; ++twig) {
        float t = 0.12f + 0.88f * float(twig) / 12;
        Vec2 from = on(t), way = around(TURN * (chance(seed + twig) * 0.36f + (twig % 2 ? 0.02f : 0.55f)));
        Vec2 end = from + way * (24 + 34 * chance(seed + twig + 30)) + Vec2{sway * 2, sway * 3};
        canvas.line(PaintPath().moveTo(from).curveTo(from + way * 10, end - Vec2{0, 6}, end), wood, 2.4f);
        // Leaves begin at 0.3 of the twig, which leaves its foot bare, and may pass its end by a
        // tenth before they are scattered.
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
    // Mirroring maps x to width - x, so the root at -6 lands 6 beyond the right edge.
    canvas.moved(mirrored ? Affine{-1, 0, 0, 1, size.width, 0} : Affine{}, [&] {
        // The root lies outside the picture to hide the cut end. The sway is a sine over one whole
        // turn of the phase, so the run closes without a jump.
        branch(canvas, {-6, size.height * 0.24f}, {size.width * 0.84f, size.height * 0.24f},
               job.color("wood", "#2e2238"), job.color("leaf", "#ff9ab8"), std::sin(TURN * phaseOf(job)), 40);
    });
}

void paintButterflies(PaintCanvas &canvas, const PaintJob &job) {
    float t = phaseOf(job);
    const uint32_t tones[] = {0xffd45a, 0x8ad0ff, 0xff9ac0};
    for (uint32_t i = 0; i < 3; ++i) {
        // Three flyers share one path, a third of a round apart. The height uses twice the angle,
        // which makes the path a figure of eight.
        float angle = TURN * (t + float(i) / 3);
        Vec2 at = canvas.box().center() +
                  Vec2{std::cos(angle) * canvas.size().width * 0.3f, std::sin(angle * 2) * canvas.size().height * 0.2f};
        // Five whole turns per round give ten beats and still end where they began. The floor of
        // 0.25 keeps a shut wing from shrinking to no width.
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

namespace {

// A steep rock in a box of 200 by 300, with bushes on its head.
void cliff(PaintCanvas &canvas) {
    const Color stone = Color::rgb(0x6e6078), leaves = Color::rgb(0x4c5a58);
    PaintPath rock = PaintPath::parse(
        "M6 294 C8 240 16 222 14 178 C18 146 34 150 38 112 C36 78 46 30 74 26 C88 20 112 20 126 28 C150 30 156 64 154 "
        "96 C160 128 176 122 180 160 C178 206 192 236 194 294 Z");
    // The brightest stop falls at x = 30 + 0.4 * 160 = 94, behind the water, and the right flank
    // goes dark.
    canvas.fill(rock,
                Shade({30, 0}, {190, 0}, {{0, lit(stone, -0.1f)}, {0.4f, lit(stone, 0.22f)}, {1, lit(stone, -0.5f)}}));
    canvas.line(
        PaintPath::parse("M62 84 C56 130 46 160 42 214 M50 176 C40 220 34 250 26 284 M140 92 C146 130 152 170 154 "
                         "220 M158 160 C164 210 172 250 178 286"),
        faded(lit(stone, -0.6f), 0.5f), 3);
    for (auto [x, y, size] : {std::tuple{52.f, 62.f, 15.f},
                              {66.f, 36.f, 18.f},
                              {134.f, 36.f, 18.f},
                              {148.f, 62.f, 14.f},
                              {26.f, 150.f, 14.f},
                              {172.f, 148.f, 14.f}})
        canvas.fill(PaintPath::ellipse({x, y}, size, size * 0.7f),
                    Shade::down({x - size, y - size, 2 * size, 2 * size}, lit(leaves, 0.25f), lit(leaves, -0.4f)));
}

}  // namespace

// Water that falls down the face of a rock, in a run of frames.
void paintWaterfall(PaintCanvas &canvas, const PaintJob &job) {
    // These bounds enclose the outline of the water below, so change both together.
    constexpr Rect FALL{68, 36, 64, 248};
    const PaintPath water =
        PaintPath::parse("M82 44 C88 34 112 34 118 44 C122 120 126 200 132 284 L68 284 C74 200 78 120 82 44 Z");
    float t = phaseOf(job);
    canvas.moved({canvas.size().width / 200, 0, 0, canvas.size().height / 300, 0, 0}, [&] {
        cliff(canvas);
        canvas.clipped(water, [&] {
            canvas.fill(PaintPath::rect(FALL), Shade::down(FALL, Color::rgb(0xe4f2ff), Color::rgb(0xa8ccf0)));
            PaintPath light, dark;
            // Only y depends on the time; the place across and the length belong to the streak's
            // index. Streaks that start low run past the foot of the fall, and the clip cuts them
            // off. Every third one is dark, and each tone is gathered into one path and drawn at
            // once.
            for (uint32_t i = 0; i < 46; ++i) {
                float x = FALL.x + FALL.width * chance(i), length = FALL.height * (0.12f + 0.2f * chance(i + 60)),
                      y = FALL.y + part(chance(i + 90) + t) * FALL.height;
                (i % 3 ? light : dark).moveTo({x, y}).lineTo({x + 1, y + length});
            }
            canvas.line(light, faded({}, 0.75f), 2.2f);
            canvas.line(dark, faded(Color::rgb(0x5a88b8), 0.4f), 2.6f);
        });
        // Foam is drawn outside the clip so that it can spill over the rock. As life goes from 0
        // to 1 a puff rises from 280 to 240, swells from 13 to 27 and fades to nothing, which
        // hides its return to the foot.
        for (uint32_t i = 0; i < 14; ++i) {
            float life = part(t + chance(i + 8));
            Vec2 foam{60 + 80 * chance(i + 20), 280 - 40 * life};
            glow(canvas, foam, 13 + 14 * life, Color::rgb(0xeaf6ff), 0.65f * (1 - life));
        }
    });
}

}  // namespace engine
