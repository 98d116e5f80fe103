// A bag of 72 pieces of equipment.
#include <benchmark/benchmark.h>

#include "Headless.h"
#include "app/MyApp.h"
#include "app/game/handler/Entrance.h"
#include "app/game/handler/GameClient.h"
#include "app/game/panel/items/BagPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "native/view/MapView.h"
#include "native/world/GameData.h"

namespace {

// Measures the bag panel in two ways: building it anew over a full bag, and redrawing it after
// every cell has been sent again. The constructor shows the world, runs the app and takes a first
// step before it feeds in the character, the map and the items. Both benchmarks start from that
// state, and messages enter through the handler that takes received packets.
struct FullBag {
    engine::Engine engine{headless()};
    MyApp app{engine};

    FullBag() {
        showWorld();
        app.run();
        engine.step(0);
        GameData::s_game_state = resmng::GAME_STATE_RUNNING;
        receive(entrance::characterLoad());
        receive(entrance::mapEnter());
        fill();
        engine.step(1);
    }

    static void receive(Packet packet) { GameClient::handleFunc(packet, packet.read_short()); }

    static void fill() {
        // Cells take the six slots in turn, and the number rises after each six: cell 7 gets 30000
        // + 1 + 1 = 30002.
        constexpr int SLOTS[]{20000, 30000, 40000, 50000, 60000, 70000};
        for (int cell = 0; cell < resmng::ITEM_BAG_END; ++cell)
            receive(entrance::item(cell, SLOTS[cell % 6] + 1 + cell / 6, 1, 0, cell % 13));
    }
};

void openFullBag(benchmark::State &state) {
    FullBag game;
    for (auto _ : state) benchmark::DoNotOptimize(std::make_shared<BagPanel>(nullptr));
}
BENCHMARK(openFullBag)->Unit(benchmark::kMicrosecond);

// The messages, and the frame that redraws.
void changeFullBag(benchmark::State &state) {
    FullBag game;
    openPanel(resmng::BOTTOM_BAG_INFO);
    game.engine.step(1);
    for (auto _ : state) {
        FullBag::fill();
        game.engine.step(0.06);
    }
}
BENCHMARK(changeFullBag)->Unit(benchmark::kMicrosecond);

}  // namespace
