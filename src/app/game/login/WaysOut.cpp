/*
 * leaveWorld takes the old world down, and each way out calls it first, with the state that comes
 * next. After that changePlayer puts up the choice of characters and reconnects, while reconnect
 * and reLogin stop the network client and replace the scene with a new MainScene. reLogin then
 * goes on to drop the account and calls init_setting.
 */
#include "app/game/login/WaysOut.h"

#include "app/game/login/LoginController.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Settings.h"
#include "app/scenes/LayerManager.h"
#include "app/scenes/MainScene.h"
#include "engine/core/Engine.h"
#include "native/bridge/Bridges.h"
#include "native/net/NetClient.h"
#include "native/shared/SharedValues.h"
#include "native/world/GameData.h"

namespace resmng {

namespace {

// The screens go first: they stop their timers and look at nothing that follows.
void leaveWorld(int nextState) {
    NetSend::updateTicket();
    GameData::s_game_state = nextState;
    LayerManager::getInstance().CleanLayer();
    LoginController::getInstance().isSignedIn = false;
    DataForOnlyUser::destory();
    UserDataInfo::releaseData();
}

void showLogin() {
    NetClient::shareHandle().stopServer();
    engine::Engine::get().replaceScene(std::make_shared<MainScene>());
}

}  // namespace

void changePlayer() {
    leaveWorld(GAME_STATE_SELECT);
    LayerManager::getInstance().ShowSelectRoleView();
    NetClient::shareHandle().reConnect();
}

void reconnect() {
    leaveWorld(GAME_STATE_LOGIN);
    showLogin();
}

void reLogin() {
    leaveWorld(GAME_STATE_LOGIN);
    showLogin();
    LoginController::getInstance().forgetAccount();
    // Where the platform offers no such bridge this step is skipped, and the settings are still
    // initialised.
    if (bridges().c_set_account) bridges().c_set_account("");
    init_setting();
}

}  // namespace resmng
