/*
 * Reads which tiles of a map are free and answers questions about steps, ways and named places on
 * it. isFree() is the base: mayStep() adds the rule for corners, nearestFree() searches with it,
 * and way() goes by mayStep(). Directions are indices into one table of eight steps, so adding 4
 * turns round and adding 1 turns by an eighth. Once constructed, a Ground doesn't change.
 */
#include "localserver/world/Ground.h"

#include <algorithm>
#include <cstdlib>
#include <deque>

#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "localserver/Content.h"

namespace localserver {

namespace {
constexpr Tile STEPS[]{{0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}};
}

int distance(Tile a, Tile b) {
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

Tile stepTo(int direction) {
    return STEPS[direction & 7];
}

int directionTo(Tile from, Tile to, int fallback) {
    // Only the signs count: from (5,5) to (9,6) the step is (1,1), direction 3, though the target
    // lies mostly to the right.
    const Tile step{(to.x > from.x) - (to.x < from.x), (to.y > from.y) - (to.y < from.y)};  // `to` may be any number
    auto found = std::find(std::begin(STEPS), std::end(STEPS), step);
    return found == std::end(STEPS) ? fallback : int(found - STEPS);
}

Ground::Ground(const engine::Files &files, const std::string &name) {
    auto text = files.read("interface/map/" + name + ".json");
    if (!text || !read(*text)) engine::logWarning("server: no usable map file for %s", name.c_str());
}

bool Ground::read(const std::string &text) {
    auto file = engine::Json::parse(text);
    int64_t width = file["width"].integer(), height = file["height"].integer();
    auto rows = file["rows"].items();
    if (width < 1 || height < 1 || rows.size() != size_t(height)) return false;

    // Row after row, so at width 3 the tile (2,1) has index 5. The members are set only after all
    // rows have passed; a bad file leaves the open ground of the defaults.
    std::vector<uint8_t> blocked;
    for (const auto &row : rows) {
        std::string tiles = row.text();
        if (tiles.size() != size_t(width)) return false;
        for (char tile : tiles) blocked.push_back(tile != '0');
    }
    for (const auto &[name, place] : file["places"].entries()) {
        auto tile = place.items();
        if (tile.size() == 2) places_[name] = {int(tile[0].integer()), int(tile[1].integer())};
    }
    width_ = int(width);
    height_ = int(height);
    blocked_ = std::move(blocked);
    return true;
}

bool Ground::isFree(Tile tile) const {
    if (tile.x < 0 || tile.y < 0 || tile.x >= width_ || tile.y >= height_) return false;
    return blocked_.empty() || !blocked_[size_t(tile.y) * width_ + tile.x];
}

bool Ground::mayStep(Tile from, int direction) const {
    Tile step = stepTo(direction);
    if (!isFree(from + step)) return false;
    // A diagonal step needs one of the two tiles beside it: from (4,4) to (5,3), either (5,4) or
    // (4,3) must be free.
    return !step.x || !step.y || isFree({from.x + step.x, from.y}) || isFree({from.x, from.y + step.y});
}

Tile Ground::nearestFree(Tile wanted) const {
    wanted = {std::clamp(wanted.x, 0, width_ - 1), std::clamp(wanted.y, 0, height_ - 1)};
    // Square rings, so the first free tile is also one of the nearest in steps. The top and bottom
    // rows of a ring are walked in full, the others only at their two ends: at radius 2 and y 0, x
    // is -2 and 2. If nothing is free, the clamped tile comes back as it is.
    for (int radius = 0; radius < std::max(width_, height_); ++radius)
        for (int y = -radius; y <= radius; ++y)
            for (int x = -radius; x <= radius; x += std::abs(y) == radius ? 1 : std::max(2 * radius, 1))
                if (isFree(wanted + Tile{x, y})) return wanted + Tile{x, y};
    return wanted;
}

// Looks from `to` outwards, and remembers at each tile how to come nearer.
std::vector<int> Ground::way(Tile from, Tile to, int radius, const std::vector<Tile> &taken) const {
    // Each tile of the square around `from` holds a direction from 0 to 7 or one of these marks.
    // At radius 6 the square has 13 x 13 tiles, with `from` at index 84.
    constexpr int DIRECTIONS = 8, UNSEEN = -1, THERE = DIRECTIONS, CLOSED = DIRECTIONS + 1;
    const int width = 2 * radius + 1;
    auto indexOf = [&](Tile tile) { return size_t((tile.y - from.y + radius) * width + tile.x - from.x + radius); };
    std::vector<int> onwards(size_t(width * width), UNSEEN);
    for (Tile tile : taken)
        if (tile != from && distance(from, tile) <= radius) onwards[indexOf(tile)] = CLOSED;
    std::deque<Tile> seen;
    if (from != to && distance(from, to) <= radius) seen.push_back(to);
    // Set after the taken tiles are closed, so that the target can be reached even if somebody
    // stands on it.
    if (!seen.empty()) onwards[indexOf(to)] = THERE;
    for (; !seen.empty() && onwards[indexOf(from)] == UNSEEN; seen.pop_front()) {
        for (int back = 0; back < DIRECTIONS; ++back) {
            const Tile next = seen.front() + stepTo(back);
            // The distance is asked first because indexOf() holds only inside the square.
            if (distance(from, next) > radius || onwards[indexOf(next)] != UNSEEN) continue;
            if (!mayStep(seen.front(), back)) continue;
            // The search came here by `back`, so the walker leaves by the opposite: 1 becomes 5.
            onwards[indexOf(next)] = (back + DIRECTIONS / 2) % DIRECTIONS;
            seen.push_back(next);
        }
    }
    std::vector<int> way;
    if (from == to || onwards[indexOf(from)] == UNSEEN) return way;
    for (Tile tile = from; tile != to; tile = tile + stepTo(way.back())) way.push_back(onwards[indexOf(tile)]);
    return way;
}

Tile Ground::place(const std::string &name) const {
    auto found = places_.find(name);
    return found == places_.end() ? Tile{width_ / 2, height_ / 2} : found->second;
}

Tile Ground::at(const Spot &spot) const {
    Tile offset{spot.x, spot.y};
    // With a place, x and y are an offset from it; without one they are the tile itself.
    return nearestFree(spot.place.empty() ? offset : place(spot.place) + offset);
}

}  // namespace localserver
