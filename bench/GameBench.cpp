// A frame of the running game: the town, the whole HUD, and a crowd of players and monsters in many clothes, who walk,
// fight and cast. The times are those of the whole process, so the threads that help to draw count too.
#include <benchmark/benchmark.h>

#include "Headless.h"
#include "app/BuildConfig.h"
#include "app/MyApp.h"
#include "app/game/handler/Entrance.h"
#include "app/game/handler/GameClient.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "engine/graphics/Renderer.h"
#include "engine/tour/Tour.h"
#include "localserver/LocalServer.h"
#include "native/net/Protocol.h"
#include "native/view/MapView.h"
#include "native/world/AliveGhost.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/StateInfo.h"
#include "native/world/UserData.h"

using namespace resmng;
using engine::Engine;

namespace {

constexpr unsigned FIRST_ID = 5000;
constexpr int COLUMNS = 20, ROWS = 15, WEST = 30, NORTH = 35;  // the screen around the main character
constexpr int SCATTER = 97;                                    // shares no factor with the number of these tiles
constexpr int EAST_WARD = 2, WEST_WARD = 6;
constexpr int TURN = 30, ROUND = 4 * TURN;  // frames: a step there, a step back, and two blows
constexpr int FIRST_MONSTER = 4000;
constexpr int CLOTHES[] = {101, 107, 112, 131, 138, 145, 161, 170, 1104, 1133, 1165, 4001, 4004, 4022, 4034, 4043};
constexpr int WINGS[] = {0, 1111, 0, 0, 2111};
constexpr int SKILLS[] = {100, 401, 405, 409, 504};

void receive(Packet packet) {
    GameClient::handleFunc(packet, packet.read_short());
}

class Battle {
public:
    Battle(const engine::EngineOptions &options, int fighters) : engine_(options) {
        showWorld();
        app_.run();
        engine_.step(0);
        GameData::s_game_state = GAME_STATE_RUNNING;
        receive(entrance::characterLoad());
        receive(entrance::mapEnter());
        for (int i = 0; i < fighters; ++i) join(i);
        while (frame_ < 2 * ROUND) playFrame();  // everything is painted once
    }

    void playFrame() {
        for (size_t i = size_t(frame_ % TURN); i < crowd_.size(); i += TURN) act(i);
        ++frame_;
        engine_.step(Engine::FRAME_INTERVAL);
    }

private:
    void join(int number) {
        int clothes = CLOTHES[size_t(number) % std::size(CLOTHES)], tile = number * SCATTER % (COLUMNS * ROWS);
        bool monster = clothes > FIRST_MONSTER;
        unsigned id = FIRST_ID + unsigned(number);
        std::string name = "行者" + std::to_string(number);
        receive(entrance::meet(id, monster ? GHOST_TYPE_MONSTER : GHOST_TYPE_PLAYER, name.c_str(),
                               WEST + tile % COLUMNS, NORTH + tile / COLUMNS));
        AliveGhost &fighter = *GameData::userData()->m_pGhostManager->all().at(id);
        fighter.insertDress(AVATAR_TYPE_CLOTH, clothes);
        fighter.insertDress(AVATAR_TYPE_WEAPON, monster ? 0 : clothes % 1000);
        fighter.insertDress(AVATRA_TYPE_CLOAK, monster ? 0 : WINGS[size_t(number) % std::size(WINGS)]);
        fighter.view()->dressChanged();
        crowd_.push_back(&fighter);
    }

    void act(size_t number) {
        AliveGhost &fighter = *crowd_[number];
        int turn = (frame_ / TURN + int(number)) % (ROUND / TURN);
        if (turn == 0) return fighter.handleWalkRes(fighter.mTx + 1, fighter.mTy, EAST_WARD);
        if (turn == 1) return fighter.handleWalkRes(fighter.mTx - 1, fighter.mTy, WEST_WARD);
        StateInfo cast;
        cast.skilltype = SKILLS[number % std::size(SKILLS)];
        cast.ptx = fighter.mTx;
        cast.pty = fighter.mTy - 2;
        cast.state = cast.skilltype == SKILLS[0] ? AVATAR_ACTION_ATTACK : AVATAR_ACTION_MAGIC;
        fighter.setState(cast);
        fighter.Add_Injury(-int(number) - 1);
    }

    Engine engine_;
    MyApp app_{engine_};
    std::vector<AliveGhost *> crowd_;
    int frame_ = 0;
};

void fight(benchmark::State &state, const engine::EngineOptions &options) {
    Battle battle(options, int(state.range(0)));
    while (state.KeepRunningBatch(ROUND)) {
        for (int frame = 0; frame < ROUND; ++frame) battle.playFrame();
    }
    state.counters["draw calls"] = Engine::get().renderer().drawCalls();
}

// The game's own work, up to the batches that a graphics card would get.
void runGame(benchmark::State &state) {
    engine::EngineOptions options = headless();
    options.everyFrame = false;
    fight(state, options);
}
BENCHMARK(runGame)->Arg(0)->Arg(100)->Arg(300)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

// The same on a machine without a card, where the processor fills the pixels.
void drawGame(benchmark::State &state) {
    engine::EngineOptions options = headless();
    options.width = int(state.range(1));
    options.height = int(state.range(2));
    fight(state, options);
}
BENCHMARK(drawGame)
    ->Args({0, 960, 640})
    ->Args({100, 960, 640})
    ->Args({300, 960, 640})
    ->Args({100, 1920, 1080})
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);

// The open chat window while so many lines a second come in, no two alike, with faces and links.
void busyChat(benchmark::State &state) {
    constexpr int FRAMES_A_SECOND = 60;
    Battle town(headless(), 0);
    openPanel(BOTTOM_CHAT_INFO);
    Engine::get().advance(1);

    int64_t frames = 0, lines = 0;
    for (auto _ : state) {
        for (++frames; lines < frames * state.range(0) / FRAMES_A_SECOND; ++lines) {
            const std::string text = "第" + std::to_string(lines) + "把##桃木剑,20003##便宜卖了/002";
            receive(Packet::make(NetProtocol::cNotifyWorldChat, 900, int(lines % 2), 0, "杜甫", text));
        }
        town.playFrame();
    }
}
BENCHMARK(busyChat)->Arg(0)->Arg(100)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

void drawLogin(benchmark::State &state) {
    Engine engine(headless());
    LocalServer server({engine.files(), engine.clock()});
    BuildConfig::get().setServices(server.services());
    engine.onPoll([&server] { server.poll(); });
    MyApp app(engine);
    app.run();
    engine::Tour tour;
    if (!tour.runText("until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 3"))
        state.SkipWithError(tour.failure().c_str());
    for (auto _ : state) engine.step(Engine::FRAME_INTERVAL);
}
BENCHMARK(drawLogin)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

}  // namespace
