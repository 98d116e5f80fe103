/*
 * Registers the scene before showing the login, which needs it.
 */
#include "app/scenes/MainScene.h"

#include "app/scenes/LayerManager.h"

void MainScene::onEnter() {
    LayerManager::getInstance().SetMainScene(shared());
    LayerManager::getInstance().showLoginView();
}
