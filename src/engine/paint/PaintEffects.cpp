// Light that moves: halos, sparks, flames and magic. Each frame is painted from its place in the run; the option "loop"
// (1 unless stated) makes the last frame lead to the first again.
#include "engine/paint/PaintLight.h"

namespace engine {

// A comet or two that run round a button. Options: color, radius (of the corners; none for a circle), comets.
void paintHalo(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "gold");
    // The path keeps as far from the border as the glow at a comet's head reaches, so that the
    // glow is not cut off.
    float phase = phaseOf(job), inset = std::min(canvas.size().width, canvas.size().height) * 0.09f;
    Rect box = canvas.box(inset);
    float radius = job.options.number("radius", box.width / 2);
    int comets = int(job.options.number("comets", 2));
    // The faint track breathes between 0.2 and 0.4, one whole wave in a run, so its end meets its
    // start.
    canvas.line(PaintPath::round(box, radius), faded(color, 0.3f + 0.1f * std::sin(TURN * phase)), 2.2f);
    for (int comet = 0; comet < comets; ++comet) {
        // A place on the track, as a share of the way round. In one run a comet goes only as far
        // as the next one's start: of two, the first goes from 0 to 0.5 and the second from 0.5 to
        // 1, which looks like the first frame again.
        float head = (phase + float(comet)) / float(comets);
        // From the tail's end to the head, so that the larger and brighter glows lie on top. The
        // tail is 0.34 of the way long, and near the start its places are below 0.
        for (int i = 26; i >= 0; --i) {
            float age = float(i) / 26;
            // Squared, the light drops quickly behind the head: 0.75 there, about 0.19 halfway, 0
            // at the end.
            glow(canvas, roundBox(box, radius, head - age * 0.34f), inset * (1 - age * 0.7f), color,
                 0.75f * (1 - age) * (1 - age));
        }
        twinkle(canvas, roundBox(box, radius, head), inset * 1.05f, color, 1);
    }
}

// Stars that flare up here and there. Options: color, count, spread (share of the picture).
void paintSparks(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "shine");
    float phase = phaseOf(job), spread = job.options.number("spread", 0.8f),
          size = std::min(canvas.size().width, canvas.size().height);
    int count = int(job.options.number("count", 6));
    for (int i = 0; i < count; ++i) {
        // The numbers given to chance depend on the star alone, not on the frame, so a star stays
        // in its place while it flares. Steps of 7 keep the three draws of one star apart from
        // those of the next.
        Vec2 place = canvas.box().center() + Vec2{(chance(uint32_t(i) * 7 + 1) - 0.5f) * canvas.size().width,
                                                  (chance(uint32_t(i) * 7 + 2) - 0.5f) * canvas.size().height} *
                                                 spread;
        // Stars start evenly spread over the run, so they do not all flare at once. Past 1 the
        // life begins anew: at phase 0.5 the fifth of six has 0.5 + 0.67, that is 0.17.
        float life = part(phase + float(i) / float(count));
        twinkle(canvas, place, size * 0.2f * swell(life * 1.4f) * (0.6f + 0.4f * chance(uint32_t(i) * 7 + 3)), color,
                1);
    }
}

// Options: color, width (share of the picture).
void paintFire(PaintCanvas &canvas, const PaintJob &job) {
    Size size = canvas.size();
    Color color = job.color("color", "#ff6a1e");
    float phase = phaseOf(job), width = size.width * job.options.number("width", 0.62f);
    Vec2 foot{size.width / 2, size.height * 0.87f};
    // The side flames come first, so that the large one covers their inner edges. Their phases are
    // shifted, not sped up: the three flicker out of step and still close the loop.
    fire(canvas, foot - Vec2{width * 0.28f, 0}, width * 0.5f, size.height * 0.55f, phase + 0.4f, color);
    fire(canvas, foot + Vec2{width * 0.28f, 0}, width * 0.5f, size.height * 0.5f, phase + 0.7f, color);
    fire(canvas, foot, width * 0.72f, size.height * 0.72f, phase, color);
    for (int i = 0; i < 6; ++i) {
        float life = part(phase + float(i) / 6);
        // An ember starts inside the flames, a quarter of the height above the foot, and climbs to
        // 0.9 of it, slightly beyond the upper border. There its light, 1 - life, has reached 0,
        // so its jump back is not seen.
        Vec2 ember =
            foot + Vec2{(chance(uint32_t(i) + 40) - 0.5f) * width * 1.1f, -size.height * (0.25f + 0.65f * life)};
        glow(canvas, ember, size.width * 0.035f * (1.2f - life), mix(color, Color::rgb(0xffe08a), 0.6f), 1 - life);
    }
}

