// What fighters throw at each other.
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// A part of a ring that is thick in the middle and sharp at both ends.
PaintPath crescent(Vec2 center, float radius, float from, float to, float thickness) {
    // The inner edge leaves the outer one by a half sine: nothing at the ends, the full thickness
    // at i = 7. With radius 40 and thickness 20 it dips to 20 there. It is appended backwards, so
    // that the polygon runs out along one edge and back along the other.
    std::vector<Vec2> outer, inner;
    for (int i = 0; i <= 14; ++i) {
        float t = float(i) / 14, angle = from + (to - from) * t;
        outer.push_back(center + around(angle) * radius);
        inner.push_back(center + around(angle) * (radius - thickness * std::sin(t * TURN / 2)));
    }
    outer.insert(outer.end(), inner.rbegin(), inner.rend());
    return PaintPath::polygon(outer);
}

// A jagged line whose seven inner points leave the straight way by up to 11% of its length to
// either side. The same seed gives the same line.
void bolt(PaintCanvas &canvas, Vec2 from, Vec2 to, Color color, float width, uint32_t seed) {
    std::vector<Vec2> points{from};
    // The lower limit of 1 keeps the division defined when both ends coincide.
    Vec2 way = to - from, side = Vec2{-way.y, way.x} * (1 / std::max(1.f, way.length()));
    // The factor 31 is larger than the number of points, so bolts with neighbouring seeds share no
    // offsets.
    for (int i = 1; i < 8; ++i)
        points.push_back(from + way * (float(i) / 8) +
                         side * ((chance(seed * 31 + uint32_t(i)) - 0.5f) * way.length() * 0.22f));
    points.push_back(to);
    PaintPath path;
    for (size_t i = 0; i < points.size(); ++i) i ? path.lineTo(points[i]) : path.moveTo(points[i]);
    // The widest and faintest stroke comes first; in the other order it would veil the bright
    // core.
    canvas.line(path, faded(color, 0.3f), width * 4);
    canvas.line(path, faded(lit(color, 0.4f), 0.85f), width * 1.9f);
    canvas.line(path, Color{}, width * 0.8f);
}

// The outline is measured from a foot at the origin with the tip at -length, as y grows downwards.
// The transform alone brings in the place and the turn, which is in degrees.
void shard(PaintCanvas &canvas, Vec2 foot, float length, float width, float turn, Color color, float opacity) {
    canvas.moved(Affine{1, 0, 0, 1, foot.x, foot.y} * turnedAbout({0, 0}, turn), [&] {
        PaintPath whole = PaintPath::polygon(
            {{0, -length}, {width, -length * 0.62f}, {width * 0.7f, 0}, {-width * 0.7f, 0}, {-width, -length * 0.62f}});
        canvas.fill(whole, Shade::down({0, -length, 1, length},
                                       {{0, faded(lit(color, 0.85f), opacity)}, {1, faded(color, opacity * 0.85f)}}));
        // Darkens the part right of a line from the tip to just beside the middle of the foot,
        // which makes the flat outline look like a crystal with two faces. At half opacity the
        // gradient still shows through.
        canvas.fill(PaintPath::polygon({{0, -length}, {width, -length * 0.62f}, {width * 0.7f, 0}, {width * 0.1f, 0}}),
                    faded(lit(color, -0.35f), 0.5f * opacity));
        canvas.line(whole, faded(lit(color, 0.9f), opacity * 0.8f), 0.8f);
    });
}

}  // namespace

