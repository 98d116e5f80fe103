/*
 * Paints the tileable pictures for grounds, raised faces and liquids in code, without image files.
 * A Sheet holds a colour and a height for each pixel; painters fill it with cover() and then lay
 * blades and pebbles over it, so later steps build on earlier ones. Sizes and places are in
 * points, and the scale turns them into pixels. finish() packs the result into texels.
 * GroundTextures paints each ground or face on first request and keeps it, while liquid() paints a
 * new image at each call.
 */
#include "native/view/GroundTextures.h"

#include <cmath>

#include "native/view/Chance.h"

using engine::Color;
using engine::Vec2;

namespace {

// A colour in floats, with channels meant for 0 to 255 but not held to it. Shading may overshoot
// between steps; finish() clamps at the end.
struct Paint {
    float r = 0, g = 0, b = 0;

    Paint() = default;
    Paint(float red, float green, float blue) : r(red), g(green), b(blue) {}
    // Left implicit so that colour constants can be handed straight to mix() and pebble(). Red is
    // the highest byte: 0x9c2420 becomes 156, 36, 32.
    Paint(uint32_t hex) : r(float(hex >> 16 & 255)), g(float(hex >> 8 & 255)), b(float(hex & 255)) {}
    Paint operator*(float s) const { return {r * s, g * s, b * s}; }
};

// The share is not clamped: 0 gives a, 1 gives b, and anything outside runs past them. Callers
// clamp where that matters.
Paint mix(const Paint &a, const Paint &b, float share) {
    return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share};
}

// A picture that goes on at its other side. Places are points.
class Sheet {
public:
    // The sides are rounded to whole pixels. Members are set up in the order of their declaration,
    // so `height` must stay declared after paint_, whose size it takes.
    Sheet(engine::Size size, float scale, uint32_t seed)
        : chance(seed),
          width_(int(std::lround(size.width * scale))),
          height_(int(std::lround(size.height * scale))),
          scale_(scale),
          seed_(seed),
          paint_(size_t(width_) * size_t(height_)),
          height(paint_.size(), 0.5f) {}

    Chance chance;

    // Worked back from the rounded pixel count, not from the size asked for, so that noise and
    // wrapping meet exactly at the last pixel.
    float width() const { return float(width_) / scale_; }
    float tall() const { return float(height_) / scale_; }
    // The braces fix the order of the draws, x before y; an ordinary argument list would not.
    Vec2 somewhere() { return {chance.upTo(width()), chance.upTo(tall())}; }

    // Colour and height of each point.
    template <class Function>
    void cover(Function function) {
        // Each point is sampled at the middle of its pixel. The function gets references to what
        // is already there, so a second cover() can build on the first.
        for (int y = 0; y < height_; ++y) {
            for (int x = 0; x < width_; ++x) {
                size_t at = size_t(y) * size_t(width_) + size_t(x);
                function((float(x) + 0.5f) / scale_, (float(y) + 0.5f) / scale_, paint_[at], height[at]);
            }
        }
    }

    // Smooth noise from 0 to 1 that goes on at the other side; `cells` of it lie across the sheet.
    float noise(float x, float y, int cells, uint32_t salt = 0) const {
        // Rows follow the proportions of the sheet, so the cells stay about square; a very flat
        // sheet still gets one.
        int rows = std::max(1, int(std::lround(float(cells) * tall() / width())));
        return ::smoothNoise(x / width() * float(cells), y / tall() * float(rows), cells, rows, seed_ + salt);
    }
    float clouds(float x, float y, int cells, uint32_t salt = 0) const {
        // Three layers, each twice as fine and half as strong as the one before. The weights 4, 2
        // and 1 add up to 7, so the result keeps the range of noise(). It uses up salt to salt +
        // 2.
        return (noise(x, y, cells, salt) * 4 + noise(x, y, cells * 2, salt + 1) * 2 +
                noise(x, y, cells * 4, salt + 2)) /
               7;
    }

