// The game behind its connection: a stage without a window, the client state, and a server that says what the test
// wants. What the game asked for comes back as text.
//
//     Game game;
//     game.receive(Packet::make(NetProtocol::cNotifyLevelChange, 12));
//     EXPECT_EQ(game.role().mLevel, 12);
//     EXPECT_EQ(game.sent(), Game::Lines{"cReqWalk 2 21 20"});
#pragma once

#include <string>
#include <vector>

#include "app/game/handler/GameClient.h"
#include "app/game/login/LoginController.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/UserDataInfo.h"
#include "app/scenes/LayerManager.h"
#include "engine/Stage.h"
#include "engine/core/Clock.h"
#include "native/net/NetClient.h"
#include "native/net/TestServer.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

class Game {
public:
    using Lines = std::vector<std::string>;

    Stage stage;
    TestServer server;
    NetClient net{stage.engine.clock(), server.dial()};

    Game() {
        UserDataInfo::releaseData();
        LoginController::getInstance().forgetAccount();
        GameUILayer::keepsNotes = true;
        GameData::s_game_state = resmng::GAME_STATE_RUNNING;
        LayerManager::getInstance().SetMainScene(stage.scene->shared());
        net.listen({GameClient::handleFunc, GameClient::onClientRecvEvent, [] { return false; }});
        net.connect("", 0);
        stage.engine.onPoll([this] { net.poll(); });
        stage.step(0);
    }
    ~Game() {
        LayerManager::getInstance().SetMainScene(nullptr);
        UserDataInfo::releaseData();
        DataForOnlyUser::destory();
    }

    UserDataInfo &info() { return UserDataInfo::getInstance(); }
    GameRole &role() { return info().getMainRole(); }

    void receive(const Packet &packet) {
        server.push(packet);
        stage.step(0);
    }

    // Requests since the last call: "cReqWalk 2 21 20".
    Lines sent() {
        Lines lines;
        for (Packet request = server.take(); request.id() != 0; request = server.take()) {
            lines.push_back(NetProtocol::name(request.id()));
            while (request.byteAvailables() >= 4) lines.back() += " " + std::to_string(request.read_int());
        }
        return lines;
    }

    // What the HUD was told since the last call, and the short messages: "updateVipIcon", "toast 背包已满".
    Lines told() {
        GameUILayer *hud = LayerManager::getInstance().getUILayer();
        return hud ? std::exchange(hud->told, {}) : Lines{};
    }
};