// A blade's trail. Options: color, arcs (how many at once), sweep (part of a turn), reach (share of the picture).
void paintSlash(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#bfe4ff");
    float t = phaseOf(job),
          reach = std::min(canvas.size().width, canvas.size().height) * job.options.number("reach", 0.4f),
          sweep = job.options.number("sweep", 0.42f) * TURN;
    Vec2 center = canvas.box().center();
    int arcs = int(job.options.number("arcs", 1));
    // The head finishes its sweep at t = 0.42, the tail sets out at about 0.53, and the fade
    // starts at 0.6 and ends at 0.2. At t = 0.8 the tail is at 0.52 and the fade at 0.6, so the
    // later half of the arc remains, paler.
    float head = std::min(1.f, t * 2.4f), tail = std::max(0.f, t * 1.9f - 1), fade = 1 - std::max(0.f, t - 0.6f) * 2;
    for (int i = 0; i < arcs; ++i) {
        // With one arc the blade starts at the left and passes over the top, since angles grow
        // clockwise on the canvas. More arcs are spread evenly round the centre.
        float start = TURN * (0.52f + float(i) / float(arcs));
        // At t = 0 head and tail are both 0; the extra 0.05 leaves a sliver to see instead of an
        // empty crescent.
        float from = start + sweep * tail, to = start + sweep * std::max(head, tail + 0.05f);
        canvas.fill(crescent(center, reach, from, to, reach * 0.5f), faded(color, 0.35f * fade));
        canvas.fill(crescent(center, reach * 0.97f, from, to, reach * 0.3f), faded(lit(color, 0.35f), 0.75f * fade));
        canvas.fill(crescent(center, reach * 0.94f, from, to, reach * 0.12f), faded({}, 0.95f * fade));
        twinkle(canvas, center + around(to) * reach * 0.92f, reach * 0.3f * fade, color, 1);
    }
}

// A burning ball that flies to the right. Options: color.
void paintFireball(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#ff6a1e");
    float t = phaseOf(job), size = std::min(canvas.size().width, canvas.size().height);
    // The ball sits right of the centre to make room for its trail, which reaches 0.56 of the size
    // back, to 0.4 left of the centre.
    Vec2 head = canvas.box().center() + Vec2{size * 0.16f, 0};
    // Painted from the far end towards the head, so that the larger, brighter puffs lie over the
    // small ones.
    for (int i = 14; i >= 1; --i) {
        float back = float(i) / 14;
        // Two whole waves per run let the last frame lead into the first. The factor `back` holds
        // the trail steady at the ball and lets its end swing most.
        Vec2 place = head - Vec2{back * size * 0.56f, std::sin(TURN * (t * 2 + back * 1.3f)) * size * 0.05f * back};
        glow(canvas, place, size * 0.25f * (1.1f - back * 0.85f), color, 0.55f * (1 - back * 0.6f));
    }
    glow(canvas, head, size * 0.38f, color, 0.9f);
    canvas.fill(PaintPath::circle(head, size * 0.17f),
                Shade::around(head + Vec2{size * 0.04f, 0}, size * 0.18f,
                              {{0, Color{}}, {0.45f, mix(color, Color::rgb(0xfff0a0), 0.8f)}, {1, color}}));
}

// An arrow in flight, to the right, with the air that it cuts. Options: color (of the feathers).
void paintArrow(PaintCanvas &canvas, const PaintJob &job) {
    // The phase isn't used, so the frames of a run look alike. Places along the arrow are shares
    // of the width, while thicknesses are fixed: on a wider canvas the arrow gets longer, not
    // stouter.
    float length = canvas.size().width;
    Vec2 tip{length * 0.94f, canvas.size().height / 2}, tail{length * 0.36f, tip.y};
    for (float side : {-1.f, 1.f})
        canvas.fill(PaintPath().moveTo(tail + Vec2{0, side * 2}).lineTo({0, tip.y + side * 3.5f}).lineTo(tail).close(),
                    Color{255, 255, 255, 110});
    // The dark stroke is 3.4 wide and the light one over it 1.8, which leaves a rim of 0.8 on
    // either side.
    canvas.line(PaintPath().moveTo(tail).lineTo(tip), Color::rgb(0x4a2e1a), 3.4f);
    canvas.line(PaintPath().moveTo(tail).lineTo(tip), Color::rgb(0xc89a5a), 1.8f);
    for (float side : {-1.f, 1.f})
        canvas.fill(PaintPath()
                        .moveTo(tail + Vec2{length * 0.14f, 0})
                        .lineTo(tail + Vec2{length * 0.06f, side * 5})
                        .lineTo(tail + Vec2{-length * 0.05f, side * 5})
                        .lineTo(tail)
                        .close(),
                    job.color("color", "#e8503a"));
    PaintPath head =
        PaintPath().moveTo(tip + Vec2{length * 0.05f, 0}).lineTo(tip - Vec2{7, 4.5f}).lineTo(tip - Vec2{7, -4.5f});
    canvas.fill(head.close(), Color::rgb(0xe8eef4));
}