    // Everything within reach of a place; `function(dx, dy)` gives the opacity, the colour and the height there.
    template <class Function>
    void touch(Vec2 center, float reachX, float reachY, Function function) {
        // The function gets the offset from the centre in points and changes colour and height in
        // place. The box may hang over the edges, but should not be larger than the sheet, or
        // points would be touched twice.
        int left = int(std::floor((center.x - reachX) * scale_)), right = int(std::ceil((center.x + reachX) * scale_));
        int top = int(std::floor((center.y - reachY) * scale_)), bottom = int(std::ceil((center.y + reachY) * scale_));
        for (int y = top; y <= bottom; ++y) {
            for (int x = left; x <= right; ++x) {
                // Wraps around the sheet. In C++ the remainder of a negative number is negative,
                // hence the second step: with a width of 10, x = -3 gives -3, then 7. The offsets
                // still come from the unwrapped x and y, so a shape carries on unbroken at the
                // other side.
                size_t at =
                    size_t((y % height_ + height_) % height_) * size_t(width_) + size_t((x % width_ + width_) % width_);
                function((float(x) + 0.5f) / scale_ - center.x, (float(y) + 0.5f) / scale_ - center.y, paint_[at],
                         height[at]);
            }
        }
    }

    // One stroke of a brush, thin at its end.
    void blade(Vec2 root, Vec2 way, float thick, const Paint &color, float opacity, float rise) {
        // `way` leads from root to tip and must not be zero, since its length is a divisor below.
        float length = way.length(), reach = thick + 1;
        Vec2 middle = root + way * 0.5f;
        touch(middle, std::abs(way.x) / 2 + reach, std::abs(way.y) / 2 + reach,
              [&](float dx, float dy, Paint &paint, float &high) {
                  // touch() measures from the middle of the stroke; adding half the way measures
                  // from the root instead. `along` then runs from 0 at the root to 1 at the tip,
                  // and `off` is the distance from the centre line.
                  Vec2 p{dx + way.x / 2, dy + way.y / 2};
                  float along = (p.x * way.x + p.y * way.y) / (length * length);
                  if (along < 0 || along > 1) return;
                  float off = std::abs(p.x * way.y - p.y * way.x) / length;
                  // Half the width shrinks from 1.05 to 0.05 times `thick`. The distance to the
                  // rim, in pixels plus a half, gives a soft edge about one pixel wide.
                  float cover = std::clamp((thick * (1.05f - along) - off) * scale_ + 0.5f, 0.f, 1.f) * opacity;
                  paint = mix(paint, mix(color * 0.82f, color, along), cover);
                  // The maximum keeps a blade from lowering the ground. With a rise of 0.22 the
                  // lower 45 percent adds nothing, and the tip adds 0.12 at full cover.
                  high = std::max(high, high + (rise * along - 0.1f) * cover);
              });
    }

    // A pebble, a leaf, a clod: lit from the upper left.
    void pebble(Vec2 center, float rx, float ry, const Paint &color, float opacity = 1, float rise = 0.2f,
                float turn = 0) {
        // The 2 points beyond the larger radius leave room for the soft rim and the shadow.
        float c = std::cos(turn), s = std::sin(turn), reach = std::max(rx, ry) + 2;
        touch(center, reach, reach, [&](float dx, float dy, Paint &paint, float &high) {
            // u and v are measured along the turned axes in radii, so `far` is 1 on the rim
            // whatever the shape.
            float u = (dx * c + dy * s) / rx, v = (dy * c - dx * s) / ry, far = std::sqrt(u * u + v * v);
            float cover = std::clamp((1 - far) * std::min(rx, ry) * scale_ + 0.5f, 0.f, 1.f) * opacity;
            // Uses dx and dy, not the turned u and v, so the light keeps its direction however the
            // pebble lies. At the top, with dx = 0 and dy = -ry, the shade is 1.28.
            float shade = std::clamp(1.02f - (dx / rx * 0.5f + dy / ry) * 0.26f, 0.6f, 1.3f);
            if (cover <= 0) {  // its shadow on the ground
                // The shadow is the same ellipse, moved by 0.25 and 0.35 radii and fading out at
                // 1.25. It darkens by a quarter at most and leaves the height alone.
                float shadow = std::clamp(1.25f - std::hypot(u - 0.25f, v - 0.35f), 0.f, 1.f) * 0.5f * opacity;
                paint = paint * (1 - shadow * 0.5f);
                return;
            }
            paint = mix(paint, color * shade, cover);
            // Domed: the middle gains 1.2 times the rise, the rim only 0.2 times, further reduced
            // by its partial cover.
            high = high + rise * cover * (1.2f - far);
        });
    }

