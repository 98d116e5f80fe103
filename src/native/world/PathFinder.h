// Shortest ways over the free tiles of one map: eight directions, a straight step costs 10 and a diagonal one 14;
// nobody slips between two blocked tiles.
//
// It is an A* search that jumps: in open space only tiles where a turn can pay off are looked at (jump point search),
// and the lines between them are scanned 64 tiles at a time.
#pragma once

#include <optional>
#include <vector>

#include "native/world/BitGrid.h"
#include "native/world/MapGeometry.h"

class PixesMap;

class PathFinder {
public:
    explicit PathFinder(const PixesMap &map);

    // The tiles behind `from`, up to `to`. Empty when there is no way, or none is needed. `occupied` is blocked, too.
    std::vector<Tile> find(Tile from, Tile to, const std::vector<Tile> &occupied = {});

    // The free tile nearest to `wanted` that can be reached from `from`; none within `radius`: nothing.
    std::optional<Tile> nearestReachable(Tile from, Tile wanted, int radius,
                                         const std::vector<Tile> &occupied = {}) const;

private:
    struct Node {
        uint32_t search = 0;  // that the rest belongs to
        int32_t cost = 0;
        int32_t parent = 0;
        bool done = false;
    };
    struct Open {
        int32_t estimate, index;
        bool operator<(const Open &other) const { return estimate > other.estimate; }
    };

    bool inside(Tile t) const { return t.x >= 0 && t.y >= 0 && t.x < width_ && t.y < height_; }
    bool blocked(Tile t) const { return rows_.blocked(t.y, t.x); }
    void setBlocked(Tile tile, bool blocked);
    int indexOf(Tile t) const { return t.y * width_ + t.x; }
    Tile tileOf(int index) const { return {index % width_, index / width_}; }
    void findRegions();
    int regionOf(Tile from) const;

    bool search(Tile from, Tile to);
    void expand(int index, Tile goal);
    void follow(int index, Tile step, Tile goal);
    std::optional<Tile> jump(Tile from, Tile step, Tile goal) const;
    std::optional<Tile> jumpStraight(Tile from, Tile step, Tile goal) const;
    std::optional<Tile> jumpDiagonally(Tile from, Tile step, Tile goal) const;
    std::vector<Tile> wayTo(Tile to) const;

    int width_, height_;
    BitGrid rows_, columns_;
    std::vector<int32_t> regions_;  // tiles of one number can reach each other; 0 blocked
    std::vector<Node> nodes_;
    std::vector<Open> open_;
    uint32_t search_ = 0;
};
