// What a player waits for: the client's start, and a window that opens.
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "Headless.h"
#include "engine/ui/Layout.h"

using namespace engine;

namespace {

void startClient(benchmark::State &state) {
    for (auto _ : state) {
        if (std::system(CLIENT " --tour bench/start.tour") != 0) state.SkipWithError("the client fails");
    }
}
BENCHMARK(startClient)->Unit(benchmark::kMillisecond)->UseRealTime();

// A window with twelve rows, each with an icon, a name, a price and a button: 63 widgets.
std::string windowOfRows() {
    std::string rows;
    for (int i = 0; i < 12; ++i) {
        rows += R"({"type": "row", "style": "card", "gap": 8, "align": "center", "children": [
            {"type": "image", "style": "slot"},
            {"type": "text", "name": "Label_name", "text": "龙鳞宝剑", "grow": 1},
            {"type": "text", "name": "Label_price", "style": "good", "text": "1200"},
            {"type": "button", "name": "Button_buy", "style": "small", "text": "购买"}]},)";
    }
    rows.pop_back();
    return R"({"type": "column", "style": "window", "size": [600, 500], "children": [
        {"type": "text", "style": "title", "text": "商店"},
        {"type": "list", "name": "ListView_goods", "grow": 1, "gap": 4, "children": [)" +
           rows + "]}]}";
}

// From the text to the widgets, as when a window opens for the first time.
void readLayout(benchmark::State &state) {
    Engine engine(headless());
    std::string window = windowOfRows();
    for (auto _ : state) benchmark::DoNotOptimize(Layout::parse(window, "window"));
    for (const std::string &mistake : Layout::takeMistakes()) state.SkipWithError(mistake.c_str());
}
BENCHMARK(readLayout)->Unit(benchmark::kMicrosecond);

}  // namespace