// Icicles that shoot out of the ground and melt. Options: color.
void paintIce(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#7fd0ff");
    float t = phaseOf(job), height = canvas.size().height;
    // The ice has its full length at t = 0.31, stands until 0.65 and has faded out at 1.
    float grown = std::min(1.f, t * 3.2f), fade = 1 - std::max(0.f, t - 0.65f) / 0.35f;
    Vec2 foot{canvas.size().width / 2, height * 0.84f};
    glow(canvas, foot - Vec2{0, height * 0.2f}, height * 0.48f, color, 0.7f * fade);
    canvas.fill(PaintPath::ellipse(foot, height * 0.38f, height * 0.11f), faded(lit(color, 0.6f), 0.6f * fade));
    // Each row holds the turn in degrees, the length and the distance from the middle, both as
    // shares of the height. The most slanted come first, so that the upright ones stand before
    // them. The longest, 0.82 from a foot at 0.84, ends just below the upper edge; a longer one
    // would be cut off.
    const float shards[][3] = {{-50, 0.44f, -0.18f}, {48, 0.42f, 0.18f},  {-27, 0.66f, -0.13f},
                               {28, 0.7f, 0.12f},    {-6, 0.82f, -0.02f}, {12, 0.58f, 0.05f}};
    for (auto [turn, length, x] : shards)
        shard(canvas, foot + Vec2{x * height, 0}, height * length * grown, height * 0.075f, turn, color, fade);
    // Each twinkle swells and shrinks twice in a run, from a starting point of its own, so they
    // don't blink together.
    for (uint32_t i = 0; i < 5; ++i)
        twinkle(canvas, foot + Vec2{(chance(i + 3) - 0.5f) * height * 0.8f, -height * (0.15f + 0.6f * chance(i + 50))},
                height * 0.1f * swell(part(t * 2 + chance(i))), color, fade);
}

// Lightning strikes down. Options: color, bolts.
void paintLightning(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#7aa8ff");
    float t = phaseOf(job), width = canvas.size().width, height = canvas.size().height;
    Vec2 foot{width / 2, height * 0.86f};
    // Full until t = 0.8, then down to 0 at the end: 0.9 gives 0.5. It is applied once, through
    // the mask, so the parts below need no fade of their own.
    float fade = t < 0.8f ? 1 : (1 - t) * 5;
    int bolts = int(job.options.number("bolts", 2));
    // The sky that it comes from isn't seen, and its light lies flat on the ground.
    const Color shown = faded({}, std::clamp(fade, 0.f, 1.f));
    canvas.masked(Shade::down({0, 0, 1, height}, {{0, faded({}, 0)}, {0.3f, shown}, {1, shown}}), [&] {
        constexpr float FLAT = 0.3f;
        // Flattens the glow about the line y = foot.y, which stays where it is: with foot.y = 86,
        // 86 becomes 25.8 + 60.2 = 86, while 66 becomes 80. Without the shift the light would
        // slide up off the ground.
        canvas.moved({1, 0, 0, FLAT, 0, foot.y * (1 - FLAT)}, [&] { glow(canvas, foot, width * 0.46f, color, 0.9f); });
        glow(canvas, foot - Vec2{0, height * 0.16f}, height * 0.29f, color, 0.5f);
        // Built on the step rather than the phase, so the bolts jump to new shapes from frame to
        // frame, yet a frame painted again comes out the same.
        uint32_t flicker = uint32_t(job.step) * 17 + job.seed % 7;
        // Bolts start anywhere in the middle 40% of the width and land 0.2 of the width apart,
        // evenly about the foot: two land at -0.1 and 0.1, three at -0.2, 0 and 0.2.
        for (int i = 0; i < bolts; ++i)
            bolt(canvas, {width * (0.3f + 0.4f * chance(flicker + uint32_t(i))), 0},
                 foot + Vec2{(float(i) - float(bolts - 1) / 2) * width * 0.2f, 0}, color, width * 0.018f,
                 flicker + uint32_t(i) * 5);
        // Thinner sparks leap from the foot. Angles from 0.55 to 0.95 of a turn have a negative
        // sine, so they all point upwards.
        for (uint32_t i = 0; i < 4; ++i)
            bolt(canvas, foot, foot + around(TURN * (0.55f + 0.4f * chance(flicker + i + 9))) * width * 0.3f, color,
                 width * 0.01f, flicker + i * 3);
    });
}

