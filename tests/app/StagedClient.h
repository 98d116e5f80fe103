// What every test of the client begins with: a stage without a window and a fresh client state. Game.h puts a server
// before it that says what the test wants, Play.h the local server.
#pragma once

#include <string>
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

    Stage stage;
};
