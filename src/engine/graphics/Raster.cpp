/*
 * Draws textured quads into a bitmap on the processor, with colours premultiplied by their alpha.
 * drawQuad finds the pixels a quad covers and describes the texture position as a plane over the
 * screen. Row by row it then fills with one colour, blends texels straight from the texture, or
 * has Sampler mix them from their neighbours. The helpers above it work on four pixels at once,
 * and the blending functions finish a row's remainder one by one. premultiply and unpremultiply
 * convert single pixels to and from the form the blending expects.
 */
#include "engine/graphics/Raster.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

namespace engine {

namespace {

// Four pixels at a time, seen as pixels, as halves or as channels. These vectors become the processor's own.
using Four = uint32_t __attribute__((vector_size(16)));
using Halves = uint16_t __attribute__((vector_size(16)));
using Channels = uint8_t __attribute__((vector_size(16)));
using Pairs = uint64_t __attribute__((vector_size(16)));

constexpr int GROUP = 4;
constexpr uint32_t WHITE = 0xFFFFFFFF;

// Copies through memcpy, since a row may begin at an address that isn't a multiple of 16.
template <class Pixels = Four>
inline Pixels load(const uint32_t *at) {
    Pixels pixels;
    std::memcpy(&pixels, at, sizeof pixels);
    return pixels;
}
inline void store(uint32_t *at, Four pixels) {
    std::memcpy(at, &pixels, sizeof pixels);
}
inline Four all(uint32_t value) {
    return Four{value, value, value, value};
}
// All four pixels are zero in every channel. Alpha zero alone isn't enough, as colour without
// alpha still adds light.
inline bool isClear(Four pixels) {
    return (Pairs(pixels)[0] | Pairs(pixels)[1]) == 0;
}
inline bool isOpaque(Four pixels) {
    constexpr uint64_t ALPHAS = 0xFF000000FF000000;
    return (Pairs(pixels)[0] & Pairs(pixels)[1] & ALPHAS) == ALPHAS;
}

// A product needs 16 bits, so red and blue are worked out apart from green and alpha.
inline Halves redBlue(Four pixels) {
    return Halves(pixels) & 255;
}
inline Halves greenAlpha(Four pixels) {
    return Halves(pixels) >> 8;
}
inline Four fromHighBytes(Halves redBlue, Halves greenAlpha) {
    return Four(redBlue >> 8 | (greenAlpha & 0xFF00));
}
// Red and blue, or green and alpha, of one pixel then get the same factor.
inline Halves inBothHalves(Four values) {
    return Halves(values | values << 16);
}

// Each channel times its factor / 255, rounded.
inline Four multiply(Four pixels, Halves ofRedBlue, Halves ofGreenAlpha) {
    // Adding the high byte before the shift divides by 255 and not 256: 200 * 128 + 128 = 25728,
    // plus 100 is 25828, and the high byte is 100. The largest case, 255 * 255, reaches 65407 and
    // still fits 16 bits.
    Halves low = redBlue(pixels) * ofRedBlue + 128, high = greenAlpha(pixels) * ofGreenAlpha + 128;
    return fromHighBytes(low + (low >> 8), high + (high >> 8));
}
inline Four multiply(Four pixels, Four tint) {
    return multiply(pixels, redBlue(tint), greenAlpha(tint));
}

// `share` of 256 parts are b's.
inline Four mix(Four a, Four b, Halves share) {
    Halves rest = 256 - share;
    return fromHighBytes(redBlue(a) * rest + redBlue(b) * share + 128,
                         greenAlpha(a) * rest + greenAlpha(b) * share + 128);
}

// The source is added in full and the target keeps 255 minus the source's alpha, which is right
// for premultiplied colours only.
inline Four over(Four source, Four target) {
    Halves rest = inBothHalves(~source >> 24);
    Channels sum = Channels(source) + Channels(multiply(target, rest, rest));
    // A sum that wrapped is smaller than what went in: 200 + 100 becomes 44, the comparison yields
    // all ones, and the channel ends at 255.
    return Four(sum | Channels(sum < Channels(source)));  // saturates
}

template <bool TINTED>
void blendRow(uint32_t *target, int count, const uint32_t *source, Four tint) {
    int i = 0;
    for (; i + GROUP <= count; i += GROUP) {
        Four colors = load(source + i);
        if (isClear(colors)) continue;
        if (TINTED) colors = multiply(colors, tint);
        // Tested after the tint, which may have made opaque texels translucent. Opaque ones
        // needn't read the target.
        store(target + i, isOpaque(colors) ? colors : over(colors, load(target + i)));
    }
    for (; i < count; ++i) {
        if (source[i] == 0) continue;
        // The other three pixels of the vector are zero, and only the first is taken.
        target[i] = over(TINTED ? multiply(Four{source[i]}, tint) : Four{source[i]}, Four{target[i]})[0];
    }
}

void fillRow(uint32_t *target, int count, Four color) {
    if (isOpaque(color)) return void(std::fill_n(target, count, color[0]));
    int i = 0;
    for (; i + GROUP <= count; i += GROUP) store(target + i, over(color, load(target + i)));
    for (; i < count; ++i) target[i] = over(color, Four{target[i]})[0];
}

constexpr int ONE = 1 << 16;  // texture positions are fixed-point numbers

struct Step {
    int u, v;  // texels
};

// How far each of four positions lies between its two texels, in 256ths.
inline Halves sharesOf(Four positions) {
    // 1.25 texels are 81920; shifted by 8 that is 320, whose low byte is 64, a quarter of 256.
    return inBothHalves(positions >> 8 & 255);
}
inline Four fourFrom(int start, int step) {
    // Unsigned, so that negative positions and steps wrap as two's complement and come out right.
    return all(uint32_t(start)) + Four{0, 1, 2, 3} * uint32_t(step);
}

// Of four pairs of neighbours, what lies between each.
inline Four mixPairs(Pairs first, Pairs second, Halves share) {
    // The even places hold the first texel of each pair, the odd ones its right neighbour.
    return mix(__builtin_shufflevector(Four(first), Four(second), 0, 2, 4, 6),
               __builtin_shufflevector(Four(first), Four(second), 1, 3, 5, 7), share);
}

// Reads a texture between its texels, a row of pixels at a time.
class Sampler {
public:
    static constexpr int LONGEST = 512;  // pixels of a row

