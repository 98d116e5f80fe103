/*
 * Checks the path finder against a plain search that is easy to trust by reading. Both sides use
 * the same step rule and the same costs, and a found way is walked again step by step before its
 * cost is compared. Ways of equal cost are thus all accepted. Small hand-made maps cover what
 * random ones don't show: tiles blocked for a single search and the nearest tile within reach.
 */
#include "native/world/PathFinder.h"

#include <gtest/gtest.h>

#include <queue>
#include <random>

#include "native/world/PixesMap.h"

namespace {

// A diagonal step fails only if both tiles beside it are blocked: from {1,1} to {2,2} those are
// {2,1} and {1,2}, and one free tile is enough. Tiles off the map must count as blocked, since
// cheapest() has no check of its own.
bool mayStep(const PixesMap &map, Tile from, Tile step) {
    bool squeezes = map.isBlocked({from.x + step.x, from.y}) && map.isBlocked({from.x, from.y + step.y});
    return !map.isBlocked(from + step) && !(step.x && step.y && squeezes);
}

int costOf(Tile step) {
    // Whole numbers in about the ratio of a diagonal to a side, 1.4 to 1, so that costs compare
    // exactly.
    return step.x && step.y ? 14 : 10;
}

// The plain way to know: what the cheapest way costs, -1 when there is none.
int cheapest(const PixesMap &map, Tile from, Tile to) {
    auto index = [&](Tile t) { return size_t(t.y) * map.mLogicWidth + t.x; };
    std::vector<int> cost(map.grid().size(), INT32_MAX);
    // This queue hands out its largest entry first, so costs go in negated to get the cheapest.
    std::priority_queue<std::pair<int, size_t>> open;
    cost[index(from)] = 0;
    open.push({0, index(from)});
    while (!open.empty()) {
        auto [negative, at] = open.top();
        open.pop();
        Tile tile{int(at) % map.mLogicWidth, int(at) / map.mLogicWidth};
        if (tile == to) return -negative;
        // A cheaper way here was found after this entry was queued, so the entry is stale.
        if (-negative > cost[at]) continue;
        for (Tile step : DIRECTION_STEP) {
            if (!mayStep(map, tile, step)) continue;
            int total = cost[at] + costOf(step);
            if (total >= cost[index(tile + step)]) continue;
            cost[index(tile + step)] = total;
            open.push({-total, index(tile + step)});
        }
    }
    return -1;
}

// What this way costs; -2 when a step of it is not allowed.
int costOf(const PixesMap &map, Tile from, Tile to, const std::vector<Tile> &way) {
    // No way gives -1 just as in cheapest(), so the test also compares whether a way exists at
    // all.
    if (way.empty()) return from == to ? 0 : -1;
    int cost = 0;
    for (Tile tile : way) {
        Tile step{tile.x - from.x, tile.y - from.y};
        if (distance(tile, from) != 1 || !mayStep(map, from, step)) return -2;
        cost += costOf(step);
        from = tile;
    }
    return from == to ? cost : -2;
}

}  // namespace

// Open fields, scattered stones, mazes; maps wider and narrower than the 64 tiles that are looked at in one go.
TEST(PathFinder, FindsNoWorseWayThanTryingThemAll) {
    // A fixed seed gives the same maps on each run, so the round in a failure message can be found
    // again.
    std::mt19937 random(7);
    auto below = [&](int end) { return int(random() % uint32_t(end)); };
    for (int round = 0; round < 300; ++round) {
        PixesMap map("", 2 + below(150), 2 + below(40));
        int stones = below(60);
        for (int i = int(map.grid().size()) * stones / 100; i > 0; --i)
            map.setBlocked({below(map.mLogicWidth), below(map.mLogicHeight)}, true);
        // One finder serves five searches, so anything left over from one would spoil the next.
        PathFinder finder(map);
        for (int i = 0; i < 5; ++i) {
            Tile from{below(map.mLogicWidth), below(map.mLogicHeight)},
                to{below(map.mLogicWidth), below(map.mLogicHeight)};
            if (map.isBlocked(from) || map.isBlocked(to)) continue;
            ASSERT_EQ(costOf(map, from, to, finder.find(from, to)), cheapest(map, from, to)) << round;
        }
    }
}

TEST(PathFinder, GoesRoundWhoStandsInTheWayAndForgetsThemAfterwards) {
    PixesMap map("", 9, 3);
    for (int x : {0, 1, 2, 3, 5, 6, 7, 8}) map.setBlocked({x, 1}, true);  // a wall with one gap
    PathFinder finder(map);
    EXPECT_EQ(finder.find({4, 0}, {4, 2}).size(), 2u);
    // The third argument blocks the gap for this search alone; the same question below must find
    // its two steps again.
    EXPECT_TRUE(finder.find({4, 0}, {4, 2}, {{4, 1}}).empty());
    EXPECT_EQ(finder.find({4, 0}, {4, 2}).size(), 2u);
}

TEST(PathFinder, KnowsTheNearestTileThatCanBeReached) {
    PixesMap map("", 20, 20);
    for (int y = 0; y < 20; ++y) map.setBlocked({10, y}, true);  // nobody gets past x 10
    PathFinder finder(map);
    EXPECT_EQ(finder.nearestReachable({2, 5}, {10, 5}, 5), (Tile{9, 5}));
    EXPECT_EQ(finder.nearestReachable({2, 5}, {10, 5}, 5, {{9, 5}}), (Tile{9, 4}));
    // Within 5 of x 16 the lowest column is 11, beyond the wall, so nothing there can be reached.
    EXPECT_EQ(finder.nearestReachable({2, 5}, {16, 5}, 5), std::nullopt);
    // The goal may lie off the map: {0,5} is 3 away from it and within range.
    EXPECT_EQ(finder.nearestReachable({2, 5}, {-3, 5}, 5), (Tile{0, 5}));
    EXPECT_TRUE(finder.find({2, 5}, {16, 5}).empty());
}
