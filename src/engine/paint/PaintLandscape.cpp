// A painted country in depth: sky, mountains behind mountains, water, a pagoda, mist and clouds. Each layer can be a
// picture of its own, so that a screen lets them drift apart.
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// The light of an hour.
struct Hour {
    // The colours are written as 0xRRGGBB and filled by position in hourOf, so the order here has
    // to match the table. far, near and front are the land from the back to the viewer.
    uint32_t zenith, sky, horizon, sun, far, near, front, glow;
};

const Hour &hourOf(const PaintJob &job) {
    static const std::unordered_map<std::string, Hour> HOURS = {
        {"dawn", {0x4a6aa8, 0xa8b8d8, 0xffd8b0, 0xfff4d8, 0xa8b0cc, 0x5a7490, 0x22303c, 0xffe8c0}},
        {"day", {0x2f7ac8, 0x8cc8ee, 0xe8f6f4, 0xffffff, 0x9cc4d8, 0x4a8a80, 0x1c4a40, 0xffffff}},
        {"dusk", {0x2c2858, 0x8a4a78, 0xffa860, 0xffe0a0, 0x8a5a80, 0x4a3058, 0x1a1028, 0xffc080}},
        {"night", {0x060a20, 0x14264e, 0x3a5a8c, 0xf4f0d8, 0x2a3e68, 0x16223e, 0x080c18, 0x9ac0ff}},
    };
    // A missing hour and an unknown one both end at dusk. The table is static, so the reference
    // that is returned stays valid and a Scene may keep it.
    auto found = HOURS.find(job.options.text("hour", "dusk"));
    return found != HOURS.end() ? found->second : HOURS.at("dusk");
}

Color tone(uint32_t value) {
    return Color::rgb(value);
}

struct Peak {
    // width is the distance from x at which the peak has dropped to about 37% of its height.
    float x, height, width;
};

// Steep single peaks, each rounded at the top, as rain wears limestone.
float ridge(const std::vector<Peak> &peaks, float x, uint32_t seed) {
    float height = 0;
    for (const Peak &peak : peaks) {
        float away = std::abs(x - peak.x) / peak.width;
        // Taking the highest peak instead of the sum keeps neighbours apart with a valley between
        // them. The power of 2.6 gives a broad top and a steep side: half a width away 85% of the
        // height is left, two widths away almost nothing.
        height = std::max(height, peak.height * std::exp(-std::pow(away, 2.6f)));
    }
    auto rough = [&](float grain, uint32_t salt) {  // smooth chance along the line
        float at = x / grain, share = at - std::floor(at);
        // The 4096 keeps the cell positive a little way left of 0. Adding 7919 gives exactly the
        // number of the next cell, so one stretch ends on the value where the next begins and the
        // line has no jumps.
        uint32_t cell = uint32_t(int(std::floor(at)) + 4096) * 7919 + seed * 31 + salt;
        // Eases in and out, so that the slope is level where two cells meet.
        share = share * share * (3 - 2 * share);
        return chance(cell) + (chance(cell + 7919) - chance(cell)) * share - 0.5f;
    };
    // The first two parts grow with the height and roughen the peaks; the last has a fixed size
    // and also stirs the low ground.
    return height * (1 + 0.1f * rough(46, 1) + 0.05f * rough(15, 2)) + 3 * rough(6, 3);
}

std::vector<Peak> peaksOf(float width, float height, int count, uint32_t seed, float gap) {
    std::vector<Peak> peaks;
    for (int i = 0; i < count; ++i) {
        // One peak to a slot, between 0.15 and 0.85 of the way through it: with a width of 1000
        // and 5 peaks the first lies between 30 and 170. The peaks therefore stay in order and do
        // not pile up.
        float x = width * (float(i) + 0.15f + 0.7f * chance(seed + uint32_t(i) * 3)) / float(count);
        // Rises from gap in the middle to 1 at the edges. With a gap of 0.02, a peak in the middle
        // keeps 2% of its height and one at a quarter of the width 52%.
        float centre = std::min(1.f, std::abs(x / width - 0.5f) / 0.5f + gap);  // low where the title stands
        peaks.push_back({x, height * centre * (0.45f + 0.55f * chance(seed + uint32_t(i) * 3 + 1)),
                         width / float(count) * (0.45f + 0.5f * chance(seed + uint32_t(i) * 3 + 2))});
    }
    return peaks;
}

