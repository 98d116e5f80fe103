// The small values that everything is drawn and placed with. Lengths are design points: the screen is
// always 640 points high, x grows to the right and y upwards.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(float s) const { return {x * s, y * s}; }
    Vec2 &operator+=(Vec2 o) { return x += o.x, y += o.y, *this; }
    Vec2 &operator-=(Vec2 o) { return x -= o.x, y -= o.y, *this; }
    bool operator==(const Vec2 &) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0, height = 0;
    bool operator==(const Size &) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    bool empty() const { return width <= 0 || height <= 0; }
    bool contains(Vec2 p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < top(); }
    Rect intersection(const Rect &o) const {
        float left = std::max(x, o.x), bottom = std::max(y, o.y);
        return {left, bottom, std::max(0.f, std::min(right(), o.right()) - left),
                std::max(0.f, std::min(top(), o.top()) - bottom)};
    }
    bool operator==(const Rect &) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    // From 0xRRGGBB, the form that colours have in tables and messages.
    static constexpr Color rgb(uint32_t hex, uint8_t alpha = 255) {
        return {uint8_t(hex >> 16), uint8_t(hex >> 8), uint8_t(hex), alpha};
    }
    constexpr uint32_t hex() const { return uint32_t(r) << 16 | uint32_t(g) << 8 | b; }
    // As light as before, without its hue.
    constexpr Color grey() const {
        uint8_t light = uint8_t((r * 77 + g * 150 + b * 29) >> 8);
        return {light, light, light, a};
    }
    bool operator==(const Color &) const = default;
};

// A 2D transform: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // First `inner`, then this one.
    Affine operator*(const Affine &inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    Affine translated(float x, float y) const { return {a, b, c, d, a * x + c * y + tx, b * x + d * y + ty}; }
    Affine inverse() const {
        float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
    bool axisAligned() const { return b == 0 && c == 0; }
    bool operator==(const Affine &) const = default;
};

}  // namespace engine