    // The height goes into the fourth channel. The clamp is needed because converting a float
    // outside the range of uint8_t is undefined, and both shades and heights can leave it.
    GroundTexture finish() const {
        GroundTexture texture{width_, height_, {}};
        texture.texels.reserve(paint_.size());
        auto byte = [](float value) { return uint8_t(std::clamp(value, 0.f, 255.f)); };
        for (size_t i = 0; i < paint_.size(); ++i)
            texture.texels.push_back({byte(paint_[i].r), byte(paint_[i].g), byte(paint_[i].b), byte(height[i] * 255)});
        return texture;
    }

private:
    int width_, height_;
    float scale_;
    uint32_t seed_;
    std::vector<Paint> paint_;

public:
    std::vector<float> height;
};

// --- soft grounds

struct Lawn {
    // The three shades of the ground, chosen by the clouds. A blade takes one of the tips at
    // random, and tufts lean further towards tips[0].
    uint32_t dark, middle, light;
    int blades;
    float length;
    uint32_t tips[3];
};

void paintLawn(Sheet &s, const Lawn &lawn) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        float cloud = s.clouds(x, y, 6), fine = s.noise(x, y, 90, 9);
        // The clouds pick the shade in two overlapping steps. At 0.5 the colour is 60 percent of
        // the way from dark to middle, with no light yet; at 0.8 it is fully middle, with 47
        // percent of light mixed in.
        paint = mix(mix(lawn.dark, lawn.middle, std::clamp(cloud * 1.9f - 0.35f, 0.f, 1.f)), lawn.light,
                    std::clamp(cloud * 2.4f - 1.25f, 0.f, 1.f) * 0.7f);
        paint = paint * (0.975f + 0.05f * fine);
        height = 0.55f + 0.25f * (cloud - 0.5f) + 0.12f * (fine - 0.5f);
    });
    for (int i = 0; i < lawn.blades; ++i) {
        Vec2 root = s.somewhere();
        float length = lawn.length * (0.6f + s.chance.upTo(0.8f)), lean = s.chance.between(-0.45f, 0.45f);
        // The same clouds as in the ground above, so blades are brighter where the ground is.
        float light = s.clouds(root.x, root.y, 6);
        Paint tip = mix(lawn.middle, lawn.tips[s.chance.below(3)], 0.35f + 0.5f * light);
        bool tuft = s.noise(root.x, root.y, 22, 77) > 0.62f;  // here and there it grows higher
        if (tuft) length *= 1.35f, tip = mix(tip, lawn.tips[0], 0.5f);
        // y grows downwards, so a negative length makes the blade stand up.
        s.blade(root, {lean * length, -length}, 0.75f, tip, tuft ? 0.85f : 0.5f, 0.22f);
    }
}

void paintForest(Sheet &s) {
    paintLawn(s, {0x3f5a34, 0x56733f, 0x6f8a48, 3800, 5, {0x7c9a50, 0x8aa556, 0x6a8a44}});
    const uint32_t leaves[] = {0x9a7a3c, 0xb08a40, 0x86603a, 0x7a8a44, 0xa8653a};
    // Leaves come after the lawn so that they lie on the blades. Turning up to about half a circle
    // is enough, as an ellipse then repeats itself.
    for (int i = 0; i < 420; ++i)
        s.pebble(s.somewhere(), s.chance.between(1.8f, 3.2f), s.chance.between(1, 1.6f), leaves[s.chance.below(5)],
                 0.75f, 0.05f, s.chance.upTo(3.1f));
}

// Trodden earth: clouds of colour, ruts, pebbles.
void paintEarth(Sheet &s, uint32_t dark, uint32_t middle, uint32_t light, uint32_t stone, int pebbles) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        float cloud = s.clouds(x, y, 5), grain = s.noise(x, y, 128, 5), streak = s.noise(x, y * 2.2f, 20, 7);
        paint = mix(mix(dark, middle, std::clamp(cloud * 2 - 0.4f, 0.f, 1.f)), light,
                    std::clamp(cloud * 2.2f - 1.1f, 0.f, 1.f));
        paint = paint * (0.95f + 0.07f * grain + 0.05f * (streak - 0.5f));
        height = 0.3f + 0.2f * (cloud - 0.5f) + 0.08f * grain;
    });
    for (int i = 0; i < pebbles; ++i) {
        // When the draw gives 0, the pebble is 1.8 times as large, so a few bigger ones lie among
        // the rest.
        float size = s.chance.between(0.9f, 2.6f) * (s.chance.below(9) ? 1 : 1.8f);
        s.pebble(s.somewhere(), size * 1.3f, size, mix(stone, light, s.chance.upTo(0.7f)), 0.9f);
    }
}

