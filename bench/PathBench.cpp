// Ways across maps of 500 by 500 tiles. One is to be found within 2 ms; a map's first way also pays for getting ready.
#include <benchmark/benchmark.h>

#include <random>

#include "native/world/PathFinder.h"
#include "native/world/PixesMap.h"

namespace {

// Times the search for ways on four kinds of ground, and the construction of a path finder by
// itself. Fixed seeds give the same walls and the same pairs of tiles in each run. One finder
// serves all searches of a run, so what it prepares on first use falls into the first of them.
constexpr int SIZE = 500;

enum Ground { Field, Houses, Stones, Maze };

PixesMap groundOf(int ground) {
    PixesMap map("", SIZE, SIZE);
    std::mt19937 random(3);
    // The margin keeps a whole house on the map: with 6, the highest start is 493 and the last
    // tile 498.
    auto place = [&](int margin) { return int(random() % uint32_t(SIZE - margin)); };
    auto wall = [&](int x, int y, int width, int height) {
        for (int i = 0; i < width * height; ++i) map.setBlocked({x + i % width, y + i / width}, true);
    };
    if (ground == Houses)
        for (int i = 0; i < 3000; ++i) wall(place(6), place(6), 6, 6);
    if (ground == Stones)
        for (int i = 0; i < SIZE * SIZE / 10; ++i) wall(place(0), place(0), 1, 1);
    // Walls leave two tiles open at alternate ends: x = 4 is open at rows 0 and 1, x = 8 at 498
    // and 499. A way across must wind.
    if (ground == Maze)
        for (int x = 4; x < SIZE; x += 4) wall(x, x % 8 ? 0 : 2, 1, SIZE - 2);
    return map;
}

void findWay(benchmark::State &state) {
    PixesMap map = groundOf(int(state.range(0)));
    PathFinder finder(map);
    std::mt19937 random(5);
    auto place = [&] { return Tile{int(random() % SIZE), int(random() % SIZE)}; };
    for (auto _ : state) {
        Tile from = place(), to = place();
        benchmark::DoNotOptimize(finder.find(from, to));
    }
}

void getReady(benchmark::State &state) {
    PixesMap map = groundOf(Houses);
    for (auto _ : state) benchmark::DoNotOptimize(PathFinder(map));
}

}  // namespace

BENCHMARK(findWay)->ArgName("ground")->DenseRange(Field, Maze)->Unit(benchmark::kMillisecond);
BENCHMARK(getReady)->Unit(benchmark::kMillisecond);
