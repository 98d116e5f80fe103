// A frame of the map with a crowd on the screen: players and monsters in many clothes, who walk, fight and cast. It is
// drawn to a small memory, so that the figures tell what the game does and not how fast this machine fills pixels.
#include <benchmark/benchmark.h>

#include "Headless.h"
#include "engine/graphics/Renderer.h"
#include "native/world/StateInfo.h"
#include "tools/world/WorldStage.h"

using namespace resmng;

namespace {

constexpr int COLUMNS = 20;
constexpr int CLOTHES[] = {101, 107, 112, 131, 138, 145, 161, 170, 1104, 1133, 1165, 4001, 4004, 4022, 4034, 4043},
              WINGS[] = {0, 1111, 0, 0, 2111}, SKILLS[] = {100, 401, 405, 409, 504};

void drawCrowd(benchmark::State &state) {
    engine::EngineOptions options = headless();
    options.width = 240, options.height = 160;
    engine::Engine engine(options);
    Tile middle{56, 88};
    WorldStage stage("v103", middle);
    std::vector<std::shared_ptr<AliveGhost>> crowd;
    for (int i = 0; i < int(state.range(0)); ++i) {
        Tile tile{middle.x - COLUMNS / 2 + i % COLUMNS, middle.y - 7 + i / COLUMNS};
        int clothes = CLOTHES[size_t(i) % std::size(CLOTHES)];
        bool monster = clothes > 4000;
        crowd.push_back(stage.add<HeroAvatar>(monster ? GHOST_TYPE_MONSTER : GHOST_TYPE_PLAYER, tile,
                                              "行者" + std::to_string(i), clothes, monster ? 0 : clothes % 1000,
                                              monster ? 0 : WINGS[i % 5], i % 8));
        crowd.back()->handleHpmpChange(60, 0);
    }

    int frame = 0;
    auto play = [&] {  // each does something new every half second
        for (size_t i = size_t(frame) % 30; i < crowd.size(); i += 30) {
            AliveGhost &one = *crowd[i];
            int turn = frame / 30 % 4;
            if (turn < 2) {
                one.handleWalkRes(one.mTx + (turn ? -1 : 1), one.mTy, turn ? 6 : 2);
                continue;
            }
            StateInfo cast;
            cast.skilltype = SKILLS[i % std::size(SKILLS)], cast.ptx = one.mTx, cast.pty = one.mTy - 2;
            cast.state = cast.skilltype < 400 ? AVATAR_ACTION_ATTACK : AVATAR_ACTION_MAGIC;
            one.setState(cast);
            one.Add_Injury(-int(i) - 1);
        }
        ++frame;
        stage.frame(engine::Engine::FRAME_INTERVAL);
    };
    for (int i = 0; i < 480; ++i) play();  // everything is painted once
    for (auto _ : state) play();
    state.counters["draw calls"] = engine.renderer().drawCalls();
}
BENCHMARK(drawCrowd)->Arg(0)->Arg(100)->Arg(300)->Unit(benchmark::kMicrosecond);

}  // namespace