void paintSand(Sheet &s) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        float cloud = s.clouds(x, y, 4), grain = s.noise(x, y, 170, 5);
        // 34 whole waves fit the height, so the sine meets itself at the other side. The noise
        // bends them by up to 16 points.
        float wave = std::sin((y + 9 * s.noise(x, y, 8, 3) + 7 * s.noise(x, y, 16, 4)) / s.tall() * 6.2831853f * 34);
        paint = mix(mix(0xd2b07c, 0xe4c895, std::clamp(cloud * 2 - 0.4f, 0.f, 1.f)), 0xf1dcae,
                    std::clamp(cloud * 2 - 1, 0.f, 1.f));
        // Ripples show only where this noise is above about 0.35 and reach full strength near
        // 0.73; elsewhere the sand lies smooth.
        float ripple = wave * std::clamp(s.noise(x, y, 6, 8) * 2.6f - 0.9f, 0.f, 1.f);
        paint = paint * (0.98f + 0.035f * ripple + 0.04f * (grain - 0.5f));
        height = 0.35f + 0.06f * ripple + 0.1f * (cloud - 0.5f);
    });
    for (int i = 0; i < 70; ++i) {
        float size = s.chance.between(0.8f, 2.2f);
        s.pebble(s.somewhere(), size * 1.3f, size, mix(0xb09468, 0xdcc69c, s.chance.upTo(1)), 0.8f);
    }
}

void paintSnow(Sheet &s) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        float cloud = s.clouds(x, y, 5), grain = s.noise(x, y, 160, 5);
        // Compares the clouds a little up and to the left with those here. If they are higher
        // there, this spot faces away from the light and is darkened: a difference of 0.02 takes
        // off 2.2 percent.
        float slope = s.clouds(x - 3, y - 4, 5) - cloud;  // drifts, lit from the upper left
        paint = mix(0xd3deec, 0xf6f9fc, std::clamp(cloud * 2 - 0.35f, 0.f, 1.f));
        paint = paint * (0.985f + 0.02f * grain - slope * 1.1f);
        height = 0.6f + 0.3f * (cloud - 0.5f);
    });
    for (int i = 0; i < 130; ++i) s.pebble(s.somewhere(), 0.7f, 0.7f, 0xffffff, 0.9f, 0);
}

void paintAsh(Sheet &s) {
    paintEarth(s, 0x3b3536, 0x544b4a, 0x6c605c, 0x7a6e6a, 330);
    // Runs over the finished earth. A crack lies where the clouds pass 0.5. It glows only where
    // the second noise exceeds about 0.57, but is sunk by up to 0.1 along its whole length.
    s.cover([&](float x, float y, Paint &paint, float &height) {  // embers in the cracks
        float crack = std::abs(s.clouds(x, y, 9, 40) - 0.5f) * 26;
        float fire = std::clamp(1 - crack, 0.f, 1.f) * std::clamp(s.noise(x, y, 5, 44) * 3 - 1.7f, 0.f, 1.f);
        paint = mix(paint, mix(0xc8401e, 0xffb347, fire), fire * 0.85f);
        height -= std::clamp(1.4f - crack, 0.f, 1.f) * 0.1f;
    });
}

// Furrows with young green, one row a tile.
void paintField(Sheet &s) {
    constexpr float ROW = 16;
    s.cover([&](float x, float y, Paint &paint, float &height) {
        float wave = std::sin((y / ROW + 0.02f * s.noise(x, y, 30)) * 6.2831853f), grain = s.noise(x, y, 120, 5);
        paint = mix(0x6e4a2e, 0xa0714a, 0.5f + 0.5f * wave) * (0.92f + 0.16f * grain);
        height = 0.4f + 0.14f * wave;
    });
    // The sine is highest a quarter of a row down, at 4 points, so this steps from crest to crest.
    // Roots stand about 3 points below the crest and the blades reach up across it.
    for (float y = 4; y < s.tall(); y += ROW) {
        for (float x = 0; x < s.width(); x += 9) {
            Vec2 root{x + s.chance.between(-2, 2), y + 3 + s.chance.between(-1, 1)};
            for (float lean : {-3.4f, -1.2f, 1.4f, 3.6f})
                s.blade(root, {lean, -s.chance.between(4, 7.5f)}, 1.2f, mix(0x6fa03c, 0xa8cf5c, s.chance.upTo(1)),
                        0.95f, 0.2f);
        }
    }
}

