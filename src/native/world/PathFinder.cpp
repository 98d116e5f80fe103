/*
 * Finds ways over a map's tiles with a jumping A* search on bit grids that are filled from the map
 * once. The constructor also numbers the connected regions, so find can turn down a goal in
 * another region without a search. Otherwise find blocks the occupied tiles for a while, runs
 * search, frees them again and lets wayTo follow the parents back. Inside search, expand picks the
 * directions and follow puts what jump finds on the open list. Grids, nodes and open list are
 * shared state, so one object cannot run two calls of find at once.
 */
#include "native/world/PathFinder.h"

#include <algorithm>
#include <bit>
#include <utility>

#include "native/world/PixesMap.h"

namespace {

constexpr int STRAIGHT = 10, DIAGONAL = 14;

// The cost on open ground: dx 5 and dy 2 give 10 * 5 + 4 * 2 = 58, as much as two diagonal and
// three straight steps. Walls can only make a way dearer, so as an estimate it never hides the
// shortest one.
int costBetween(Tile a, Tile b) {
    int dx = std::abs(a.x - b.x), dy = std::abs(a.y - b.y);
    return STRAIGHT * std::max(dx, dy) + (DIAGONAL - STRAIGHT) * std::min(dx, dy);
}

int sign(int value) {
    return (value > 0) - (value < 0);
}

// Goes along a line from `position` (which counts) by `step`, 1 or -1. Stops at the goal and beside the end of a wall,
// where a turn can pay off; -1 when the line is blocked before.
int scan(const BitGrid &grid, int line, int position, int step, Tile goalAlong) {
    constexpr int SEEN = 63;  // the last tile's successor is out of sight
    // Only the goal or a stop ends the loop, so the grid has to report tiles beyond the map's edge
    // as blocked.
    while (true) {
        bool forward = step > 0;
        auto see = [&](int which) { return forward ? grid.ahead(which, position) : grid.behind(which, position); };
        // Keeps a wall tile only if the next one in walking direction is free. Going forward with
        // walls at offsets 2, 3 and 4, only 4 remains; from there a diagonal step leads round the
        // wall.
        auto wallEnds = [&](uint64_t wall) { return wall & ~(forward ? wall >> 1 : wall << 1); };
        uint64_t stops = see(line) | wallEnds(see(line - 1)) | wallEnds(see(line + 1));
        // The shift brings in a 0, so a wall in the last bit would look as if it ended there. That
        // tile is looked at again as the first of the next round.
        int free = std::min(forward ? std::countr_zero(stops) : std::countl_zero(stops), SEEN);

        int toGoal = (goalAlong.x - position) * step;
        // Comes before the stop is used, because a goal in open space has nothing else that would
        // halt the scan there.
        if (goalAlong.y == line && toGoal >= 0 && toGoal <= free) return goalAlong.x;
        position += free * step;
        if (free == SEEN) continue;
        return grid.blocked(line, position) ? -1 : position;
    }
}

}  // namespace

PathFinder::PathFinder(const PixesMap &map)
    : width_(map.mLogicWidth),
      height_(map.mLogicHeight),
      rows_(height_, width_),
      columns_(width_, height_),
      regions_(size_t(width_) * height_),
      nodes_(regions_.size()) {
    // Only free tiles are written, so both grids have to start out fully blocked.
    for (int y = 0; y < height_; ++y)
        for (int x = 0; x < width_; ++x)
            if (!map.isBlocked({x, y})) setBlocked({x, y}, false);
    findRegions();
}

// Both grids hold the same tiles and must change together: blocked() and horizontal scans read the
// rows, vertical scans the columns. The regions are not renewed here.
void PathFinder::setBlocked(Tile tile, bool blocked) {
    rows_.set(tile.y, tile.x, blocked);
    columns_.set(tile.x, tile.y, blocked);
}

