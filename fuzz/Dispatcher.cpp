// Packets for a running game: a character in the world, its HUD, others around it. Every handler may meet any bytes.
//
// An input is a row of messages: the place of its id in the list below, its size, its bytes.
#include "app/game/handler/Entrance.h"

#include "app/game/handler/GameClient.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/UserDataInfo.h"
#include "app/scenes/LayerManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Node.h"
#include "native/net/NetClient.h"
#include "native/world/GameData.h"

namespace {

constexpr int MESSAGES[] = {
#define MESSAGE(name, id) id,
#include "native/net/Protocol.def"
};

struct Game {
    engine::Engine engine{options()};
    NetClient net{engine.clock()};

    Game() {
        GameData::makeItemDefByID = makeItemDefByID;
        engine.replaceScene(std::make_shared<engine::Scene>());
        engine.step(0);
        LayerManager::getInstance().SetMainScene(engine.scene()->shared());
    }
    static engine::EngineOptions options() {
        engine::EngineOptions options;
        options.headless = true;
        options.width = 48, options.height = 32;  // little to draw
        options.sound = false;
        options.resources = {"res"};
        return options;
    }

    void enter() {
        LayerManager::getInstance().CleanLayer();
        UserDataInfo::releaseData();
        GameData::s_game_state = resmng::GAME_STATE_RUNNING;
        static const std::vector<Packet> MESSAGES = entrance::messages();
        static const Packet MAP = entrance::mapEnter("v103", "");  // all free, and quickly made
        for (const Packet &message : MESSAGES)
            receive((message.id() == NetProtocol::cNotifyMapEnter ? MAP : message).bytes());
    }
    void receive(std::string_view bytes) {
        Packet packet;
        packet.assign(bytes);
        int message = packet.read_short();
        GameClient::handleFunc(packet, message);
    }
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size) {
    engine::setLogSink([](engine::LogLevel, const std::string &) {});
    static Game game;
    game.enter();
    std::string_view input(reinterpret_cast<const char *>(data), size);
    while (input.size() > 2) {
        Packet packet(MESSAGES[(uint8_t(input[0]) | uint8_t(input[1]) << 8) % std::size(MESSAGES)]);
        size_t length = std::min<size_t>(uint8_t(input[2]), input.size() - 3);
        game.receive(std::string(packet.bytes()) + std::string(input.substr(3, length)));
        input.remove_prefix(3 + length);
    }
    game.engine.step(1);  // what was put off
    return 0;
}