// --- stones

struct Stones {
    int columns, rows;         // over the sheet
    float jitter, gap, round;  // share of a stone, points, 0 sharp to 1 round
    uint32_t dark, light, joint;
    float roughness;
};

// Stones that lie close together: each point belongs to the nearest, and the joints are where two are equally near.
void paintStones(Sheet &s, const Stones &k) {
    struct Stone {
        Vec2 center;
        Paint color;
        float high;
    };
    std::vector<Stone> stones;
    float cellX = s.width() / float(k.columns), cellY = s.tall() / float(k.rows);
    for (int row = 0; row < k.rows; ++row) {
        for (int column = 0; column < k.columns; ++column) {
            // Every other row is shifted by half a stone. All callers use an even number of rows,
            // so the shift also alternates across the seam. Centres may lie beyond the right edge;
            // the search below wraps them.
            float x = float(column) + 0.5f + (row % 2 ? 0.5f : 0) + s.chance.between(-k.jitter, k.jitter);
            Paint color = mix(k.dark, k.light, s.chance.upTo(1));
            color = mix(color, s.chance.below(2) ? 0xb8a888 : 0x98a4ac, 0.12f);
            stones.push_back({{x * cellX, (float(row) + 0.5f + s.chance.between(-k.jitter, k.jitter)) * cellY},
                              color,
                              s.chance.upTo(0.16f)});
        }
    }
    s.cover([&](float x, float y, Paint &paint, float &height) {
        int column = int(x / cellX), row = int(y / cellY);
        float first = 1e9f, second = 1e9f;
        const Stone *nearest = nullptr;
        Vec2 to;
        // Shifted rows reach to the right, so the search looks one column further to the left. It
        // needs at least 4 columns and 5 rows: otherwise one stone would turn up twice, be both
        // first and second, and leave nothing but joint.
        for (int dy = -2; dy <= 2; ++dy) {
            for (int dx = -2; dx <= 1; ++dx) {
                int c = column + dx, r = row + dy;
                const Stone &stone = stones[size_t((r + k.rows) % k.rows * k.columns + (c + k.columns) % k.columns)];
                // The remainder gives the shorter way around the sheet: with a width of 100, a
                // point at 98 and a centre at 3 are -5 apart, not 95.
                float ox = std::remainder(x - stone.center.x, s.width()),
                      oy = std::remainder(y - stone.center.y, s.tall());
                // Vertical distance is stretched to the proportions of a cell, so that stones fill
                // cells that are not square.
                float far = std::hypot(ox, oy * cellX / cellY);
                if (far < first) {
                    second = first;
                    first = far;
                    nearest = &stone;
                    to = {ox, oy};
                } else if (far < second)
                    second = far;
            }
        }
        // Half the difference is 0 on the joint and grows inwards. Cobbles, with a gap of 0.5 and
        // a roundness of 0.75, reach their full body at 3.95; sharper stones get there sooner.
        float edge = (second - first) / 2, body = std::clamp((edge - k.gap) / (1.2f + k.round * 3), 0.f, 1.f);
        float grain = s.noise(x, y, 140, 5), spot = s.clouds(x, y, 18, 12);
        // Brighter towards the upper left of the stone. The slope is strongest near the rim and
        // flattens on top as `body` grows.
        float light = 1.02f - (to.x / cellX + to.y / cellY) * 0.3f * (1 - body * 0.6f) * (0.5f + k.round);
        Paint top = nearest->color * (light * (0.95f + k.roughness * (grain * 0.5f + spot - 0.75f)));
        paint = mix(Paint(k.joint) * (0.85f + 0.3f * grain), top, std::clamp(body * 1.6f, 0.f, 1.f));
        height = 0.2f + nearest->high + 0.34f * body;
    });
}