// Whoever can go diagonally can go round the corner, too: straight steps are enough to tell the regions. Each tile
// takes the number of its left or upper neighbour; where two numbers meet, they are noted as one region.
void PathFinder::findRegions() {
    std::vector<int32_t> same{0};
    // Follows the links to the number that stands for the whole region and shortens the chain on
    // the way. A link leads to a smaller number or to itself, so this ends; 0 stays 0.
    auto first = [&](int region) {
        while (same[region] != region) region = same[region] = same[same[region]];
        return region;
    };
    for (int y = 0, index = 0; y < height_; ++y)
        for (int x = 0; x < width_; ++x, ++index) {
            if (blocked({x, y})) continue;
            int left = x ? first(regions_[index - 1]) : 0, above = y ? first(regions_[index - width_]) : 0;
            if (!left && !above) same.push_back(left = int(same.size()));
            // If an arm numbered 2 meets one numbered 1, same[2] becomes 1. Tiles already marked 2
            // are put right by the last loop.
            if (left && above) same[std::max(left, above)] = std::min(left, above);
            regions_[index] = left ? left : above;
        }
    for (int32_t &region : regions_) region = first(region);
}

// Who stands on a blocked tile (the server knows better) can leave it to any side.
int PathFinder::regionOf(Tile from) const {
    if (!inside(from)) return 0;
    if (int region = regions_[indexOf(from)]) return region;
    for (Tile step : DIRECTION_STEP)
        if (inside(from + step) && regions_[indexOf(from + step)]) return regions_[indexOf(from + step)];
    return 0;
}

std::optional<Tile> PathFinder::nearestReachable(Tile from, Tile wanted, int radius,
                                                 const std::vector<Tile> &occupied) const {
    wanted = {std::clamp(wanted.x, 0, width_ - 1), std::clamp(wanted.y, 0, height_ - 1)};
    int region = regionOf(from), best = INT32_MAX;
    std::optional<Tile> nearest;
    for (int y = wanted.y - radius; region && y <= wanted.y + radius; ++y)
        for (int x = wanted.x - radius; x <= wanted.x + radius; ++x) {
            Tile tile{x, y};
            // Of two that are equally near, the one that is nearer to the start.
            int cost = costBetween(tile, wanted) * 10000 + std::min(costBetween(tile, from), 9999);
            // Distance to the goal outweighs the capped second part: a tile 10 away costs at most
            // 109999, one 14 away at least 140000. On a full tie the first in row order stays.
            if (cost >= best || !inside(tile) || regions_[indexOf(tile)] != region) continue;
            if (std::find(occupied.begin(), occupied.end(), tile) != occupied.end()) continue;
            best = cost;
            nearest = tile;
        }
    return nearest;
}

std::vector<Tile> PathFinder::find(Tile from, Tile to, const std::vector<Tile> &occupied) {
    if (!inside(from) || !inside(to) || from == to) return {};
    if (regionOf(from) == 0 || regionOf(from) != regions_[indexOf(to)]) return {};

    std::vector<Tile> closed;
    // Remembers only tiles that were free until now. Walls of the map are therefore not opened
    // afterwards, and a tile listed twice is freed once.
    for (Tile tile : occupied)
        if (inside(tile) && !blocked(tile) && tile != from) closed.push_back(tile), setBlocked(tile, true);
    bool found = !blocked(to) && search(from, to);
    for (Tile tile : closed) setBlocked(tile, false);
    return found ? wayTo(to) : std::vector<Tile>{};
}

bool PathFinder::search(Tile from, Tile to) {
    // A new number makes the nodes of earlier searches stale, which saves clearing them all.
    ++search_;
    open_.clear();
    nodes_[indexOf(from)] = {search_, 0, -1, false};
    open_.push_back({costBetween(from, to), indexOf(from)});

    while (!open_.empty()) {
        std::pop_heap(open_.begin(), open_.end());
        int index = open_.back().index;
        open_.pop_back();
        // A tile can be on the open list several times, once for each improvement. The cheapest
        // entry comes first and the later ones are dropped here.
        if (std::exchange(nodes_[index].done, true)) continue;
        if (index == indexOf(to)) return true;
        expand(index, to);
    }
    return false;
}

