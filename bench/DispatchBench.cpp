// What each step of each actor on the map costs, from the received bytes to where it then stands.
#include <benchmark/benchmark.h>

#include "Headless.h"
#include "app/game/handler/GameClient.h"
#include "app/game/model/UserDataInfo.h"
#include "app/scenes/LayerManager.h"
#include "engine/core/Log.h"
#include "engine/scene/Node.h"
#include "native/net/FrameDecoder.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"

using namespace NetProtocol;

namespace {

// Times the way of walk messages from framed bytes through the decoder to the handler. World sets
// up an engine, a scene and the running state, then lets the monsters in by the same handler that
// is measured. The byte stream is built once before the loop, so only decoding and handling are
// timed.
constexpr int ACTORS = 100;

// A map with a hundred wolves.
struct World {
    engine::Engine engine{headless()};

    World() {
        engine::setLogSink([](engine::LogLevel, const std::string &) {});
        auto scene = std::make_shared<engine::Scene>();
        engine.replaceScene(scene);
        engine.step(0);
        LayerManager::getInstance().SetMainScene(scene);
        GameData::s_game_state = resmng::GAME_STATE_RUNNING;
        receive(Packet::make(cNotifyMapEnter, "v103", 40, 40, 0, 0, "", "", 0, 0, 0));
        for (int i = 0; i < ACTORS; ++i)
            receive(Packet::make(cNotifyMapMeet, 100 + i, resmng::GHOST_TYPE_MONSTER, "wolf", i, 50, 0, 0, 0, 0, 1, 0,
                                 9, 9, 0, 0, 0, 0));
    }
    // The layer manager and the user data are reached statically and outlive this object, so they
    // let go here, while the engine member still exists.
    ~World() {
        LayerManager::getInstance().SetMainScene(nullptr);
        UserDataInfo::releaseData();
    }

    static void receive(Packet packet) { GameClient::handleFunc(packet, packet.read_short()); }
};

void dispatchMovement(benchmark::State &state) {
    World world;
    std::string stream;  // everybody takes a step and goes back
    // The wolves start at y 50, go to 51 and come back, so each pass begins where the last one
    // began.
    for (int y : {51, 50})
        for (int i = 0; i < ACTORS; ++i) appendFrame(stream, Packet::make(cNotifyWalk, i, y == 51 ? 4 : 0, 100 + i, y));
    FrameDecoder decoder;
    Packet packet;
    for (auto _ : state) {
        decoder.feed(stream);
        while (decoder.next(packet)) GameClient::handleFunc(packet, packet.read_short());
    }
    // One pass handles 2 * 100 = 200 messages, so the rate is per step of one actor.
    state.SetItemsProcessed(state.iterations() * 2 * ACTORS);
}
BENCHMARK(dispatchMovement);

}  // namespace