// Puffs that rise and spread: poison, smoke. Options: color.
void paintCloud(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#6fbf3a");
    float t = phaseOf(job), size = std::min(canvas.size().width, canvas.size().height);
    bool loops = job.options.number("loop", 1) > 0;
    // In a loop the puffs come and go singly and the cloud as a whole must not dim, or the seam
    // would show. Played once, it swells and fades as one.
    float fade = loops ? 1 : swell(t * 0.9f + 0.08f);
    for (uint32_t i = 0; i < 16; ++i) {
        // Each puff starts at its own point in its life. Its thickness is 0 where `life` wraps
        // from 1 to 0, which hides the jump from the top back to the bottom.
        float life = part(t + chance(i + 17)), angle = TURN * chance(i), drift = size * (0.1f + 0.24f * chance(i + 30));
        // The ring of puffs is flattened to 0.6, and each one rises from 0.12 of the size below
        // its place to 0.13 above it.
        Vec2 place = canvas.box().center() +
                     Vec2{std::cos(angle) * drift, std::sin(angle) * drift * 0.6f + size * 0.12f - life * size * 0.25f};
        float radius = size * (0.1f + 0.12f * life), thick = swell(life) * fade;
        Color shade = lit(color, 0.35f * chance(i + 60) - 0.3f);
        // The gradient's centre lies up and to the left of the puff, which makes it look round and
        // lit from there.
        canvas.fill(PaintPath::circle(place, radius),
                    Shade::around(place - Vec2{radius * 0.3f, radius * 0.4f}, radius * 1.3f,
                                  {{0, faded(lit(shade, 0.45f), 0.6f * thick)},
                                   {0.6f, faded(shade, 0.45f * thick)},
                                   {1, faded(shade, 0)}}));
    }
}

// Green light and leaves that rise. Options: color.
void paintHeal(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#5fe08a");
    float t = phaseOf(job), width = canvas.size().width, height = canvas.size().height,
          strength = swell(t * 0.94f + 0.04f);
    Vec2 foot{width / 2, height * 0.84f};
    glow(canvas, foot - Vec2{0, height * 0.3f}, width * 0.48f, color, 0.7f * strength);
    for (float size : {0.42f, 0.3f})
        canvas.line(PaintPath::ellipse(foot, width * size * (0.7f + 0.3f * t), width * size * 0.28f),
                    faded(lit(color, 0.5f), strength), 2);
    for (uint32_t i = 0; i < 9; ++i) {
        // A run holds 1.2 climbs, so the signs don't end where they began; `strength` is close to
        // 0 at both ends and covers that. The wrap within a run is hidden by `swell(climb)`, which
        // brings the size to 0.
        float climb = part(t * 1.2f + chance(i + 8));
        Vec2 place = foot + Vec2{(chance(i + 21) - 0.5f) * width * 0.75f, -climb * height * 0.78f};
        float size = width * 0.055f * swell(climb) * (0.7f + 0.6f * chance(i));
        // Odd ones are twinkles, even ones plus signs made of two crossed bars.
        if (i % 2) {
            twinkle(canvas, place, size * 1.6f, color, strength);
        } else {
            for (PaintPath arm :
                 {PaintPath::round({place.x - size, place.y - size * 0.32f, 2 * size, size * 0.64f}, size * 0.2f),
                  PaintPath::round({place.x - size * 0.32f, place.y - size, size * 0.64f, 2 * size}, size * 0.2f)})
                canvas.fill(arm, faded(lit(color, 0.65f), strength));
        }
    }
}