// Light that rises behind somebody powerful. Options: color.
void paintAura(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#b04aff");
    float phase = phaseOf(job), width = canvas.size().width, height = canvas.size().height;
    Vec2 foot{width / 2, height * 0.8f};
    auto veil = [&](Vec2 center, float radius, float opacity) {  // light without a bright middle
        canvas.fill(
            PaintPath::circle(center, radius),
            Shade::around(center, radius,
                          {{0, faded(color, opacity)}, {0.5f, faded(color, opacity * 0.55f)}, {1, faded(color, 0)}}));
    };
    // Flattens circles into rings on the ground. The shift holds the foot's height still: with
    // foot.y 80, 80 becomes 32 + 48 = 80, while 60 becomes 72. Scale and shift must change
    // together.
    constexpr float FLAT = 0.4f;
    canvas.moved({1, 0, 0, FLAT, 0, foot.y * (1 - FLAT)}, [&] {
        veil(foot, width * 0.47f, 0.45f);
        // The ring's own size is added to its phase, so the two do not widen and narrow in step.
        for (float size : {0.42f, 0.34f})
            canvas.line(PaintPath::circle(foot, width * (size + 0.015f * std::sin(TURN * (phase + size)))),
                        faded(lit(color, 0.5f), 0.55f), 2.5f);
    });
    for (uint32_t i = 0; i < 20; ++i) {
        // Cosines of even steps gather near -1 and 1, so the veils are denser at the sides. As
        // they climb they draw in to half that width and shrink.
        float climb = part(phase + chance(i + 3)), x = std::cos(TURN * float(i) / 20);
        Vec2 place = foot + Vec2{x * width * 0.26f * (1 - climb * 0.5f), -(0.05f + climb * 0.55f) * height};
        veil(place, width * 0.2f * (1 - climb * 0.45f), 0.32f * swell(climb * 0.85f + 0.12f));
    }
    for (uint32_t i = 0; i < 7; ++i) {
        // These numbers for chance do not overlap those of the veils, so sparks and veils move
        // independently.
        float climb = part(phase + chance(i + 40));
        Vec2 place = foot + Vec2{(chance(i + 60) - 0.5f) * width * 0.8f, -climb * height * 0.7f};
        twinkle(canvas, place, width * 0.03f * swell(climb), color, 0.9f);
    }
}

// Light that bursts from the middle, once. Options: color, rays.
void paintBurst(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "gold");
    float phase = phaseOf(job), reach = std::min(canvas.size().width, canvas.size().height) / 2;
    Vec2 center = canvas.box().center();
    // Stays bright for long and then drops: 0.75 at half time, 0 at the end. Phase is used here
    // without wrapping, as the burst does not begin again within a run.
    float fade = 1 - phase * phase;
    int rays = int(job.options.number("rays", 10));
    glow(canvas, center, reach * (0.35f + 0.5f * phase), color, fade);
    canvas.line(PaintPath::circle(center, reach * (0.15f + 0.78f * phase)), faded(lit(color, 0.4f), fade * 0.9f),
                1 + reach * 0.07f * (1 - phase));
    for (int i = 0; i < rays; ++i) {
        // A ray strays from its even place by at most 0.3 of a step, so rays look irregular but
        // keep their order.
        float angle = TURN * (float(i) + 0.3f * chance(uint32_t(i))) / float(rays),
              length = reach * (0.6f + 0.35f * chance(uint32_t(i) + 90));
        Vec2 way = around(angle), side{-way.y, way.x};
        // The tip starts at 0.35 of the length and arrives at phase 0.59, while the tail follows
        // to 0.9. The ray thus shoots outwards, then shortens and thins away.
        float from = length * phase * 0.9f, to = length * std::min(1.f, 0.35f + phase * 1.1f),
              width = reach * 0.05f * (1 - phase);
        canvas.fill(PaintPath::polygon({center + way * from, center + way * ((from + to) / 2) + side * width,
                                        center + way * to, center + way * ((from + to) / 2) - side * width}),
                    faded(lit(color, 0.6f), fade));
    }
}