    explicit Sampler(const Bitmap &texture) : texture_(texture) {}

    // Holds until the next call.
    const uint32_t *row(Step start, Step step, int count) {
        // Rounded up to whole groups, 5 to 8, so more pixels are worked out than the caller asked
        // for. LONGEST is a multiple of GROUP, so the buffer still suffices; a longer row would
        // overrun it.
        count = (count + GROUP - 1) / GROUP * GROUP;
        // If v stays the same along the row, two lines can be mixed into one first, and then only
        // neighbours in that one are left to mix. Otherwise each pixel looks up its own four
        // texels.
        if (step.v != 0 || std::abs(step.u) > WIDEST_STEP * ONE) return slanted(start, step, count);
        int end = start.u + (count - 1) * step.u;
        // The step may be negative, so either end can be the lowest. One texel more is needed as
        // right neighbour of the last.
        int first = std::min(start.u, end) >> 16, last = (std::max(start.u, end) >> 16) + 1;
        const uint32_t *texels = level(start.v, first, last - first + 1);
        int u = start.u - first * ONE;
        return step.u == ONE ? shifted(texels, u, count) : stretched(texels, u, step.u, count);
    }

private:
    static constexpr int WIDEST_STEP = 4;  // texels a pixel, up to which it pays to mix whole rows of them

    const uint32_t *line(int y) const {
        return texture_.pixels + size_t(std::clamp(y, 0, texture_.height - 1)) * size_t(texture_.width);
    }
    int column(int x) const { return std::clamp(x, 0, texture_.width - 1); }