// A bubble of force round the whole body. Options: color.
void paintShield(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#58b4ff");
    // These are half the bubble's width and height, not the canvas's.
    float t = phaseOf(job), width = canvas.size().width * 0.44f, height = canvas.size().height * 0.46f;
    Vec2 center = canvas.box().center();
    PaintPath bubble = PaintPath::ellipse(center, width, height);
    // Squeezes a circle about center.x so that its round gradient follows the ellipse. On a canvas
    // of 100 by 200 the half axes are 44 and 92, and the circle's right edge at 142 lands at 94,
    // which is 50 + 44.
    canvas.moved({width / height, 0, 0, 1, center.x * (1 - width / height), 0}, [&] {
        canvas.fill(PaintPath::circle(center, height), Shade::around(center, height,
                                                                     {{0, faded(color, 0.04f)},
                                                                      {0.65f, faded(color, 0.16f)},
                                                                      {0.92f, faded(lit(color, 0.2f), 0.5f)},
                                                                      {1, faded(lit(color, 0.6f), 0.85f)}}));
    });
    canvas.clipped(bubble, [&] {
        // The band of light rises from 1.3 half heights below the centre to 1.3 above. As it
        // reaches 0.3 to either side, it only touches the rim at both ends, so its jump back isn't
        // seen.
        float sweep = center.y + height * (1.3f - 2.6f * part(t));
        canvas.fill(PaintPath::rect({0, sweep - height * 0.3f, canvas.size().width, height * 0.6f}),
                    Shade::down({0, sweep - height * 0.3f, 1, height * 0.6f},
                                {{0, faded(color, 0)}, {0.5f, faded(lit(color, 0.6f), 0.4f)}, {1, faded(color, 0)}}));
        canvas.fill(PaintPath::ellipse(center - Vec2{width * 0.4f, height * 0.55f}, width * 0.28f, height * 0.16f),
                    faded({}, 0.45f));
    });
    // Drawn after the clip has ended, which would otherwise cut away the outer half of the line.
    canvas.line(bubble, faded(lit(color, 0.65f), 0.85f), 1.4f);
}

// Burning stones fall from the upper left. Options: color.
void paintMeteor(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#ff6a1e");
    float t = phaseOf(job), width = canvas.size().width, height = canvas.size().height;
    for (uint32_t i = 0; i < 5; ++i) {
        // The stones are a fifth of a run apart and each lives exactly one run, so a loop closes
        // without a seam.
        float life = part(t + float(i) * 0.2f);
        Vec2 ground{width * (0.5f + 0.3f * chance(i + 2)), height * (0.72f + 0.12f * chance(i + 7))};
        // The stone starts one whole `way` before its ground and arrives at life 0.67; at 0.4 it
        // still has 0.4 of the way to go.
        Vec2 way{width * 0.3f, height * 0.5f}, stone = ground - way * std::max(0.f, 1 - life * 1.5f);
        // From about the moment of landing, a flash takes the stone's place. It grows from 0.1 to
        // 0.3 of the width while its opacity falls from 0.96 to 0.
        if (life > 0.66f) {
            glow(canvas, ground, width * 0.3f * (life * 2 - 1), color, 1.6f * (1 - life) / 0.34f * 0.6f);
            continue;
        }
        // Seven glows trail back along the way, smaller and fainter with distance. They come
        // before the stone so that it covers the nearest of them.
        for (int back = 1; back <= 7; ++back)
            glow(canvas, stone - way * (0.055f * float(back)), width * 0.1f * (1 - float(back) * 0.1f), color,
                 0.7f - 0.08f * float(back));
        canvas.fill(
            PaintPath::circle(stone, width * 0.055f),
            Shade::around(stone, width * 0.06f, {{0, Color::rgb(0xfff3c0)}, {0.6f, color}, {1, Color::rgb(0x5a1c08)}}));
    }
}