// Cut stones, boards and tiles: one a cell, edges caught by the light. What differs from stone to stone is added when
// the ground is painted.
void paintTiles(Sheet &s, float w, float h, float offset, float gap, uint32_t color, uint32_t joint, float roughness,
                float bevel) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        int row = int(y / h);
        // The place within a cell, with odd rows moved by `offset`. For the pattern to join at its
        // edges, the width must be a multiple of w and the height of h, or of 2h where rows are
        // offset.
        float u = std::fmod(x + (row % 2 ? offset : 0), w), v = std::fmod(y, h);
        float edge = std::min({u, w - u, v, h - v});
        float grain = s.noise(x, y, 150, 5), cloud = s.clouds(x, y, 12, 12), streak = s.noise(x, y * 3, 40, 3);
        float body = std::clamp(edge - gap + 0.5f, 0.f, 1.f);
        // 0.9 is what the three terms add up to when each noise is at 0.5, so roughness varies the
        // light around 1 without shifting it.
        float light = 1 + roughness * (0.5f * grain + cloud + 0.3f * streak - 0.9f);
        // Lit if the nearest side is the left or the top one. The bevel is full up to 0.8 points
        // from the joint and gone at 1.8.
        bool lit = std::min(u, v) < std::min(w - u, h - v);
        light += std::clamp(1.8f - (edge - gap), 0.f, 1.f) * (lit ? bevel : -bevel);
        paint = mix(Paint(joint), Paint(color) * light, body);
        height = 0.25f + 0.25f * body;
    });
}

void paintCave(Sheet &s) {
    paintStones(s, {9, 12, 0.42f, 0.2f, 0.5f, 0x5d5a66, 0x7b7681, 0x3c3a46, 0.34f});
    for (int i = 0; i < 320; ++i) {
        float size = s.chance.between(0.9f, 2.8f);
        s.pebble(s.somewhere(), size * 1.4f, size, mix(0x6a6672, 0x989098, s.chance.upTo(1)), 0.9f);
    }
}

void paintCarpet(Sheet &s) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        float grain = s.noise(x, y, 160, 5), cloud = s.clouds(x, y, 6);
        // Small lozenges, woven in.
        float u = std::fmod(x, 32) - 16, v = (std::fmod(y, 21.333f) - 10.667f) * 1.5f;
        // Distance from the outline |u| + |v| = 9. As v is stretched by 1.5, each lozenge reaches
        // 9 points sideways but only 6 up and down.
        float lozenge = std::abs(std::abs(u) + std::abs(v) - 9);
        paint = mix(0x9c2420, 0xb8352a, cloud) * (0.94f + 0.12f * grain);
        paint = mix(paint, 0xc9873a, std::clamp(1.5f - lozenge, 0.f, 1.f) * 0.4f);
        height = 0.5f;
    });
}

// --- faces of raised ground: the top row is the upper edge

void paintCliffFace(Sheet &s, uint32_t dark, uint32_t light, uint32_t seam) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        // Blocks of rock between deep, nearly upright cracks, layered.
        float bend = 16 * s.noise(x, y, 14, 2), layer = s.noise(x, y * 1.7f + 30, 7, 3);
        // 19 columns and 4 layers, bent by noise. The whole part names the block, the fraction is
        // the place within it.
        float column = (x + bend) / s.width() * 19, row = (y + 7 * layer + 8 * s.noise(x, y, 10, 8)) / s.tall() * 4;
        float u = column - std::floor(column), v = row - std::floor(row);
        float crack = std::min({u, 1 - u}) * 26, ledge = std::min(v, 1 - v) * 22;
        float body = std::clamp(std::min(crack, ledge) / 3.2f, 0.f, 1.f);
        // Sampled from the block's numbers rather than the point, so a whole block has one tone.
        float tone = s.noise(std::floor(column) * 29 + 3, std::floor(row) * 23 + 3, 20, 6),
              grain = s.noise(x, y, 130, 5);
        float light_ = 0.84f + 0.3f * (tone - 0.4f) + (0.5f - u) * 0.26f + (0.5f - v) * 0.22f + 0.12f * (grain - 0.5f);
        paint = mix(Paint(seam), mix(dark, light, std::clamp(tone * 1.2f, 0.f, 1.f)) * light_, 0.25f + 0.75f * body);
        height = 0.3f + 0.4f * body;
    });
}

