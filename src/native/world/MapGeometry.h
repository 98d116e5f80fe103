// Tiles, pixels and directions. Map pixels count from the map's upper left corner, y downwards.
#pragma once

#include <cmath>
#include <cstdint>
#include <cstdlib>

#include "engine/core/Types.h"
#include "native/shared/SharedValues.h"

struct Tile {
    int x = 0, y = 0;
    bool operator==(const Tile &) const = default;
    Tile operator+(Tile o) const { return {x + o.x, y + o.y}; }
};

// Steps between two tiles when a diagonal one counts as one.
inline int distance(Tile a, Tile b) {
    auto dx = std::abs(int64_t(a.x) - b.x), dy = std::abs(int64_t(a.y) - b.y);
    return int(std::min<int64_t>(std::max(dx, dy), INT32_MAX));
}

// One step in each of the eight directions, clockwise from up.
constexpr Tile DIRECTION_STEP[resmng::DIRECTION_COUNT] = {{0, -1}, {1, -1}, {1, 0},  {1, 1},
                                                          {0, 1},  {-1, 1}, {-1, 0}, {-1, -1}};

inline int validDirection(int direction) {
    return direction & 7;
}

// Where a way in map pixels leads, in eighths of a turn clockwise from up: -4 to 4. Tiles are wider than high; measured
// in tiles, a diagonal step is a diagonal way.
inline double turnOf(engine::Vec2 way) {
    return std::atan2(double(way.x) / resmng::TILE_WIDTH, -double(way.y) / resmng::TILE_HEIGHT) / (M_PI / 4);
}

// The nearest of the eight directions; `otherwise` for no way at all.
inline int directionOf(engine::Vec2 way, int otherwise) {
    return way == engine::Vec2{} ? otherwise : validDirection(int(std::lround(turnOf(way))));
}

inline int directionTo(Tile from, Tile to, int otherwise) {
    return directionOf(
        {(float(to.x) - float(from.x)) * resmng::TILE_WIDTH, (float(to.y) - float(from.y)) * resmng::TILE_HEIGHT},
        otherwise);
}

// Where the feet of somebody on this tile are, in map pixels.
inline engine::Vec2 feetOf(Tile tile) {
    return {float(tile.x) * resmng::TILE_WIDTH + resmng::TILE_WIDTH / 2,
            float(tile.y) * resmng::TILE_HEIGHT + resmng::TILE_HEIGHT / 2};
}

// Places that a server names may lie anywhere, also where no whole number reaches.
inline int wholePlace(float place) {
    constexpr float FARTHEST = 1e9f;
    return int(std::floor(std::clamp(place, -FARTHEST, FARTHEST)));
}

inline Tile tileAt(engine::Vec2 map) {
    return {wholePlace(map.x / resmng::TILE_WIDTH), wholePlace(map.y / resmng::TILE_HEIGHT)};
}

// Between map pixels and the actor layer, whose y grows upwards from the lower edge of a screen at the map's corner.
constexpr float SCREEN_HEIGHT = 640;
inline engine::Vec2 flipped(engine::Vec2 point) {
    return {point.x, SCREEN_HEIGHT - point.y};
}

// The z of what stands at a place of the map: who is lower on the screen is in front.
inline int depthOf(engine::Vec2 mapPoint) {
    return wholePlace(mapPoint.y) / 8;
}
constexpr int BELOW_EVERYBODY = -1000000;  // added for what lies on the ground
