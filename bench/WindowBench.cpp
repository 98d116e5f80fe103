// Every window in turn, with the local server behind it: what it costs to open for the first time and again, and what
// it does while it only stands there. Pictures are painted, pixels are not filled. The counters tell the worst window;
// each one that is over a limit gets a line.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <ctime>

#include "app/ui/Panels.h"
#include "engine/core/Census.h"
#include "native/view/MapView.h"
#include "tour/GameTour.h"
#include "tour/WindowKeys.h"

using engine::census;
using engine::Engine;

namespace {

constexpr double MS = 1e-3, FIRST_LIMIT = 100 * MS, AGAIN_LIMIT = Engine::FRAME_INTERVAL;
constexpr int FILLING = 4;                 // frames, until the server's answers are on the screen
constexpr int SETTLING = 300, WATCH = 30;  // frames
constexpr int TICKS = 1;                   // frames of the watch in which a countdown may go on

double threadSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

void step() {
    Engine::get().step(Engine::FRAME_INTERVAL);
}

void settle() {
    Engine::get().advance(SETTLING * Engine::FRAME_INTERVAL);
}

// Seconds for the opening and the frames that fill the window; nothing when it doesn't open.
std::optional<double> timeOpening(resmng::PanelKey key) {
    double start = threadSeconds();
    if (!openPanel(key)) return std::nullopt;
    for (int frame = 0; frame < FILLING; ++frame) step();
    return threadSeconds() - start;
}

// In which something was arranged, or a text was set or measured.
int busyFrames() {
    auto work = [] { return census.arrangements + census.textsSet + census.textsAsked; };
    int busy = 0;
    for (int frame = 0; frame < WATCH; ++frame) {
        int64_t before = work();
        step();
        busy += work() != before;
    }
    return busy;
}

void close(resmng::PanelKey key) {
    closePanel(key);
    closeAllPanels();
    settle();
}

struct Cost {
    double first = 0, again = 0;
    int busyFrames = 0;
};

std::optional<Cost> costOf(resmng::PanelKey key) {
    std::optional<double> first = timeOpening(key);
    if (!first) return std::nullopt;
    settle();
    int busy = busyFrames();
    close(key);
    std::optional<double> again = timeOpening(key);
    close(key);
    return Cost{*first, again.value_or(0), busy};
}

void openWindows(benchmark::State &state) {
    showWorld();
    GameTour game({.pictures = "shots"});  // with a folder for them, pictures are painted
    // Where nobody comes or goes: without a window a passer-by is painted on this thread, and would count.
    std::string failure = game.playText("enter 80\nserver go jiehun\nwait 5\nbackground");
    if (!failure.empty()) state.SkipWithError(failure.c_str());
    Cost worst;
    int windows = 0, restless = 0;
    for (auto _ : state) {
        for (const auto &[name, key] : windowKeys()) {
            std::optional<Cost> cost = costOf(key);
            if (!cost) continue;
            ++windows;
            restless += cost->busyFrames > TICKS;
            worst.first = std::max(worst.first, cost->first);
            worst.again = std::max(worst.again, cost->again);
            if (cost->first <= FIRST_LIMIT && cost->again <= AGAIN_LIMIT && cost->busyFrames <= TICKS) continue;
            std::printf("%-28s first %6.1f ms, again %5.1f ms, busy in %2d of %d frames\n", name.c_str(),
                        cost->first / MS, cost->again / MS, cost->busyFrames, WATCH);
        }
    }
    state.counters = {{"windows", windows}, {"first", worst.first}, {"again", worst.again}, {"restless", restless}};
}
BENCHMARK(openWindows)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