void paintLacquer(Sheet &s) {
    s.cover([&](float x, float y, Paint &paint, float &height) {
        float grain = s.noise(x, y * 0.3f, 150, 5), post = std::fmod(x, 128), panel = std::fmod(post + 64, 128);
        float share = y / s.tall();
        paint = Paint(0x8e2b22) * (1.05f - 0.3f * share + 0.08f * grain);
        float frame = std::min(std::abs(panel - 20), std::abs(panel - 108));
        bool inPanel = panel > 20 && panel < 108 && share > 0.26f && share < 0.8f;
        // From here on, later lines paint over earlier ones: frame, post, green band, gold lines,
        // foot. The upper gold line starts at 0.12, inside the band that ends at 0.13, so it has
        // to follow it.
        if (inPanel) paint = paint * 0.82f;
        if ((frame < 1.3f && share > 0.26f && share < 0.8f) ||
            (panel > 20 && panel < 108 && (std::abs(share - 0.26f) < 0.014f || std::abs(share - 0.8f) < 0.014f)))
            paint = mix(paint, 0xd8a24a, 0.85f);
        float round = std::abs(post - 8);
        if (post < 16)
            paint = mix(0x6a1c18, 0xc4503a, std::clamp(1 - round / 9 + (post < 7 ? 0.15f : -0.1f), 0.f, 1.f));
        if (share < 0.13f) paint = mix(0x2f6a5a, 0x59a08a, 0.5f + 0.5f * std::sin(x / 16 * 6.2831853f)) * (1 - share);
        if (std::abs(share - 0.14f) < 0.02f || share < 0.02f) paint = 0xdcae58;
        if (share > 0.92f) paint = Paint(0x5a5048) * (1.1f - share * 0.3f);
        height = 0.5f;
    });
}

}  // namespace

// The last ones at full size stay for the next map; those of small pictures go with their painter.
std::shared_ptr<const GroundTextures> GroundTextures::of(float pixelsPerPoint) {
    static std::mutex mutex;
    static std::shared_ptr<const GroundTextures> present;
    // Held through check and creation, so threads asking for the same full scale share one set.
    // Replacing `present` does not harm painters that still hold the earlier set.
    std::lock_guard lock(mutex);
    if (present && present->scale_ == pixelsPerPoint) return present;
    auto textures = std::make_shared<const GroundTextures>(pixelsPerPoint);
    if (pixelsPerPoint >= 1) present = textures;
    return textures;
}

const GroundTexture &GroundTextures::get(Ground ground) const {
    // call_once makes other threads wait for the first one, while different grounds can be painted
    // side by side. If painting throws, the next call tries again. The reference lasts as long as
    // this object.
    Slot &slot = grounds_[size_t(ground)];
    std::call_once(slot.once, [&] { slot.texture = paint(ground); });
    return slot.texture;
}

const GroundTexture &GroundTextures::get(Face face) const {
    Slot &slot = faces_[size_t(face)];
    std::call_once(slot.once, [&] { slot.texture = paint(face); });
    return slot.texture;
}