    uint64_t pairAt(const uint32_t *line, int x) const {
        // Two texels in one read, the left one in the low half. At the edges the pair is put
        // together in the same order, with the edge texel repeated.
        if (x >= 0 && x + 1 < texture_.width) return load<uint64_t>(line + x);
        return uint64_t(line[column(x + 1)]) << 32 | line[column(x)];
    }

    // Texels side by side, each mixed from the line above and the line below `v`.
    const uint32_t *level(int v, int first, int count) {
        const uint32_t *above = line(v >> 16), *below = line((v >> 16) + 1);
        Halves share = sharesOf(all(uint32_t(v)));
        // Exactly on a line and inside the texture, the texture's own memory serves and nothing is
        // copied.
        if (share[0] == 0 && first >= 0 && first + count <= texture_.width) return above + first;
        auto fourAt = [&](const uint32_t *line, int x) {
            if (x >= 0 && x + GROUP <= texture_.width) return load(line + x);
            return Four{line[column(x)], line[column(x + 1)], line[column(x + 2)], line[column(x + 3)]};
        };
        for (int i = 0; i < count; i += GROUP)
            store(texels_ + i, mix(fourAt(above, first + i), fourAt(below, first + i), share));
        return texels_;
    }

    // At one texel a pixel the share is the same all along the row, and with a share of zero the
    // texels are the pixels.
    const uint32_t *shifted(const uint32_t *texels, int u, int count) {
        Halves share = sharesOf(all(uint32_t(u)));
        if (share[0] == 0) return texels;
        for (int i = 0; i < count; i += GROUP) store(pixels_ + i, mix(load(texels + i), load(texels + i + 1), share));
        return pixels_;
    }

    const uint32_t *stretched(const uint32_t *texels, int u, int step, int count) {
        Four positions = fourFrom(u, step);
        for (int i = 0; i < count; i += GROUP, u += GROUP * step, positions += uint32_t(GROUP * step)) {
            // u gives the place of the texel, positions the share; both must advance together.
            auto pair = [&](int k) { return load<uint64_t>(texels + ((u + k * step) >> 16)); };
            store(pixels_ + i, mixPairs(Pairs{pair(0), pair(1)}, Pairs{pair(2), pair(3)}, sharesOf(positions)));
        }
        return pixels_;
    }

    const uint32_t *slanted(Step start, Step step, int count) {
        Four us = fourFrom(start.u, step.u), vs = fourFrom(start.v, step.v);
        for (int i = 0; i < count; i += GROUP, us += GROUP * uint32_t(step.u), vs += GROUP * uint32_t(step.v)) {
            auto between = [&](int down) {
                auto pair = [&](int k) { return pairAt(line((int(vs[k]) >> 16) + down), int(us[k]) >> 16); };
                return mixPairs(Pairs{pair(0), pair(1)}, Pairs{pair(2), pair(3)}, sharesOf(us));
            };
            store(pixels_ + i, mix(between(0), between(1), sharesOf(vs)));
        }
        return pixels_;
    }

    const Bitmap &texture_;
    // At 4 texels a pixel, 512 pixels span 2046 texels with the last neighbour, and level writes
    // them in fours, 2048.
    uint32_t texels_[LONGEST * WIDEST_STEP + 2 * GROUP];
    uint32_t pixels_[LONGEST];
};

// A value that changes evenly over the screen.
struct Plane {
    double origin, perX, perY;