// A column of light out of the ground, with rings that climb it.
void paintPillar(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "gold");
    Size size = canvas.size();
    // One strength drives width, mask, rings and sparks, so that the whole pillar swells and fades
    // as one.
    float phase = phaseOf(job), strength = swell(phase * 0.94f + 0.05f),
          width = size.width * 0.56f * (0.6f + 0.4f * strength);
    Vec2 foot{size.width / 2, size.height * 0.88f};
    auto ring = [&](float y, float radius, float opacity) {
        PaintPath path = PaintPath::ellipse({foot.x, y}, radius, radius * 0.3f);
        canvas.line(path, faded(color, opacity * 0.4f), 6), canvas.line(path, faded(lit(color, 0.6f), opacity), 1.8f);
    };
    // Reaches below the foot by the half height of the ellipse added there, so the shades cover
    // the rounded end too.
    Rect column{foot.x - width / 2, 0, width, foot.y + width * 0.15f};
    // The mask fades the light upwards while the fill fades it sideways; one straight shade could
    // do only one of the two.
    canvas.masked(
        Shade::down(column, {{0, faded({}, 0)}, {0.6f, faded({}, strength * 0.7f)}, {1, faded({}, strength)}}), [&] {
            PaintPath shape =
                PaintPath::rect({column.x, 0, width, foot.y}).add(PaintPath::ellipse(foot, width / 2, width * 0.15f));
            canvas.fill(shape, Shade::across(column, {{0, faded(color, 0)},
                                                      {0.18f, faded(color, 0.45f)},
                                                      {0.5f, faded(lit(color, 0.7f), 0.85f)},
                                                      {0.82f, faded(color, 0.45f)},
                                                      {1, faded(color, 0)}}));
        });
    ring(foot.y, width * 0.62f, strength);
    for (int i = 0; i < 4; ++i) {
        // In a run the rings climb one and a half times. That still closes the loop, since half a
        // way is two of their quarter steps: each ends where another began. A new count or speed
        // has to keep this.
        float climb = part(phase * 1.5f + float(i) / 4);
        ring(foot.y - climb * size.height * 0.8f, width * (0.6f - 0.25f * climb), strength * (1 - climb));
    }
    for (int i = 0; i < 14; ++i) {
        float climb = part(phase * 1.3f + chance(uint32_t(i) + 5));
        Vec2 place{foot.x + (chance(uint32_t(i) + 70) - 0.5f) * width * 1.3f, foot.y - climb * size.height * 0.85f};
        twinkle(canvas, place, size.width * 0.06f * swell(climb), color, strength);
    }
}

// A whirl on the ground that swallows light: a way to another place.
void paintPortal(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "#4aa8ff");
    Size size = canvas.size();
    float phase = phaseOf(job), reach = size.width * 0.46f;
    // Leaves 4 below the whirl: the outer glow, 1.05 of reach, is flattened to about 0.48 of it,
    // under the 0.5 kept free.
    Vec2 center{size.width / 2, size.height - reach * 0.5f - 4};
    // Lays the whirl on the ground without moving its center, because 0.46 and 0.54 add up to 1.
    canvas.moved({1, 0, 0, 0.46f, 0, center.y * 0.54f}, [&] {
        glow(canvas, center, reach * 1.05f, color, 0.8f);
        canvas.fill(PaintPath::circle(center, reach * 0.82f), Shade::around(center, reach * 0.82f,
                                                                            {{0, faded(lit(color, 0.85f), 0.95f)},
                                                                             {0.35f, faded(color, 0.8f)},
                                                                             {0.8f, faded(lit(color, -0.65f), 0.85f)},
                                                                             {1, faded(lit(color, -0.6f), 0)}}));
        for (int arm = 0; arm < 5; ++arm) {
            std::vector<Vec2> spiral;
            for (int i = 0; i <= 12; ++i) {
                float t = float(i) / 12;
                // A run turns the arms by a fifth of a circle, the gap between two of them, so
                // each arrives where its neighbor was and the loop closes. Another number of arms
                // needs the same number under phase.
                spiral.push_back(center + around(TURN * (float(arm) / 5 - phase / 5 + t * 0.55f)) *
                                              (reach * (0.08f + 0.84f * t)));
            }
            canvas.line(PaintPath::smooth(spiral, false), faded(lit(color, 0.55f), 0.55f), reach * 0.07f);
            canvas.line(PaintPath::smooth(spiral, false), faded({}, 0.6f), reach * 0.02f);
        }
        canvas.line(PaintPath::circle(center, reach * 0.88f), faded(lit(color, 0.5f), 0.9f), 2.5f);
    });
    // Outside the flattening, so that the sparks rise upright. At the end of the climb they are
    // 0.05 of reach below the upper border.
    for (int i = 0; i < 12; ++i) {
        float climb = part(phase + chance(uint32_t(i) + 11));
        Vec2 place = center + Vec2{std::cos(TURN * chance(uint32_t(i))) * reach * 0.75f * (1 - climb * 0.4f),
                                   -climb * (size.height - reach * 0.55f) + 4};
        twinkle(canvas, place, size.width * 0.05f * swell(climb), color, 0.95f);
    }
}

