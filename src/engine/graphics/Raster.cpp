#include "engine/graphics/Raster.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

namespace engine {

namespace {

// Two pixels at a time, 16 bits a channel. These vectors become the processor's own.
using Pair = uint16_t __attribute__((vector_size(16)));
using Bytes = uint8_t __attribute__((vector_size(8)));

inline Pair unpack(uint64_t twoPixels) {
    return __builtin_convertvector(std::bit_cast<Bytes>(twoPixels), Pair);
}
inline uint64_t pack(Pair pair) {
    return std::bit_cast<uint64_t>(__builtin_convertvector(pair, Bytes));
}
inline Pair both(uint32_t pixel) {
    return unpack(uint64_t(pixel) << 32 | pixel);
}
inline Pair alphas(Pair p) {
    return __builtin_shufflevector(p, p, 3, 3, 3, 3, 7, 7, 7, 7);
}

// a * b / 255, rounded.
inline Pair multiply(Pair a, Pair b) {
    Pair product = a * b + 128;
    return (product + (product >> 8)) >> 8;
}

inline Pair over(Pair source, Pair target) {
    Pair sum = source + multiply(target, 255 - alphas(source));
    return sum | Pair(sum > 255);  // saturates: packing keeps the low byte
}

constexpr uint64_t BOTH_ALPHAS = 0xFF000000FF000000;

inline uint64_t load(const uint32_t *at) {
    uint64_t two;
    std::memcpy(&two, at, sizeof two);
    return two;
}

constexpr int ONE = 1 << 16;  // texture positions are fixed-point numbers

struct Step {
    int u, v;  // texels
};

// Reads a texture between its texels.
class Sampler {
public:
    explicit Sampler(const Bitmap &texture) : texture_(texture) {}

    Pair operator()(Step a, Step b) const {
        Pair columnA = column(a), columnB = column(b);
        Pair left = __builtin_shufflevector(columnA, columnB, 0, 1, 2, 3, 8, 9, 10, 11);
        Pair right = __builtin_shufflevector(columnA, columnB, 4, 5, 6, 7, 12, 13, 14, 15);
        uint16_t shareA = uint16_t(a.u >> 8 & 255), shareB = uint16_t(b.u >> 8 & 255);
        Pair share{shareA, shareA, shareA, shareA, shareB, shareB, shareB, shareB};
        return (left * (256 - share) + right * share + 128) >> 8;
    }

private:
    // The texels left and right of a position, each mixed from the row above and below.
    Pair column(Step at) const {
        int x = at.u >> 16, y = at.v >> 16;
        uint16_t share = uint16_t(at.v >> 8 & 255);
        int above = std::clamp(y, 0, texture_.height - 1), below = std::clamp(y + 1, 0, texture_.height - 1);
        return (unpack(row(above, x)) * uint16_t(256 - share) + unpack(row(below, x)) * share + 128) >> 8;
    }

    uint64_t row(int y, int x) const {
        const uint32_t *line = texture_.pixels + size_t(y) * size_t(texture_.width);
        if (x >= 0 && x + 1 < texture_.width) return load(line + x);
        return uint64_t(line[std::clamp(x + 1, 0, texture_.width - 1)]) << 32 |
               line[std::clamp(x, 0, texture_.width - 1)];
    }

    const Bitmap &texture_;
};

// One row of a quad: `source(i)` gives the colours of pixels i and i + 1.
template <class Source>
inline void blendRow(uint32_t *target, int count, Source source) {
    for (int i = 0; i < count; i += 2) {
        Pair colors = source(i);
        uint64_t packed = pack(colors);
        if (packed == 0) continue;
        if (i + 1 < count) {
            bool opaque = (packed & BOTH_ALPHAS) == BOTH_ALPHAS;
            uint64_t result = opaque ? packed : pack(over(colors, unpack(load(target + i))));
            std::memcpy(target + i, &result, sizeof result);
        } else {
            target[i] = uint32_t(pack(over(colors, both(target[i]))));
        }
    }
}

void fillRow(uint32_t *target, int count, Pair color) {
    if (alphas(color)[0] == 255) return void(std::fill_n(target, count, uint32_t(pack(color))));
    blendRow(target, count, [&](int) { return color; });
}

void copyRow(uint32_t *target, int count, const uint32_t *source, Pair tint, bool tinted) {
    auto at = [&](int i) { return i + 1 < count ? load(source + i) : uint64_t(source[i]); };
    if (tinted) {
        blendRow(target, count, [&](int i) { return multiply(unpack(at(i)), tint); });
    } else {
        blendRow(target, count, [&](int i) { return unpack(at(i)); });
    }
}

void filterRow(uint32_t *target, int count, const Sampler &sample, Step start, Step step, Pair tint, bool tinted) {
    auto colors = [&](int i) {
        Step a{start.u + i * step.u, start.v + i * step.v};
        return sample(a, {a.u + step.u, a.v + step.v});
    };
    if (tinted) {
        blendRow(target, count, [&](int i) { return multiply(colors(i), tint); });
    } else {
        blendRow(target, count, colors);
    }
}

// A value that changes evenly over the screen.
struct Plane {
    double origin, perX, perY;

