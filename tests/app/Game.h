// The game behind its connection, and a server that says what the test wants. What the game asked for comes back as
// text.
//
//     Game game;
//     game.receive(Packet::make(NetProtocol::cNotifyLevelChange, 12));
//     EXPECT_EQ(game.role().mLevel, 12);
//     EXPECT_EQ(game.sent(), Game::Lines{"cReqWalk 2 21 20"});
#pragma once

#include "app/StagedClient.h"
#include "app/game/handler/GameClient.h"
#include "app/game/login/LoginController.h"
#include "native/net/NetClient.h"
#include "native/net/Protocol.h"
#include "native/net/TestServer.h"
#include "native/world/GameData.h"

class Game : public StagedClient {
public:
    TestServer server;
    NetClient net{stage.engine.clock(), server.dial()};

    Game() {
        LoginController::getInstance().forgetAccount();
        GameData::s_game_state = resmng::GAME_STATE_RUNNING;
        net.listen({GameClient::handleFunc, GameClient::onClientRecvEvent, [] { return false; }});
        net.connect("", 0);
        stage.engine.onPoll([this] { net.poll(); });
        stage.step(0);
    }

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
};