// A circle of signs on the ground. Options: color.
void paintRunes(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "gold");
    float t = phaseOf(job), width = canvas.size().width, reach = width * 0.46f;
    Vec2 center = canvas.box().center();
    float fade = job.options.number("loop", 1) > 0 ? 1 : swell(t * 0.92f + 0.05f);
    // Halves the height about center.y, which stays in place, so that the circles look as if they
    // lay on the ground.
    canvas.moved({1, 0, 0, 0.5f, 0, center.y / 2}, [&] {
        glow(canvas, center, reach, color, 0.6f * fade);
        for (float size : {0.96f, 0.86f, 0.46f})
            canvas.line(PaintPath::circle(center, reach * size), faded(lit(color, 0.45f), 0.9f * fade), 2);
        for (int i = 0; i < 8; ++i) {  // the eight signs: three lines each, whole or broken
            // The signs stand 45 degrees apart, and a run turns them on by as much.
            canvas.moved(turnedAbout(center, 45 * (float(i) + t)), [&] {
                for (int bar = 0; bar < 3; ++bar) {
                    // The three bars lie at 0.78, 0.68 and 0.58 of the reach, between the rings at
                    // 0.86 and 0.46.
                    float y = center.y - reach * (0.78f - 0.1f * float(bar)), w = reach * 0.15f;
                    // Bit `bar` of i decides: set means a whole line, clear a gap in the middle.
                    // Sign 5 is 101 in binary, so its outer and inner bars are whole and the
                    // middle one is broken.
                    PaintPath line = PaintPath()
                                         .moveTo({center.x - w, y})
                                         .lineTo({i >> bar & 1 ? center.x + w : center.x - w * 0.25f, y});
                    if (!(i >> bar & 1)) line.moveTo({center.x + w * 0.25f, y}).lineTo({center.x + w, y});
                    canvas.line(line, faded(lit(color, 0.7f), fade), 3);
                }
            });
        }
        // Both halves have the same shape, half a turn apart, and fit together into a disc. They
        // turn against the signs, by 90 degrees in a run.
        for (float turn : {0.f, 180.f})
            canvas.moved(turnedAbout(center, turn - 90 * t), [&] {
                float r = reach * 0.4f;
                // The outline is drawn for a radius of 1 about the origin, so the transform needs
                // just the scale r and the centre.
                PaintPath half = PaintPath::parse(
                    "M0 -1 C0.552 -1 1 -0.552 1 0 C1 0.552 0.552 1 0 1 C0.276 1 0.5 0.776 0.5 0.5 C0.5 0.224 0.276 0 0 "
                    "0 C-0.276 0 -0.5 -0.224 -0.5 -0.5 C-0.5 -0.776 -0.276 -1 0 -1 Z");
                canvas.fill(half.transformed({r, 0, 0, r, center.x, center.y}),
                            faded(turn > 0 ? lit(color, 0.8f) : lit(color, -0.7f), 0.85f * fade));
            });
    });
}

// A skill's picture: an effect on a dark plate. Options: under and effect (painters), subject (over them),
// inset (its distance from the edge), phase, tone, and those of the painters.
void paintSkill(PaintCanvas &canvas, const PaintJob &job) {
    // The field lies 2 further in than the box and its corner radius is 2 smaller, so the dark rim
    // keeps its width round the corners.
    Rect box = canvas.box(2), field = canvas.box(4);
    Color tone = job.color("tone", "navy");
    PaintPath edge = PaintPath::round(box, 12), inside = PaintPath::round(field, 10);
    canvas.fill(edge, Color::rgb(0x1c1009));
    canvas.fill(inside, Shade::around(field.center(), field.width * 0.75f,
                                      {{0, lit(tone, 0.1f)}, {0.5f, lit(tone, -0.35f)}, {1, lit(tone, -0.8f)}}));
    // The painters get the same job and the whole canvas, so they read their options, such as
    // color and loop, from this one, and the clip cuts off what goes beyond the field. A name
    // without a painter is passed over.
    canvas.clipped(inside, [&] {
        for (const char *layer : {"under", "effect"})
            if (PaintFunction paint = findPainter(job.options.text(layer))) paint(canvas, job);
        if (job.options.has("subject"))
            paintSubject(canvas, job, job.options.text("subject"),
                         canvas.box(canvas.size().width * job.options.number("inset", 0.2f)));
    });
    // The shadow must follow the effects to darken their edges too, and the gold line comes last
    // to lie over the rim.
    canvas.innerShadow(inside, {faded({0, 0, 0}, 0.65f), 8});
    goldLine(canvas, edge, box, 2);
}

}  // namespace engine