    double at(double x, double y) const { return origin + x * perX + y * perY; }
};

// Narrows [left, right) to where 0 <= plane < 1 on the row at `y`.
void narrow(const Plane &plane, double y, double &left, double &right) {
    double start = plane.at(0, y);
    if (std::abs(plane.perX) < 1e-9) {
        if (start < 0 || start >= 1) right = left;
        return;
    }
    double a = -start / plane.perX, b = (1 - start) / plane.perX;
    left = std::max(left, std::min(a, b));
    right = std::min(right, std::max(a, b));
}

int firstPixel(double edge) {
    return int(std::ceil(edge - 0.5));
}

int rounded(double value) {
    return int(std::floor(value + 0.5));
}

bool nearWhole(double value) {
    return std::abs(value - rounded(value)) < 1.0 / 64;
}

}  // namespace

void drawQuad(const Bitmap &target, const PixelBox &clip, const Bitmap &texture, const SDL_Vertex corners[4]) {
    SDL_FPoint origin = corners[0].position, along = corners[1].position, down = corners[3].position;
    double ax = along.x - origin.x, ay = along.y - origin.y, dx = down.x - origin.x, dy = down.y - origin.y;
    double area = ax * dy - ay * dx;
    if (std::abs(area) < 1e-6) return;

    // Shares of the way along the first edge (s) and down the last (t), and the texels they lead to.
    Plane s{(origin.y * dx - origin.x * dy) / area, dy / area, -dx / area};
    Plane t{(origin.x * ay - origin.y * ax) / area, -ay / area, ax / area};
    auto texels = [&](float SDL_FPoint::*axis, int size) {
        double first = corners[0].tex_coord.*axis;
        double perS = (corners[1].tex_coord.*axis - first) * size, perT = (corners[3].tex_coord.*axis - first) * size;
        return Plane{first * size - 0.5 + s.origin * perS + t.origin * perT, s.perX * perS + t.perX * perT,
                     s.perY * perS + t.perY * perT};
    };
    Plane u = texels(&SDL_FPoint::x, texture.width), v = texels(&SDL_FPoint::y, texture.height);

    float top = origin.y, bottom = origin.y, leftmost = origin.x, rightmost = origin.x;
    for (int i = 1; i < 4; ++i) {
        top = std::min(top, corners[i].position.y), bottom = std::max(bottom, corners[i].position.y);
        leftmost = std::min(leftmost, corners[i].position.x), rightmost = std::max(rightmost, corners[i].position.x);
    }
    PixelBox box{std::max(clip.left, firstPixel(leftmost)), std::max(clip.top, firstPixel(top)),
                 std::min(clip.right, firstPixel(rightmost)), std::min(clip.bottom, firstPixel(bottom))};
    if (box.empty()) return;

    SDL_Color color = corners[0].color;
    Pair tint = both(std::bit_cast<uint32_t>(color));
    bool tinted = std::bit_cast<uint32_t>(color) != 0xFFFFFFFF;
    bool upright = (ay == 0 && dx == 0) || (ax == 0 && dy == 0);
    bool flat = std::abs(u.perX) + std::abs(u.perY) + std::abs(v.perX) + std::abs(v.perY) < 1e-6;
    double middleX = box.left + 0.5, middleY = box.top + 0.5;
    bool exact = upright && std::abs(u.perX - 1) < 1e-4 && std::abs(v.perY - 1) < 1e-4 &&
                 nearWhole(u.at(middleX, middleY)) && nearWhole(v.at(middleX, middleY));
    Step step{rounded(u.perX * ONE), rounded(v.perX * ONE)};
    Sampler sample(texture);

    for (int y = box.top; y < box.bottom; ++y) {
        int left = box.left, right = box.right;
        if (!upright) {
            double from = left + 0.5, to = right + 0.5;
            narrow(s, y + 0.5, from, to);
            narrow(t, y + 0.5, from, to);
            left = std::max(left, firstPixel(from)), right = std::min(right, firstPixel(to));
            if (left >= right) continue;
        }
        uint32_t *row = target.pixels + size_t(y) * size_t(target.width) + left;
        double firstU = u.at(left + 0.5, y + 0.5), firstV = v.at(left + 0.5, y + 0.5);
        if (flat) {
            Step at{int(firstU * ONE), int(firstV * ONE)};
            fillRow(row, right - left, multiply(sample(at, at), tint));
        } else if (exact) {
            int texelX = rounded(firstU), texelY = rounded(firstV);
            texelX = std::clamp(texelX, 0, std::max(0, texture.width - (right - left)));
            texelY = std::clamp(texelY, 0, texture.height - 1);
            const uint32_t *source = texture.pixels + size_t(texelY) * size_t(texture.width) + texelX;
            copyRow(row, std::min(right - left, texture.width), source, tint, tinted);
        } else {
            filterRow(row, right - left, sample, {int(std::floor(firstU * ONE)), int(std::floor(firstV * ONE))}, step,
                      tint, tinted);
        }
    }
}

uint32_t premultiply(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    if (alpha == 0) return 0;
    return uint32_t(pack(multiply(both(pixel | 0xFF000000), both(alpha * 0x01010101))));
}

uint32_t unpremultiply(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    if (alpha == 255 || alpha == 0) return pixel;
    auto channel = [&](int shift) {
        return std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
    };
    return channel(0) | channel(8) | channel(16) | alpha << 24;
}

}  // namespace engine