void mountains(PaintCanvas &canvas, const std::vector<Peak> &peaks, float foot, Color rock, Color mist, Color light,
               uint32_t seed) {
    float width = canvas.size().width;
    constexpr float STEP = 4;
    PaintPath outline;
    outline.moveTo({0, foot});
    std::vector<float> heights;
    // One sample for 4 units, going one step past the right edge so that the outline covers the
    // whole width. The strokes below use the same samples.
    for (float x = 0; x <= width + STEP; x += STEP) heights.push_back(ridge(peaks, x, seed));
    for (size_t i = 0; i < heights.size(); ++i) outline.lineTo({float(i) * STEP, foot - heights[i]});
    outline.lineTo({width, foot}).close();
    Rect box = outline.bounds();
    // The rock turns into the colour of the mist towards the foot, so the mountain seems to sink
    // into haze.
    canvas.fill(outline, Shade::down(box, {{0, lit(rock, 0.06f)}, {0.35f, rock}, {1, mist}}));

    // Brush strokes run down the slopes: light on the sun's side, dark on the other.
    canvas.clipped(outline, [&] {
        PaintPath bright, dark;
        for (uint32_t i = 0; i < uint32_t(width / 3); ++i) {
            // The range stops at size - 2, because the slope on the next line also reads the
            // sample after this one.
            size_t at = size_t(chance(seed + i * 5) * float(heights.size() - 2));
            float x = float(at) * STEP, height = heights[at], slope = heights[at + 1] - height;
            // Low ground near the foot gets no strokes.
            if (height < 26) continue;
            float top = foot - height + height * 0.62f * chance(seed + i * 5 + 1),
                  length = 8 + height * 0.13f * chance(seed + i * 5 + 2);
            // A positive slope climbs to the right, so downhill is left and the stroke leans that
            // way. Falling ground faces right and takes the light path, the rest the dark one.
            float lean = slope > 0 ? -0.35f : 0.35f;
            (slope < 0 ? bright : dark)
                .moveTo({x, top})
                .curveTo({x + lean * length * 0.4f, top + length * 0.3f},
                         {x + lean * length * 0.5f, top + length * 0.7f}, {x + lean * length, top + length});
        }
        canvas.line(bright, faded(light, 0.16f), 2.2f);
        canvas.line(dark, faded(lit(rock, -0.5f), 0.2f), 2.2f);
    });
    canvas.line(outline, faded(light, 0.18f), 1);
}

void trees(PaintCanvas &canvas, const std::vector<Peak> &peaks, float foot, Color color, uint32_t seed, float size) {
    PaintPath crowns;
    for (uint32_t i = 0; i < uint32_t(canvas.size().width / 7); ++i) {
        // The ridge has to be asked with the seed that the mountains were drawn with, or the trees
        // would float above the line or sink below it. The caller passes that seed times 7, and
        // the division gives it back.
        float x = canvas.size().width * chance(seed + i * 9), height = ridge(peaks, x, seed / 7);
        // Skips the low ground, and thins out the rest by chance.
        if (height < 12 || chance(seed + i * 9 + 1) > 0.7f) continue;
        float r = size * (0.6f + 0.8f * chance(seed + i * 9 + 2)), y = foot - height + r * 0.3f;
        // Three flat ovals make a crown, the middle one raised. They are gathered in one path and
        // filled once.
        for (float dx : {-0.8f, 0.f, 0.7f})
            crowns.add(PaintPath::ellipse({x + dx * r, y - (dx == 0 ? r * 0.4f : 0)}, r, r * 0.5f));
    }
    canvas.fill(crowns, color);
}

