// What every test of the client begins with: a stage without a window, a fresh client state, and a HUD that keeps
// notes. Game.h puts a server before it that says what the test wants, Play.h the local server.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "app/game/main/GameUILayer.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/UserDataInfo.h"
#include "app/scenes/LayerManager.h"
#include "engine/Stage.h"
#include "engine/core/Clock.h"
#include "native/role/GameRole.h"

class StagedClient {
public:
    using Lines = std::vector<std::string>;

    StagedClient() {
        UserDataInfo::releaseData();
        GameUILayer::keepsNotes = true;
        LayerManager::getInstance().SetMainScene(stage.scene->shared());
    }
    ~StagedClient() {
        LayerManager::getInstance().SetMainScene(nullptr);
        UserDataInfo::releaseData();
        DataForOnlyUser::destory();
    }
    StagedClient(const StagedClient &) = delete;

    UserDataInfo &info() { return UserDataInfo::getInstance(); }
    GameRole &role() { return info().getMainRole(); }

    // What the HUD was told since the last call, and the short messages: "updateVipIcon", "toast 背包已满".
    Lines told() {
        GameUILayer *hud = LayerManager::getInstance().getUILayer();
        return hud ? std::exchange(hud->told, {}) : Lines{};
    }

    Stage stage;
};
