// What the painters of effects share: runs of frames, glows, twinkles and flames.
#pragma once

#include "engine/paint/PaintOrnaments.h"

namespace engine {

constexpr float TURN = 6.2831853f;

// Where the run of frames stands, from 0 to 1. With the option "loop" (1 unless stated) the last frame leads to the
// first again, with 0 it plays once; "phase" stands still.
float phaseOf(const PaintJob &job);

inline float part(float value) {
    return value - std::floor(value);
}
inline Vec2 around(float angle) {
    return {std::cos(angle), std::sin(angle)};
}
float chance(uint32_t seed);  // between 0 and 1, the same for the same seed
float swell(float t);         // up from 0 to 1 and down again while t goes from 0 to 1

void glow(PaintCanvas &canvas, Vec2 center, float radius, Color color, float opacity);
void twinkle(PaintCanvas &canvas, Vec2 center, float size, Color color, float opacity, float turn = 0);
void fire(PaintCanvas &canvas, Vec2 foot, float width, float height, float phase, Color color);
// A point on the way round a box with round corners; a radius of half the side makes it a circle.
Vec2 roundBox(const Rect &box, float radius, float t);

}  // namespace engine
