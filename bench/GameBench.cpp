// A frame of the running game: the town, the whole HUD, and a crowd of which everybody walks.
#include <benchmark/benchmark.h>

#include "Headless.h"
#include "app/MyApp.h"
#include "app/game/handler/Entrance.h"
#include "app/game/handler/GameClient.h"
#include "native/view/MapView.h"
#include "native/world/GameData.h"

using namespace entrance;

namespace {

constexpr unsigned FIRST = 5000;
constexpr int COLUMNS = 10, WEST = 35, NORTH = 36;  // around the main character

void receive(Packet packet) {
    GameClient::handleFunc(packet, packet.read_short());
}

void runGame(benchmark::State &state) {
    engine::Engine engine(headless());
    showWorld();
    MyApp app(engine);
    app.run();
    engine.step(0);
    GameData::s_game_state = resmng::GAME_STATE_RUNNING;
    receive(characterLoad());
    receive(mapEnter());
    int crowd = int(state.range(0));
    for (int i = 0; i < crowd; ++i)
        receive(meet(FIRST + unsigned(i), i % 2 ? 501 : 502, "杜甫", WEST + i % COLUMNS, NORTH + i / COLUMNS));
    for (int frame = 0; frame < 600; ++frame) engine.step(engine::Engine::FRAME_INTERVAL);

    int frame = 0;
    for (auto _ : state) {
        // Each of them takes a step east or west every half second.
        state.PauseTiming();
        for (int i = frame % 30; i < crowd; i += 30) {
            int x = WEST + i % COLUMNS + (frame / 30 + 1) % 2, direction = (frame / 30) % 2 ? 6 : 2;
            receive(Packet::make(NetProtocol::cNotifyWalk, x, direction, FIRST + unsigned(i), NORTH + i / COLUMNS));
        }
        ++frame;
        state.ResumeTiming();
        engine.step(engine::Engine::FRAME_INTERVAL);
    }
}
BENCHMARK(runGame)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
