// The client's core and the local server play together: what one sends, the other understands.
#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

#include "TemporaryFolder.h"
#include "app/game/handler/GameClient.h"
#include "app/game/login/LoginController.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/scenes/LayerManager.h"
#include "engine/Stage.h"
#include "engine/core/Json.h"
#include "localserver/LocalServer.h"
#include "native/net/NetClient.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

struct Play {
    Play() {
        UserDataInfo::releaseData();
        GameData::makeItemDefByID = makeItemDefByID;
        LayerManager::getInstance().SetMainScene(stage.scene->shared());
        net.listen({GameClient::handleFunc, GameClient::onClientRecvEvent,
                    [] { return GameData::s_game_state == GAME_STATE_RUNNING; }});
        stage.engine.onPoll([this] {
            server.poll();
            net.poll();
            if (GameData::s_game_state == GAME_STATE_RUNNING) role().update();
        });
    }
    ~Play() {
        LayerManager::getInstance().SetMainScene(nullptr);
        UserDataInfo::releaseData();
    }

    UserDataInfo &info() { return UserDataInfo::getInstance(); }
    GameRole &role() { return info().getMainRole(); }
    const std::string &map() { return info().getNetMap().mMap_ID; }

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
        httplib::Client web(server.services().substr(0, server.services().size() - 1));
        auto session = engine::Json::parse(web.Get("/login?uin=guest")->body);
        LoginController::getInstance()._login_sign = session["sign"].text();
        net.connect("127.0.0.1", server.gamePort());
        ASSERT_TRUE(until([this] { return net.connected(); }, 5));
        NetSend::sendAuthenticate(session["sign"].text());
        NetSend::onEnterGame("", "");
        ASSERT_TRUE(until([this] { return GameData::s_game_state == GAME_STATE_RUNNING && role().mGS > 0; }, 5));
    }

    Stage stage;
    LocalServer server{{stage.engine.files(), stage.engine.clock()}};
    NetClient net{stage.engine.clock()};
};

}  // namespace

TEST(Play, AWalkAFightADeathAndARevival) {
    Play play;
    play.enter();
    GameRole &role = play.role();
    EXPECT_EQ(play.map(), "v103");
    EXPECT_GT(role.getNetItemMap().size(), 10u);
    EXPECT_GT(role.getNetSkillList().size(), 5u);

    role.startAutoMoveTo("v105", 30, 30);
    ASSERT_TRUE(play.until([&] { return play.map() == "v105" && !role.m_bAutoMove; }, 120))
        << role.mTx << " " << role.mTy;
    EXPECT_EQ(role.tile(), (Tile{30, 30}));

    int experience = role.mExperience, gold = role.mGameMoney;
    play.info().getUserData().m_isStartAutoFight = 1;
    EXPECT_TRUE(play.until([&] { return role.mExperience != experience && role.mGameMoney > gold; }, 120));

    play.server.command("die");
    ASSERT_TRUE(play.until([&] { return role.mDead == 1; }, 5));
    NetSend::addRelive(TAG_RELIVE_BACK_TO_HOME);
    EXPECT_TRUE(play.until([&] { return play.map() == "v103" && role.alive() && role.mHp > 0; }, 5));
}