void paintSky(PaintCanvas &canvas, const Hour &hour, bool night) {
    Rect box = canvas.box();
    canvas.fill(PaintPath::rect(box), Shade::down(box, {{0, tone(hour.zenith)},
                                                        {0.42f, tone(hour.sky)},
                                                        {0.78f, tone(hour.horizon)},
                                                        {1, tone(hour.horizon)}}));
    if (night)
        for (uint32_t i = 0; i < 130; ++i) {
            // The stars depend on i alone and not on the scene's seed, so they stand in the same
            // places in each night picture of the same size. They keep to the upper 62% of the
            // sky.
            Vec2 star{box.width * chance(i), box.height * 0.62f * chance(i + 500)};
            float size = 0.5f + 1.1f * chance(i + 900);
            // i of 0, 13, 26 and so on gives ten stars out of the 130 that twinkle.
            if (i % 13 == 0)
                twinkle(canvas, star, size * 5, tone(hour.glow), 0.9f);
            else
                canvas.fill(PaintPath::circle(star, size), faded({}, 0.35f + 0.5f * chance(i + 40)));
        }
    // At night this is the moon, higher and smaller. water centres its ripples on the same 0.62 of
    // the width, so the two have to move together.
    Vec2 sun{box.width * 0.62f, box.height * (night ? 0.2f : 0.46f)};
    glow(canvas, sun, 330, tone(hour.glow), 0.5f);
    glow(canvas, sun, 120, tone(hour.sun), 0.6f);
    canvas.fill(PaintPath::circle(sun, night ? 34 : 42),
                Shade::around(
                    sun, 44, {{0, Color{}}, {0.75f, tone(hour.sun)}, {1, mix(tone(hour.sun), tone(hour.glow), 0.6f)}}));
}

// A bank of fog: thick in its middle, gone at its edges.
void mist(PaintCanvas &canvas, float y, float height, Color color, float opacity) {
    // y is the middle of the band, not its top.
    Rect band{0, y - height / 2, canvas.size().width, height};
    canvas.fill(PaintPath::rect(band),
                Shade::down(band, {{0, faded(color, 0)}, {0.5f, faded(color, opacity)}, {1, faded(color, 0)}}));
}

// A cloud with a round top that melts away below.
void cloud(PaintCanvas &canvas, Vec2 center, float width, float height, Color light, Color shade, uint32_t seed) {
    for (int layer = 0; layer < 3; ++layer) {
        PaintPath heads;
        // Later layers are narrower, lower and nearer to the light colour, and lie over the
        // earlier ones. That leaves a dark rim round a bright heart.
        float size = 1 - 0.22f * float(layer), drop = height * 0.13f * float(layer);
        for (uint32_t i = 0; i < 9; ++i) {
            // body follows half a circle: 0 at the ends of the first layer and 1 in the middle.
            // Puffs there have a radius of 0.16 of the height at the ends and up to 0.46 in the
            // middle. The max guards the root against rounding below 0.
            float along = (float(i) / 8 * 2 - 1) * size, body = std::sqrt(std::max(0.f, 1 - along * along));
            float r = height * (0.16f + 0.3f * body * (0.5f + 0.5f * chance(seed + i + uint32_t(layer) * 40)));
            // Raising a puff by 0.8 of its radius puts the undersides on nearly the same level, so
            // the heads differ in height but the base stays flat.
            heads.add(
                PaintPath::ellipse(center + Vec2{along * width * 0.4f, drop + height * 0.2f - r * 0.8f}, r * 1.35f, r));
        }
        heads.add(PaintPath::ellipse(center + Vec2{0, drop + height * 0.2f}, width * 0.45f * size, height * 0.16f));
        Color top = mix(shade, light, 0.35f + 0.32f * float(layer));
        // The shade begins and ends relative to drop, so the lower layers fade out lower down.
        canvas.fill(heads, Shade::down({0, center.y - height * 0.5f + drop, 1, height * 0.86f},
                                       {{0, faded(top, 0.85f)}, {0.5f, faded(top, 0.6f)}, {1, faded(top, 0)}}));
    }
}