// A soft point of light.
void paintGlow(PaintCanvas &canvas, const PaintJob &job) {
    float reach = std::min(canvas.size().width, canvas.size().height) / 2;
    glow(canvas, canvas.box().center(), reach, job.color("color", "shine"), 0.9f);
    // A smaller, paler core over the wide light. Phase plays no part, so every frame is the same.
    glow(canvas, canvas.box().center(), reach * 0.45f, lit(job.color("color", "shine"), 0.6f), 1);
}

// Beams behind a thing that was won; to be turned slowly.
void paintRays(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "shine");
    Vec2 center = canvas.box().center();
    float reach = canvas.size().width / 2;
    // Fades the beams to nothing at reach, which hides the straight outer edges of the triangles.
    canvas.masked(
        Shade::around(center, reach, {{0, faded({}, 0.9f)}, {0.5f, faded({}, 0.5f)}, {1, faded({}, 0)}}), [&] {
            for (int i = 0; i < 14; ++i) {
                // Broad strong beams take turns with narrow faint ones; the count must be even, or
                // two broad ones would meet where the circle closes. Steps are about 0.45 radians,
                // so gaps of about 0.25 remain.
                float angle = TURN * float(i) / 14, half = i % 2 ? 0.07f : 0.13f;
                canvas.fill(PaintPath::polygon(
                                {center, center + around(angle - half) * reach, center + around(angle + half) * reach}),
                            faded(color, i % 2 ? 0.55f : 0.8f));
            }
        });
    glow(canvas, center, reach * 0.5f, color, 0.6f);
}

// A rocket's stars open, hang and fall.
void paintFirework(PaintCanvas &canvas, const PaintJob &job) {
    float t = phaseOf(job), reach = canvas.size().width / 2;
    Vec2 center = canvas.box().center();
    const uint32_t kind = job.numbers.size() > 1 ? uint32_t(job.number()) : 1;  // the last number is the frame
    const uint32_t tones[] = {0xff5a4a, 0xffc83a, 0x5ad0ff, 0x8aff7a, 0xff7ae0, 0xffffff};
    for (uint32_t burst = 0; burst < 3; ++burst) {
        // The three open one after another, each living two thirds of the run: from 0 to 0.67,
        // 0.15 to 0.81 and 0.29 to 0.96. The last frames are dark, so a repeat has no jump.
        float life = std::clamp(t * 1.5f - float(burst) * 0.22f, 0.f, 1.f);
        if (life <= 0 || life >= 1) continue;
        Vec2 from = center + Vec2{(chance(burst + 4) - 0.5f) * reach * 0.9f, (chance(burst + 9) - 0.6f) * reach * 0.7f};
        // Steps of 2 among 6 tones give the three bursts different colors: kind 1 takes the tones
        // 1, 3 and 5.
        Color color = Color::rgb(tones[(kind + burst * 2) % 6]);
        // Stars fly out fast and then hang: at half their life they have gone three quarters of
        // the way, with three quarters of their light left.
        float spread = reach * 0.55f * (1 - (1 - life) * (1 - life)), fade = 1 - life * life;
        for (uint32_t i = 0; i < 22; ++i) {
            // Each burst is turned by one more radian and, with 22 stars in blocks of 40, draws
            // its own numbers, so no two look alike.
            Vec2 way = around(TURN * float(i) / 22 + float(burst)) * (0.55f + 0.45f * chance(i + burst * 40));
            // The fall grows with the square of life, as under gravity. The streak's inner end
            // does not get it, so the streaks tilt downwards as the stars sink.
            Vec2 star = from + way * spread + Vec2{0, reach * 0.16f * life * life};
            canvas.line(PaintPath().moveTo(from + way * spread * 0.72f).lineTo(star), faded(color, 0.5f * fade),
                        reach * 0.009f);
            twinkle(canvas, star, reach * 0.07f * (1 - life * 0.4f), color, fade);
        }
        glow(canvas, from, reach * 0.35f * (1 - life), color, fade);
    }
}

}  // namespace engine