GroundTexture GroundTextures::paint(Ground ground) const {
    // The seed depends on the kind alone. Kinds are 977 apart, which leaves room for the salts
    // added in noise(), 77 at most.
    Sheet s({SIZE, SIZE}, scale_, uint32_t(ground) * 977 + 5);
    switch (ground) {
        case Ground::Meadow:
            paintLawn(s, {0x7fa447, 0x97b954, 0xb2cc66, 8600, 6.5f, {0xc6da7a, 0xd6e08a, 0xa8c860}});
            break;
        case Ground::Forest:
            paintForest(s);
            break;
        case Ground::Dirt:
            paintEarth(s, 0xa88056, 0xbd966a, 0xcfac80, 0x9a8670, 380);
            break;
        case Ground::Sand:
            paintSand(s);
            break;
        case Ground::Snow:
            paintSnow(s);
            break;
        case Ground::Ash:
            paintAsh(s);
            break;
        case Ground::Field:
            paintField(s);
            break;
        case Ground::Cobbles:
            paintStones(s, {23, 32, 0.2f, 0.5f, 0.75f, 0x9c9484, 0xc0b8a6, 0x6c6252, 0.3f});
            break;
        // Both share one pattern, but their seeds differ, and so does their grain.
        case Ground::Slabs:
        case Ground::Masonry:
            paintTiles(s, 64, 42.667f, 32, 0.9f, 0xc8bda8, 0x82765f, 0.16f, 0.12f);
            break;
        case Ground::Marble:
            paintTiles(s, 64, 42.667f, 0, 0.6f, 0xa99fae, 0x6e6478, 0.2f, 0.1f);
            break;
        case Ground::Palace:
            paintTiles(s, 32, 16, 16, 0.6f, 0x4a3f52, 0x2a2232, 0.2f, 0.1f);
            break;
        case Ground::Carpet:
            paintCarpet(s);
            break;
        case Ground::Planks:
            paintTiles(s, 128, 10.667f, 64, 0.5f, 0xa87a4c, 0x5a3c22, 0.34f, 0.12f);
            break;
        case Ground::Cave:
            paintCave(s);
            break;
        case Ground::Rock:
            paintStones(s, {7, 10, 0.45f, 0.1f, 1, 0x4a4652, 0x5c5662, 0x2c2833, 0.4f});
            break;
        // Grass has no case of its own and is painted here, as is any other kind not listed.
        default:
            paintLawn(s, {0x5f8f3e, 0x78a84a, 0x90bb57, 9000, 6.5f, {0xa4cc66, 0xb4d672, 0x8cbc54}});
    }
    return s.finish();
}

GroundTexture GroundTextures::paint(Face face) const {
    Sheet s({FACE_WIDTH, FACE_HEIGHT}, scale_, uint32_t(face) * 577 + 91);
    switch (face) {
        case Face::Stone:
            paintCliffFace(s, 0x55505e, 0x7c7482, 0x2c2833);
            break;
        case Face::Bricks:
            paintTiles(s, 32, 12, 16, 0.7f, 0xb0a48e, 0x6e624e, 0.3f, 0.12f);
            break;
        case Face::Lacquer:
            paintLacquer(s);
            break;
        default:
            paintCliffFace(s, 0x86694a, 0xb8956a, 0x4c3826);
    }
    return s.finish();
}

engine::Image GroundTextures::liquid(Ground kind, int layer, int size) {
    engine::Image image(size, size);
    // At scale 1 points are pixels, so the sheet has exactly as many texels as the image has
    // pixels; the copy below relies on that.
    Sheet s({float(size), float(size)}, 1, uint32_t(layer) * 37 + uint32_t(kind));
    s.cover([&](float x, float y, Paint &paint, float &) {
        // Bright lines where noise crosses its middle, as light makes them on the ground of a brook.
        float u = x + 14 * s.noise(x, y, 5, 3), v = y + 14 * s.noise(x, y, 5, 4);
        // Brightest where the noise is exactly 0.5 and gone about 0.18 to either side.
        float web = 1 - std::abs(s.noise(u, v * 1, 7, 5) - 0.5f) * 5.5f,
              fine = 1 - std::abs(s.noise(u, v, 13, 6) - 0.5f) * 6;
        float light = std::clamp(web, 0.f, 1.f) * 0.7f + std::clamp(fine, 0.f, 1.f) * 0.35f, cloud = s.clouds(x, y, 3);
        // Layer 0 carries the full colour; other layers hold only the lines of light on black.
        // Squaring the light makes the lines narrower.
        if (kind == Ground::Lava) {
            paint = layer ? mix(0x000000, 0xff8a2a, light * light * 0.5f)
                          : mix(mix(0xc8381a, 0xf07a22, cloud), 0xffd45a, light * light);
        } else {
            paint = layer ? mix(0x000000, 0xbfe8f4, light * light * 0.32f)
                          : mix(mix(0x2f7cb0, 0x4fa3cc, cloud), 0x8fd0e4, light * 0.3f);
        }
    });
    GroundTexture texture = s.finish();
    for (size_t i = 0; i < image.pixels.size(); ++i) {
        const Texel &t = texture.texels[i];
        // Here red is the lowest byte, the reverse of the constants above: 0x2f7cb0 is stored as
        // 0xffb07c2f. Alpha is always full, and the height is dropped.
        image.pixels[i] = 0xff000000u | uint32_t(t.b) << 16 | uint32_t(t.g) << 8 | t.r;
    }
    return image;
}