// A tower of many roofs whose windows are lit.
void pagoda(PaintCanvas &canvas, Vec2 foot, float height, int floors, Color body, Color light) {
    // The extra 0.9 of a storey leaves room above the last floor for its roof and the spire: a
    // height of 190 with 6 floors gives storeys of about 27.5.
    float storey = height / (float(floors) + 0.9f), width = height * 0.24f;
    for (int i = 0; i < floors; ++i) {
        // Floors are drawn from the ground up and narrow as they rise, to half the width for the
        // last of six. A roof reaches past its own storey, and the walls of the next are then
        // painted over it.
        float share = 1 - 0.6f * float(i) / float(floors), y = foot.y - storey * float(i), w = width * share;
        Rect walls{foot.x - w / 2, y - storey, w, storey};
        canvas.fill(PaintPath::rect(walls),
                    Shade::across(walls, {{0, lit(body, -0.2f)}, {0.7f, lit(body, 0.12f)}, {1, lit(body, 0.02f)}}));
        for (float side : {-0.26f, 0.f, 0.26f}) {
            Rect window{foot.x + side * w - w * 0.075f, y - storey * 0.62f, w * 0.15f, storey * 0.46f};
            glow(canvas, window.center(), w * 0.34f, light, 0.5f);
            canvas.fill(PaintPath::round(window, w * 0.05f), lit(light, 0.3f));
        }
        // The eaves reach 0.92 of the wall's width to either side of the middle, so the roof is
        // almost twice as wide as the walls.
        float reach = w * 0.92f, eaves = y - storey * 0.78f;
        PaintPath roof =
            PaintPath()
                .moveTo({foot.x - reach, eaves - storey * 0.1f})
                .curveTo({foot.x - reach * 0.6f, eaves + storey * 0.12f},
                         {foot.x + reach * 0.6f, eaves + storey * 0.12f}, {foot.x + reach, eaves - storey * 0.1f})
                .curveTo({foot.x + reach * 0.7f, eaves - storey * 0.1f}, {foot.x + w * 0.45f, eaves - storey * 0.3f},
                         {foot.x + w * 0.34f, eaves - storey * 0.48f})
                .lineTo({foot.x - w * 0.34f, eaves - storey * 0.48f})
                .curveTo({foot.x - w * 0.45f, eaves - storey * 0.3f}, {foot.x - reach * 0.7f, eaves - storey * 0.1f},
                         {foot.x - reach, eaves - storey * 0.1f})
                .close();
        canvas.fill(roof, lit(body, -0.45f));
        canvas.line(roof, faded(light, 0.35f), 0.8f);
    }
    float top = foot.y - storey * float(floors) - storey * 0.25f;
    canvas.line(PaintPath().moveTo({foot.x, top}).lineTo({foot.x, top - storey * 0.75f}), lit(body, -0.4f), 2.4f);
    canvas.fill(PaintPath::circle({foot.x, top - storey * 0.8f}, 2.6f), lit(light, 0.2f));
}

// An old pine that leans over the water, its needles in flat pads.
void pine(PaintCanvas &canvas, Vec2 foot, float height, Color dark, Color light, uint32_t seed) {
    Vec2 top = foot + Vec2{-height * 0.62f, -height * 0.86f};
    // A point on the trunk, 0 at the foot and 1 at the tip. The straight way gets a side sway and
    // an upward bow; both are 0 at the foot, so the tree stays rooted where it was asked for.
    // Trunk and boughs share this curve, which keeps the boughs attached.
    auto on = [&](float t) {
        return foot + (top - foot) * t +
               Vec2{std::sin(t * 7) * height * 0.06f, -std::sin(t * TURN / 2) * height * 0.1f};
    };
    std::vector<Vec2> trunk;
    for (int i = 0; i <= 8; ++i) trunk.push_back(on(float(i) / 8));
    // Drawn in eight pieces so that the width can fall from 15 at the foot to 3.8 at the tip.
    for (size_t i = 0; i + 1 < trunk.size(); ++i)
        canvas.line(PaintPath().moveTo(trunk[i]).lineTo(trunk[i + 1]), dark, 15 - 1.6f * float(i));
    for (uint32_t i = 0; i < 9; ++i) {
        // Boughs begin a third of the way up and change sides. They get shorter with height: for a
        // tree of 250 from 68 down to 35.
        float t = 0.34f + 0.66f * float(i) / 8, side = i % 2 ? 1.f : -1.f, reach = height * (0.34f - 0.2f * t) * side;
        Vec2 from = on(t), pad = from + Vec2{reach + 6 * side, -height * 0.05f - 9 * chance(seed + i)};
        canvas.line(PaintPath().moveTo(from).curveTo(from + Vec2{reach * 0.4f, 3}, pad + Vec2{-reach * 0.3f, 8}, pad),
                    dark, 4.5f);
        float wide = height * (0.2f - 0.07f * t);
        // The two sides come first and the raised, lighter middle last, so that it lies on top.
        for (float part : {-0.62f, 0.6f, 0.f})
            canvas.fill(PaintPath::ellipse(pad + Vec2{part * wide, part == 0 ? -5.f : 2.f}, wide * 0.62f, wide * 0.2f),
                        mix(dark, light, part == 0 ? 0.32f : 0.14f));
        PaintPath needles;
        for (uint32_t k = 0; k < 15; ++k) {
            Vec2 at = pad + Vec2{(chance(seed + i * 30 + k) - 0.5f) * wide * 1.9f, -4.f};
            needles.moveTo(at).lineTo(at + Vec2{(chance(seed + k) - 0.5f) * 9, -5 - 6 * chance(seed + i + k)});
        }
        canvas.line(needles, mix(dark, light, 0.3f), 1.5f);
    }
}

