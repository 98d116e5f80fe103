// Chance that is the same each time: for art that is painted from a seed.
#pragma once

#include <cmath>
#include <cstdint>

// Gives repeatable random numbers: the class carries a state, so its results depend on the order
// of calls, while the functions after it depend on their arguments alone.
class Chance {
public:
    explicit Chance(uint32_t seed) : state_(seed * 2654435761u + 97) {}

    uint32_t next() {
        state_ ^= state_ << 13, state_ ^= state_ >> 17, state_ ^= state_ << 5;
        return state_;
    }
    // Takes the high half of a product instead of a remainder: a draw of 0x80000000 with limit 10
    // gives 5. A limit of 0 gives 0.
    uint32_t below(uint32_t limit) { return uint32_t(uint64_t(next()) * limit >> 32); }
    float upTo(float limit) { return float(next() >> 8) * (limit / float(1 << 24)); }
    float between(float low, float high) { return low + upTo(high - low); }

private:
    uint32_t state_;
};

inline uint32_t mixedSeed(uint32_t x, uint32_t y, uint32_t salt = 0) {
    uint32_t h = x * 374761393u + y * 668265263u + salt * 1442695041u;
    h = (h ^ h >> 13) * 1274126177u;
    return h ^ h >> 16;
}
inline float shareOf(uint32_t seed) {
    return float(seed & 0xffff) / 65535;
}

// Noise from 0 to 1 between whole numbers, repeated after `columns` and `rows`.
inline float smoothNoise(float x, float y, int columns, int rows, uint32_t seed) {
    // Floor and the wrap below keep negative places right: with 4 columns, x = -0.5 lies between
    // corners 3 and 0, with u = 0.5.
    float fx = std::floor(x), fy = std::floor(y), u = x - fx, v = y - fy;
    int x0 = int(fx) % columns, y0 = int(fy) % rows;
    x0 = x0 < 0 ? x0 + columns : x0, y0 = y0 < 0 ? y0 + rows : y0;
    int x1 = x0 + 1 == columns ? 0 : x0 + 1, y1 = y0 + 1 == rows ? 0 : y0 + 1;
    auto corner = [&](int cx, int cy) { return shareOf(mixedSeed(uint32_t(cx), uint32_t(cy), seed)); };
    // Flattens the slope at the corners, so that cells join without creases.
    u = u * u * (3 - 2 * u), v = v * v * (3 - 2 * v);
    float top = corner(x0, y0) + (corner(x1, y0) - corner(x0, y0)) * u;
    float bottom = corner(x0, y1) + (corner(x1, y1) - corner(x0, y1)) * u;
    return top + (bottom - top) * v;
}
