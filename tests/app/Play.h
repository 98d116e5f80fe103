// The whole game played against the local server: whatever one of them sends, the other one has to understand.
//
//     Play play;
//     play.enter();
//     play.server.command("level 30");
//     EXPECT_TRUE(play.until([&] { return play.role().mLevel == 30; }, 5));
//     EXPECT_EQ(play.errors(), Play::Lines{});
#pragma once

#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

#include "CaughtLog.h"
#include "app/StagedClient.h"
#include "app/game/handler/GameClient.h"
#include "app/game/login/LoginController.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/protocol/NetSend.h"
#include "engine/core/Json.h"
#include "localserver/LocalServer.h"
#include "native/net/NetClient.h"
#include "native/world/GameData.h"
#include "native/world/NetMap.h"

// Polls a local server and a client connected to it by sockets from the same frame loop, so a test
// can drive both. The constructor hooks the two polls and the role's update into the stage's
// engine, and they run only while the stage is stepped, which until() does as it waits. A test
// calls enter() or enterAs() first, then acts through client calls, requests or server commands
// and waits for the state to change.
class Play : public StagedClient {
public:
    Play() {
        GameData::makeItemDefByID = makeItemDefByID;
        net.listen({GameClient::handleFunc, GameClient::onClientRecvEvent,
                    [] { return GameData::s_game_state == resmng::GAME_STATE_RUNNING; }});
        // The server comes first, so that what it sends has a chance to reach the client within
        // the same frame.
        stage.engine.onPoll([this] {
            server.poll();
            net.poll();
            if (GameData::s_game_state == resmng::GAME_STATE_RUNNING) role().update();
        });
    }

    const std::string &map() { return info().getNetMap().mMap_ID; }
    Lines errors() { return log_.take(); }  // since the last call

    // Counts 60 frames to the second: 5 gives 300 steps, 0.1 gives 6. The condition is asked
    // before each step, so one that already holds costs no frame.
    template <class Condition>
    bool until(Condition condition, double seconds) {
        for (int frame = 0; frame < int(seconds * 60); ++frame) {
            if (condition()) return true;
            stage.step();
            if (frame % 30 == 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // for the sockets
        }
        return false;
    }

    // A guest needs no choice of characters.
    void enter() {
        // httplib wants scheme, host and port without a path, so the last character is cut off.
        httplib::Client web(server.services().substr(0, server.services().size() - 1));
        // This call blocks and no frame runs meanwhile, so the answer can't depend on
        // server.poll().
        auto session = engine::Json::parse(web.Get("/login?uin=guest")->body);
        LoginController::getInstance()._login_sign = session["sign"].text();
        net.connect("127.0.0.1", server.gamePort());
        // A failed ASSERT leaves only this method; the calling test goes on.
        ASSERT_TRUE(until([this] { return net.connected(); }, 5));
        NetSend::sendAuthenticate(session["sign"].text());
        NetSend::onEnterGame("", "");
        ASSERT_TRUE(inTheWorld());
    }
    // A new character, without the login.
    void enterAs(int job, int gender, int level) {
        net.connect("127.0.0.1", server.gamePort());
        ASSERT_TRUE(until([this] { return net.connected(); }, 5));
        stage.step();  // the server takes the line
        auto enter = "enter " + std::to_string(level) + " " + std::to_string(job) + " " + std::to_string(gender);
        // The command takes the level first, unlike the parameters.
        server.command(enter);
        ASSERT_TRUE(inTheWorld());
    }

    // The server and the client use the base class's stage, which is built before them and
    // destroyed after them.
    LocalServer server{{stage.engine.files(), stage.engine.clock()}};
    NetClient net{stage.engine.clock()};

private:
    bool inTheWorld() {
        return until([this] { return GameData::s_game_state == resmng::GAME_STATE_RUNNING && role().mGS > 0; }, 5);
    }

    CaughtLog log_;
};