// A small island with two towers, and their image in the water.
void island(PaintCanvas &canvas, Vec2 middle, const Hour &hour) {
    Color earth = mix(tone(hour.near), tone(hour.front), 0.55f),
          body = mix(tone(hour.near), Color::rgb(0x7a3424), 0.5f), light = Color::rgb(0xffc860);
    // Draws around (0, 0) with the water line near y = 0, because it runs twice under different
    // transforms: once mirrored and once upright.
    auto draw = [&] {
        PaintPath hill =
            PaintPath::smooth(
                {{-190, 6}, {-130, -8}, {-74, -22}, {-20, -40}, {46, -38}, {96, -18}, {150, -10}, {200, 6}}, false)
                .lineTo({0, 12})
                .close();
        pagoda(canvas, {0, -32}, 190, 6, body, light);
        pagoda(canvas, {80, -16}, 74, 3, body, light);
        // Filled after the towers, so the hill covers their feet.
        canvas.fill(hill, Shade::down({0, -44, 1, 56}, lit(earth, 0.12f), earth));
        for (uint32_t i = 0; i < 26; ++i) {
            float x = -160 + 330 * chance(i + 2), r = 6 + 7 * chance(i + 50), y = -36 * std::exp(-x * x / 9000) + 2;
            // Leaves the ground in front of the two towers free of bushes.
            if (std::abs(x) < 20 || std::abs(x - 80) < 10) continue;
            for (float dx : {-0.7f, 0.7f, 0.f})
                canvas.fill(PaintPath::ellipse({x + dx * r, y - (dx == 0 ? r * 0.7f : r * 0.2f)}, r, r * 0.7f),
                            mix(earth, tone(hour.near), 0.15f + 0.25f * chance(i + 9)));
        }
    };
    // The mirror image comes first and the island covers its upper edge. A y of -100 lands 62 + 6
    // below the middle, so the image is upside down and shorter.
    canvas.moved({1, 0, 0, -0.62f, middle.x, middle.y + 6}, [&] {
        // The mask lies in the mirrored space: it is strongest at the water line and reaches 0 at
        // -230, just beyond the top of the tall tower.
        canvas.masked(Shade({0, 0}, {0, -230}, {{0, faded({}, 0.42f)}, {1, faded({}, 0)}}), draw);
    });
    canvas.moved({1, 0, 0, 1, middle.x, middle.y}, draw);
    for (float y : {4.f, 12.f})
        canvas.line(PaintPath().moveTo(middle + Vec2{-200 + y * 3, y}).lineTo(middle + Vec2{210 - y * 4, y}),
                    faded(tone(hour.glow), 0.3f), 1.5f);
}

void water(PaintCanvas &canvas, float top, const Hour &hour) {
    Rect lake{0, top, canvas.size().width, canvas.size().height - top};
    canvas.fill(PaintPath::rect(lake), Shade::down(lake, {{0, mix(tone(hour.horizon), tone(hour.far), 0.35f)},
                                                          {0.5f, mix(tone(hour.sky), tone(hour.near), 0.5f)},
                                                          {1, tone(hour.front)}}));
    PaintPath ripples;  // pointed at both ends, and lost in the dark of the near water
    for (uint32_t i = 0; i < 90; ++i) {
        // Squaring the depth crowds the ripples near the far shore: a depth of 0.5 lies only a
        // quarter of the way down. Nearer ones are also longer and thicker, which makes the water
        // look flat.
        float depth = chance(i + 3), y = top + 4 + depth * depth * lake.height, half = 8 + 55 * depth * chance(i + 31),
              bulge = 1.2f + 1.2f * depth;
        // The ripples gather under the sun and spread from 0.3 of the width at the far shore to
        // 1.2 at the front, like a path of light.
        float x = lake.width * (0.62f + (chance(i + 77) - 0.5f) * (0.3f + 0.9f * depth));
        ripples.moveTo({x - half, y})
            .curveTo({x - half / 3, y - bulge}, {x + half / 3, y - bulge}, {x + half, y})
            .curveTo({x + half / 3, y + bulge}, {x - half / 3, y + bulge}, {x - half, y});
    }
    Color glow = tone(hour.glow);
    canvas.fill(ripples,
                Shade::down(lake, {{0, faded(glow, 0.5f)}, {0.5f, faded(glow, 0.34f)}, {0.9f, faded(glow, 0)}}));
}

