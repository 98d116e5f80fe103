// What a long session leaves on the heap: every window opened a hundred times, and five hundred changes of the map.
// Pictures are painted, pixels are not filled. The server runs in the same process, and is counted too.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cstdio>
#include <thread>

#include "app/ui/Panels.h"
#include "engine/core/Census.h"
#include "localserver/Content.h"
#include "native/view/MapView.h"
#include "tour/GameTour.h"
#include "tour/WindowKeys.h"

using engine::Engine;

namespace {

constexpr double KB = 1024, MB = KB * KB;

struct Holdings {
    int64_t bytes, nodes, timers;

    static Holdings now() {
        const struct mallinfo2 heap = mallinfo2();
        return {int64_t(heap.uordblks + heap.hblkhd), engine::census.nodes, engine::census.timers};
    }
    Holdings operator-(const Holdings &other) const {
        return {bytes - other.bytes, nodes - other.nodes, timers - other.timers};
    }
};

bool isNoteworthy(const Holdings &left) {
    return left.bytes > 8 * KB || left.nodes > 0 || left.timers > 0;
}

void play(benchmark::State &state, GameTour &game, const std::string &lines) {
    if (std::string failure = game.playText(lines); !failure.empty()) state.SkipWithError(failure.c_str());
}

// What was asked of a web service comes from other threads, and in their own time.
void awaitWebAnswers() {
    for (Holdings before{}, now = Holdings::now(); std::abs((now - before).bytes) > KB;) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        Engine::get().advance(0.1);
        before = std::exchange(now, Holdings::now());
    }
}

// It is closed at once, while it opens, and at rest, in turn. False: it doesn't open.
bool visit(resmng::PanelKey key, int times) {
    constexpr double STAYS[]{0, 0.1, 0.4}, CLOSING = 0.05, MESSAGES_FADE = 8;
    for (int i = 0; i < times; ++i) {
        if (!openPanel(key)) return false;
        Engine::get().advance(STAYS[i % std::size(STAYS)]);
        closePanel(key);
        closeAllPanels();
        Engine::get().advance(CLOSING);
    }
    awaitWebAnswers();
    Engine::get().advance(MESSAGES_FADE);
    return true;
}

void openWindowsOften(benchmark::State &state) {
    constexpr int WARMING = 6, TIMES = 100;
    showWorld();
    GameTour game({.pictures = "shots"});
    play(state, game, "enter 80\nserver go jiehun\nwait 10");  // where nobody comes or goes
    auto leftBy = [&](resmng::PanelKey key) {
        play(state, game, "forget sent");
        const Holdings before = Holdings::now();
        visit(key, TIMES);
        play(state, game, "forget sent");
        return Holdings::now() - before;
    };
    Holdings worst{};
    int windows = 0;
    for (auto _ : state) {
        for (const auto &[name, key] : windowKeys()) {
            if (!visit(key, WARMING)) continue;
            ++windows;
            // A leak shows each time; a new page of pictures, or a notice that has come meanwhile, only once.
            Holdings left = leftBy(key);
            if (isNoteworthy(left)) left = leftBy(key);
            worst = {std::max(worst.bytes, left.bytes), std::max(worst.nodes, left.nodes),
                     std::max(worst.timers, left.timers)};
            if (isNoteworthy(left))
                std::printf("%-28s leaves %6.1f KB, %ld nodes, %ld timers\n", name.c_str(), left.bytes / KB, left.nodes,
                            left.timers);
        }
    }
    state.counters = {
        {"windows", windows}, {"kilobytes", worst.bytes / KB}, {"nodes", worst.nodes}, {"timers", worst.timers}};
}
BENCHMARK(openWindowsOften)->Iterations(1)->Unit(benchmark::kSecond);

// Round after round through all maps. The growth is that of the second half.
void changeMaps(benchmark::State &state) {
    constexpr int CHANGES = 500;
    showWorld();
    GameTour game({.pictures = "shots"});
    play(state, game, "enter 120");
    std::vector<int64_t> rounds;
    for (auto _ : state) {
        for (int changes = 0; changes < CHANGES; changes += int(localserver::maps.size())) {
            for (const localserver::MapRow &map : localserver::maps)
                play(state, game, "server go " + map.id + "\nwait 1");
            play(state, game, "forget sent");
            rounds.push_back(Holdings::now().bytes);
            std::printf("%.1f ", rounds.back() / MB);
        }
    }
    std::printf("MB after each round of %zu maps\n", localserver::maps.size());
    state.counters = {{"growth", double(rounds.back()) / double(rounds[rounds.size() / 2])}};
}
BENCHMARK(changeMaps)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