    double at(double x, double y) const { return origin + x * perX + y * perY; }
};

// Narrows [left, right) to where 0 <= plane < 1 on the row at `y`.
void narrow(const Plane &plane, double y, double &left, double &right) {
    double start = plane.at(0, y);
    // The plane is level along this row, so the row lies wholly inside or wholly outside, and
    // dividing by perX is avoided.
    if (std::abs(plane.perX) < 1e-9) {
        if (start < 0 || start >= 1) right = left;
        return;
    }
    // Where the plane reaches 0 and 1; which comes first depends on its direction. A start of -0.5
    // and 0.1 a pixel give 5 and 15.
    double a = -start / plane.perX, b = (1 - start) / plane.perX;
    left = std::max(left, std::min(a, b));
    right = std::min(right, std::max(a, b));
}

// The first pixel whose centre lies on or past the edge: 2.5 gives 2, 2.6 gives 3. Used for both
// ends of a span, it lets quads that share an edge meet without a gap or a pixel drawn twice.
int firstPixel(double edge) {
    return int(std::ceil(edge - 0.5));
}

int rounded(double value) {
    return int(std::floor(value + 0.5));
}

// From a pixel to the next. What crosses a whole texture in one, as a picture seen edge-on does, has no next pixel.
int stepOf(double texels) {
    // 2^14 texels times ONE are 2^30, which still fits an int.
    constexpr double LONGEST = 1 << 14;
    return rounded(std::clamp(texels, -LONGEST, LONGEST) * ONE);
}

bool nearWhole(double value) {
    return std::abs(value - rounded(value)) < 1.0 / 64;
}

// With half a 256th more, so that what is all but a whole texel is read as one.
int fixed(double texel) {
    // 2.999 becomes 196542 + 128 = 196670, which is texel 3 with a share of 0, so the sampler can
    // skip the mixing.
    return int(std::floor(texel * ONE)) + ONE / 512;
}

}  // namespace

PixelBox boxOf(const SDL_Vertex corners[4], const PixelBox &clip) {
    auto edges = [&](float SDL_FPoint::*axis) {
        return std::minmax({corners[0].position.*axis, corners[1].position.*axis, corners[2].position.*axis,
                            corners[3].position.*axis});
    };
    auto [top, bottom] = edges(&SDL_FPoint::y);
    if (bottom < float(clip.top) || top > float(clip.bottom)) return {};  // as for most quads and most bands of rows
    auto [left, right] = edges(&SDL_FPoint::x);
    return {std::max(clip.left, firstPixel(left)), std::max(clip.top, firstPixel(top)),
            std::min(clip.right, firstPixel(right)), std::min(clip.bottom, firstPixel(bottom))};
}

// Takes the quad for a parallelogram: corners 0, 1 and 3 define it, and corner 2 counts only for
// the box. One colour, that of corner 0, tints the whole.
void drawQuad(const Bitmap &target, const PixelBox &clip, const Bitmap &texture, const SDL_Vertex corners[4]) {
    PixelBox box = boxOf(corners, clip);
    if (box.empty()) return;
    SDL_FPoint origin = corners[0].position, along = corners[1].position, down = corners[3].position;
    double ax = along.x - origin.x, ay = along.y - origin.y, dx = down.x - origin.x, dy = down.y - origin.y;
    double area = ax * dy - ay * dx;
    // Without an area there is nothing to fill, and the planes below divide by it.
    if (std::abs(area) < 1e-6) return;

    // Shares of the way along the first edge (s) and down the last (t), and the texels they lead to.
    Plane s{(origin.y * dx - origin.x * dy) / area, dy / area, -dx / area};
    Plane t{(origin.x * ay - origin.y * ax) / area, -ay / area, ax / area};
    auto texels = [&](float SDL_FPoint::*axis, int size) {
        double first = corners[0].tex_coord.*axis;
        double perS = (corners[1].tex_coord.*axis - first) * size, perT = (corners[3].tex_coord.*axis - first) * size;
        // The half takes positions to texel centres. Drawn one to one from x = 10, pixel 10 has
        // its centre at 10.5, half a texel in, and so reads texel 0 exactly.
        return Plane{first * size - 0.5 + s.origin * perS + t.origin * perT, s.perX * perS + t.perX * perT,
                     s.perY * perS + t.perY * perT};
    };
    Plane u = texels(&SDL_FPoint::x, texture.width), v = texels(&SDL_FPoint::y, texture.height);

    // The bytes are red, green, blue, alpha; read as a little-endian number, alpha is on top, as
    // in the pixels.
    Four tint = all(std::bit_cast<uint32_t>(corners[0].color));
    auto blend = tint[0] == WHITE ? blendRow<false> : blendRow<true>;
    // Quarter turns count too. The box is then the quad itself, and rows needn't be narrowed.
    bool upright = (ay == 0 && dx == 0) || (ax == 0 && dy == 0);
    bool flat = std::abs(u.perX) + std::abs(u.perY) + std::abs(v.perX) + std::abs(v.perY) < 1e-6;
    double middleX = box.left + 0.5, middleY = box.top + 0.5;
    // One texel a pixel and positions on whole texels: mixing would change nothing, so rows are
    // blended from the texture as they are.
    bool exact = upright && std::abs(u.perX - 1) < 1e-4 && std::abs(v.perY - 1) < 1e-4 &&
                 nearWhole(u.at(middleX, middleY)) && nearWhole(v.at(middleX, middleY));
    Step step{stepOf(u.perX), stepOf(v.perX)};
    Sampler sampler(texture);

    for (int y = box.top; y < box.bottom; ++y) {
        int left = box.left, right = box.right;
        if (!upright) {
            double from = left + 0.5, to = right + 0.5;
            narrow(s, y + 0.5, from, to);
            narrow(t, y + 0.5, from, to);
            if (from >= to) continue;
            left = firstPixel(from), right = firstPixel(to);
            if (left >= right) continue;
        }
        uint32_t *row = target.pixels + size_t(y) * size_t(target.width) + left;
        double firstU = u.at(left + 0.5, y + 0.5), firstV = v.at(left + 0.5, y + 0.5);
        // Skips rows whose line lies outside the texture's ink, with some slack because the
        // sampler also mixes in the next line. It needs v to be constant along the row.
        if (step.v == 0 && (firstV < texture.inkTop - 2 || firstV > texture.inkBottom + 1)) continue;
        if (flat) {
            // The texture position doesn't change over the quad, so one sample gives the colour of
            // the whole row.
            fillRow(row, right - left, multiply(all(*sampler.row({fixed(firstU), fixed(firstV)}, {}, 1)), tint));
        } else if (exact) {
            int texelX = rounded(firstU), texelY = rounded(firstV);
            // Rounding may land just outside the texture; the start is moved so that the row ends
            // within the line where it can.
            texelX = std::clamp(texelX, 0, std::max(0, texture.width - (right - left)));
            texelY = std::clamp(texelY, 0, texture.height - 1);
            const uint32_t *source = texture.pixels + size_t(texelY) * size_t(texture.width) + texelX;
            blend(row, std::min(right - left, texture.width), source, tint);
        } else {
            for (int done = 0; done < right - left; done += Sampler::LONGEST) {
                int count = std::min(right - left - done, Sampler::LONGEST);
                // Each piece starts from the plane again, so the rounding of the step can't add up
                // over more than 512 pixels. A row of 1200 goes as 512, 512 and 176.
                Step start{fixed(firstU + done * u.perX), fixed(firstV + done * v.perX)};
                blend(row + done, count, sampler.row(start, step, count), tint);
            }
        }
    }
}

uint32_t premultiply(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    if (alpha == 0) return 0;
    // Alpha is set to 255 first, so that multiplying by alpha / 255 leaves exactly alpha there.
    return multiply(all(pixel | 0xFF000000), all(alpha * 0x01010101))[0];
}

uint32_t unpremultiply(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    if (alpha == 255 || alpha == 0) return pixel;
    auto channel = [&](int shift) {
        // Half of alpha is added to round: 64 at alpha 128 gives (16320 + 64) / 128 = 128. A
        // channel brighter than its alpha would pass 255 and spill into the next one, hence the
        // limit.
        return std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
    };
    return channel(0) | channel(8) | channel(16) | alpha << 24;
}

}  // namespace engine