void birds(PaintCanvas &canvas, Vec2 at, Color color) {
    for (uint32_t i = 0; i < 7; ++i) {
        // The fourth bird is the highest and the outer ones hang 36 lower, before chance shifts
        // them, so the flock forms a loose wedge.
        Vec2 bird = at + Vec2{float(i) * 26 + 14 * chance(i), 12 * std::abs(float(i) - 3) + 16 * chance(i + 9)};
        float size = 7 + 5 * chance(i + 4);
        canvas.line(PaintPath()
                        .moveTo(bird - Vec2{size, size * 0.3f})
                        .curveTo(bird - Vec2{size * 0.4f, size * 0.7f}, bird - Vec2{size * 0.1f, 0}, bird)
                        .curveTo(bird + Vec2{size * 0.1f, 0}, bird + Vec2{size * 0.4f, -size * 0.7f},
                                 bird + Vec2{size, -size * 0.3f}),
                    color, 1.6f);
    }
}

// What the layers of one picture share.
struct Scene {
    // The canvas and the hour are borrowed; a Scene lives only as long as the call to
    // paintLandscape that fills it.
    PaintCanvas &canvas;
    const Hour &hour;
    bool night;
    uint32_t seed;
    float width, height, shore;  // shore: where the water begins
    Color haze;
};

void skyLayer(const Scene &s) {
    paintSky(s.canvas, s.hour, s.night);
}

void cloudLayer(const Scene &s) {
    Color light = mix(tone(s.hour.glow), Color{}, 0.4f), shade = mix(tone(s.hour.far), tone(s.hour.horizon), 0.5f);
    for (uint32_t i = 0; i < 6; ++i) {
        float size = 240 + 200 * chance(s.seed + i);
        // The clouds step across the width from 0.04 to 0.99 and stay in the upper 38% of the
        // picture.
        Vec2 at{s.width * (0.04f + 0.19f * float(i)), s.height * (0.1f + 0.28f * chance(s.seed + i + 20))};
        cloud(s.canvas, at, size, size * 0.26f, light, shade, s.seed + i * 80);
    }
}

void farLayer(const Scene &s) {
    for (int depth = 0; depth < 3; ++depth) {
        // Goes from 0 for the furthest range to 1 for the nearest. On the way the ranges get fewer
        // peaks, 9, 7 and 5, greater height and a colour further from the horizon's.
        float near = float(depth) / 2;
        Color rock = mix(mix(tone(s.hour.horizon), tone(s.hour.far), 0.45f), tone(s.hour.far), near);
        auto peaks =
            peaksOf(s.width, s.height * (0.34f + 0.1f * near), 9 - depth * 2, s.seed + uint32_t(depth) * 97, 0.35f);
        mountains(s.canvas, peaks, s.shore, rock, faded(s.haze, 0.85f), tone(s.hour.glow), s.seed + uint32_t(depth));
        // Painted after its own range and before the next, so the mist lies between them and sets
        // them apart.
        mist(s.canvas, s.shore - 20, 120, s.haze, 0.55f);
    }
    birds(s.canvas, {s.width * 0.5f, s.height * 0.2f}, faded(tone(s.hour.near), 0.8f));
}

void nearLayer(const Scene &s) {
    Color rock = tone(s.hour.near);
    // The tiny gap leaves the middle almost empty, so the far ranges and the sky show through
    // between the near peaks.
    auto peaks = peaksOf(s.width, s.height * 0.62f, 7, s.seed + 700, 0.02f);
    mountains(s.canvas, peaks, s.shore + 8, rock, mix(rock, s.haze, 0.7f), tone(s.hour.glow), s.seed + 8);
    // The same peaks and foot as above, and the seed times 7, which trees divides out again.
    // Change the three together, or the trees leave the ridge.
    trees(s.canvas, peaks, s.shore + 8, mix(rock, tone(s.hour.front), 0.55f), (s.seed + 8) * 7, 7);
}

void lakeLayer(const Scene &s) {
    water(s.canvas, s.shore, s.hour);
}

