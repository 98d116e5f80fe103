// A frame of the running game: the town, the whole HUD, and a crowd of which everybody walks.
#include <benchmark/benchmark.h>

#include "Headless.h"
#include "app/MyApp.h"
#include "app/game/handler/Entrance.h"
#include "app/game/handler/GameClient.h"
#include "app/ui/Panels.h"
#include "native/view/MapView.h"
#include "native/world/GameData.h"

using namespace entrance;

namespace {

constexpr unsigned FIRST = 5000;
constexpr int COLUMNS = 10, WEST = 35, NORTH = 36;  // around the main character

void receive(Packet packet) {
    GameClient::handleFunc(packet, packet.read_short());
}

void enterTown(engine::Engine &engine, MyApp &app) {
    app.run();
    engine.step(0);
    GameData::s_game_state = resmng::GAME_STATE_RUNNING;
    receive(characterLoad());
    receive(mapEnter());
}

void runGame(benchmark::State &state) {
    engine::Engine engine(headless());
    showWorld();
    MyApp app(engine);
    enterTown(engine, app);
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

// The open chat window while so many lines a second come in, no two alike, with faces and links.
void busyChat(benchmark::State &state) {
    constexpr int FRAMES_A_SECOND = 60;
    engine::Engine engine(headless());
    showWorld();
    MyApp app(engine);
    enterTown(engine, app);
    engine.advance(1);
    openPanel(resmng::BOTTOM_CHAT_INFO);
    engine.advance(1);

    int64_t frames = 0, lines = 0;
    for (auto _ : state) {
        for (++frames; lines < frames * state.range(0) / FRAMES_A_SECOND; ++lines) {
            const std::string text = "第" + std::to_string(lines) + "把##桃木剑,20003##便宜卖了/002";
            receive(Packet::make(NetProtocol::cNotifyWorldChat, 900, int(lines % 2), 0, "杜甫", text));
        }
        engine.step(engine::Engine::FRAME_INTERVAL);
    }
}
BENCHMARK(busyChat)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
