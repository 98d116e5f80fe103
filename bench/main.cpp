// Runs the benchmarks and then sets the figures that matter beside what they may be.
#include <benchmark/benchmark.h>

#include <cstdio>

#include "engine/core/Log.h"

namespace {

struct Budget {
    const char *what, *benchmark;  // or "benchmark:counter"
    double most;                   // seconds, or times what `against` costs
    const char *against = "";      // or ITSELF, for a counter that is no time
};

constexpr double MS = 1e-3, FRAME = 1.0 / 60;
constexpr const char *ITSELF = "1";

constexpr Budget BUDGETS[] = {
    {"a moving screen of 1,500 pictures and 200 texts, against the bare draws", "drawByNodes/process_time", 1.5,
     "drawBySdl/process_time"},
    {"300 moving, animated sprites", "moveAnimatedSprites", 1 * MS},
    {"10,000 running actions", "stepActions/10000", 1 * MS},
    {"the same, against 1,000", "stepActions/10000", 15, "stepActions/1000"},
    {"reading and building a layout of 60 widgets", "readLayout", 1 * MS},
    {"from the start of the process to the first frame and its end", "startClient/real_time", 300 * MS},
    {"a way across a map of 500 by 500 tiles, past scattered stones", "findWay/ground:2", 2 * MS},
    {"a frame of the game among 300 who fight, without filling pixels", "runGame/300/process_time", FRAME / 4},
    {"among 100, with the pixels of 960x640, all threads together", "drawGame/100/960/640/process_time", FRAME},
    {"at 1920x1080, against that", "drawGame/100/1920/1080/process_time", 5, "drawGame/100/960/640/process_time"},
    {"the login screen, where every pixel moves, all threads together", "drawLogin/process_time", FRAME / 4},
    {"the slowest window, opened for the first time", "openWindows:first", 100 * MS},
    {"the slowest window, opened again", "openWindows:again", FRAME},
    {"opening a full bag", "openFullBag", FRAME},
    {"redrawing it after all 72 items have changed", "changeFullBag", FRAME},
    // Each second of a countdown is a text of its own, and the latest texts are kept: 27 KB in the world boss's window.
    {"kilobytes that a hundred openings of one window leave, at worst", "openWindowsOften:kilobytes", 32, ITSELF},
    {"the heap after 500 changes of the map, against that after 250", "changeMaps:growth", 1.05, ITSELF},
};

// The usual table, and a memory for what stood in it.
class Reporter : public benchmark::ConsoleReporter {
public:
    void ReportRuns(const std::vector<Run> &runs) override {
        ConsoleReporter::ReportRuns(runs);
        for (const Run &run : runs) {
            bool real = run.run_name.time_type == "real_time";
            double time = real ? run.GetAdjustedRealTime() : run.GetAdjustedCPUTime();
            seconds_[run.benchmark_name()] = time / benchmark::GetTimeUnitMultiplier(run.time_unit);
            for (const auto &[name, counter] : run.counters)
                seconds_[run.run_name.function_name + ":" + name] = counter;
        }
    }

    void printBudgets() const {
        std::printf("\n");
        for (const Budget &budget : BUDGETS) {
            double time = of(budget.benchmark), unit = *budget.against ? of(budget.against) : 1;
            if (time <= 0 || unit <= 0) continue;  // not run this time
            const char *verdict = time / unit <= budget.most ? "ok  " : "OVER";
            if (*budget.against) {
                std::printf("%s %8.2f    of %6.2f     %s\n", verdict, time / unit, budget.most, budget.what);
            } else {
                std::printf("%s %8.2f ms of %6.2f ms  %s\n", verdict, time / MS, budget.most / MS, budget.what);
            }
        }
    }

private:
    double of(const char *name) const {
        auto found = seconds_.find(name);
        return found == seconds_.end() ? 0 : found->second;
    }

    std::map<std::string, double> seconds_{{ITSELF, 1}};
};

}  // namespace

int main(int count, char **words) {
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 1;
    engine::setLogSink([](engine::LogLevel, const std::string &) {});  // most of them play without a server
    Reporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    reporter.printBudgets();
}