void pagodaLayer(const Scene &s) {
    island(s.canvas, {s.width * 0.3f, s.shore + 10}, s.hour);
}

void mistLayer(const Scene &s) {
    // Three banks 22 apart and 70 high, so they overlap into one that is thickest around the
    // shore.
    for (float y : {-16.f, 6.f, 28.f}) mist(s.canvas, s.shore + y, 70, s.haze, 0.38f);
}

// The bank where the viewer stands, on both sides, and an old tree on it.
void frontLayer(const Scene &s) {
    Color top = mix(tone(s.hour.front), tone(s.hour.near), 0.3f);
    for (bool right : {false, true}) {
        // The right bank is the left one mirrored: x becomes width - 1.1 x. The 0.94 and 38 keep
        // the bottom at about 643, where 644 was. The shapes have fixed heights, so this layer
        // suits a picture about 640 high.
        Affine place = right ? Affine{-1.1f, 0, 0, 0.94f, s.width, 38} : Affine{};
        PaintPath bank = PaintPath::parse(
            "M-4 644 L-4 470 C50 452 70 480 110 486 C150 494 170 524 230 540 C290 556 320 600 420 644 Z");
        PaintPath grass;
        for (uint32_t i = 0; i < 260; ++i) {
            // Follows the bank's upper edge roughly: level up to x = 60, then falling, and falling
            // faster from 240. An x of 300 gives about 568. If the bank's outline changes, this
            // has to change too.
            float x = 400 * chance(i + (right ? 999 : 0)),
                  y = 468 + std::max(0.f, x - 60) * 0.34f + std::max(0.f, x - 240) * 0.3f;
            float lean = 6 * (chance(i + 31) - 0.5f), size = 7 + 11 * chance(i + 17);
            grass.moveTo({x, y + 12}).curveTo({x, y}, {x + lean * 0.4f, y - size * 0.5f}, {x + lean, y - size + 6});
        }
        // The grass is drawn before the bank, which then hides its roots.
        s.canvas.line(grass.transformed(place), top, 1.8f);
        bank = bank.transformed(place);
        s.canvas.fill(bank, Shade::down(bank.bounds(), top, tone(s.hour.front)));
    }
    pine(s.canvas, {s.width - 150, 520}, 250, tone(s.hour.front), tone(s.hour.near), s.seed + 3);
}

}  // namespace

// Options: hour ("dawn", "day", "dusk", "night"), seed, and layers: a text with names from the table below.
void paintLandscape(PaintCanvas &canvas, const PaintJob &job) {
    // The order of this table decides what covers what; the order of the names in the option has
    // no effect.
    static const std::pair<const char *, void (*)(const Scene &)> LAYERS[] = {
        // from back to front
        {"sky", skyLayer},   {"clouds", cloudLayer},  {"far", farLayer},   {"near", nearLayer},
        {"lake", lakeLayer}, {"pagoda", pagodaLayer}, {"mist", mistLayer}, {"front", frontLayer},
    };
    const Hour &hour = hourOf(job);
    Size size = canvas.size();
    Scene scene{canvas,
                hour,
                job.options.text("hour") == "night",
                uint32_t(job.options.number("seed", 5)) * 1000,
                size.width,
                size.height,
                size.height * 0.72f,
                mix(tone(hour.horizon), tone(hour.far), 0.4f)};
    // The spaces at both ends let the first and the last name match as whole words too. The
    // default leaves out the clouds, so they have to be asked for; a name that is not in the table
    // is ignored.
    std::string wanted = " " + job.options.text("layers", "sky far near lake pagoda mist front") + " ";
    for (const auto &[name, paint] : LAYERS)
        if (wanted.find(" " + std::string(name) + " ") != wanted.npos) paint(scene);
}

// One cloud. Options: hour.
void paintCloudbank(PaintCanvas &canvas, const PaintJob &job) {
    const Hour &hour = hourOf(job);
    Size size = canvas.size();
    // The job's number goes into the seed, so that numbered jobs get different clouds. At 0.7 of
    // the height the soft edges have room inside the picture.
    cloud(canvas, canvas.box().center(), size.width, size.height * 0.7f, mix(tone(hour.glow), Color{}, 0.5f),
          mix(tone(hour.far), tone(hour.horizon), 0.5f), uint32_t(job.number()) * 71 + 5);
}

}  // namespace engine