// Only goes on where coming from the parent makes sense: ahead, and round the ends of walls.
void PathFinder::expand(int index, Tile goal) {
    Tile at = tileOf(index);
    if (nodes_[index].parent < 0) {
        for (Tile step : DIRECTION_STEP) follow(index, step, goal);
        return;
    }
    Tile before = tileOf(nodes_[index].parent);
    // Parent and tile lie on one straight or diagonal line, however far apart, so the signs give
    // back the step.
    int dx = sign(at.x - before.x), dy = sign(at.y - before.y);
    follow(index, {dx, dy}, goal);
    if (dx && dy) {
        follow(index, {dx, 0}, goal);
        follow(index, {0, dy}, goal);
        if (blocked({at.x - dx, at.y})) follow(index, {-dx, dy}, goal);
        if (blocked({at.x, at.y - dy})) follow(index, {dx, -dy}, goal);
        return;
    }
    // Going right, the tiles above and below are tested; a blocked one opens the diagonal ahead on
    // its side. The other turns are reached as cheaply without passing this tile.
    for (int side : {-1, 1})
        if (blocked({at.x + dy * side, at.y + dx * side})) follow(index, {dx + dy * side, dy + dx * side}, goal);
}

void PathFinder::follow(int index, Tile step, Tile goal) {
    Tile at = tileOf(index);
    auto next = jump(at, step, goal);
    if (!next) return;

    Node &node = nodes_[indexOf(*next)];
    int cost = nodes_[index].cost + costBetween(at, *next);
    // A node of an earlier search counts as new. One of this search is replaced only by a cheaper
    // way.
    if (node.search == search_ && (node.done || node.cost <= cost)) return;
    node = {search_, cost, index, false};
    open_.push_back({cost + costBetween(*next, goal), indexOf(*next)});
    std::push_heap(open_.begin(), open_.end());
}

std::optional<Tile> PathFinder::jump(Tile from, Tile step, Tile goal) const {
    return step.x && step.y ? jumpDiagonally(from, step, goal) : jumpStraight(from, step, goal);
}

std::optional<Tile> PathFinder::jumpStraight(Tile from, Tile step, Tile goal) const {
    if (step.x) {
        int x = scan(rows_, from.y, from.x + step.x, step.x, goal);
        return x < 0 ? std::nullopt : std::optional(Tile{x, from.y});
    }
    // The columns have x as the line and y as the position, so the goal's coordinates are swapped
    // as well.
    int y = scan(columns_, from.x, from.y + step.y, step.y, {goal.y, goal.x});
    return y < 0 ? std::nullopt : std::optional(Tile{from.x, y});
}

std::optional<Tile> PathFinder::jumpDiagonally(Tile from, Tile step, Tile goal) const {
    for (Tile at = from;;) {
        Tile next = at + step;
        if (blocked(next) || (blocked({next.x, at.y}) && blocked({at.x, next.y}))) return std::nullopt;
        at = next;
        if (at == goal) return at;
        bool besideWall = (blocked({at.x - step.x, at.y}) && !blocked({at.x - step.x, at.y + step.y})) ||
                          (blocked({at.x, at.y - step.y}) && !blocked({at.x + step.x, at.y - step.y}));
        // Only whether a straight scan finds something matters here; expand repeats the scan from
        // this tile to get the place.
        if (besideWall || jumpStraight(at, {step.x, 0}, goal) || jumpStraight(at, {0, step.y}, goal)) return at;
    }
}

std::vector<Tile> PathFinder::wayTo(Tile to) const {
    std::vector<Tile> way;
    // Fills in the tiles between the turns and leaves out the start. With start (0,0), turn (1,1)
    // and goal (3,1) it collects (3,1), (2,1), (1,1), which is then reversed.
    for (int index = indexOf(to); nodes_[index].parent >= 0; index = nodes_[index].parent) {
        Tile at = tileOf(index), turn = tileOf(nodes_[index].parent);
        for (; at != turn; at = {at.x + sign(turn.x - at.x), at.y + sign(turn.y - at.y)}) way.push_back(at);
    }
    std::reverse(way.begin(), way.end());
    return way;
}
