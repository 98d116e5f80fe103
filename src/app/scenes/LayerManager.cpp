/*
 * Holds the makers of all screens by index and the list of those on the stage. Screen objects
 * register the makers; show empties the list, makes the new screen and passes it to SetLayer,
 * which attaches it to the main scene. The scene is held weakly, so SetMainScene must come first
 * and its caller must keep the scene alive.
 */
#include "app/scenes/LayerManager.h"

#include <stdexcept>

#include "app/game/login/LoginController.h"
#include "app/game/main/GameView.h"
#include "native/net/NetClient.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

namespace {

constexpr int OVER_ALL = 50;

// Made at first use, because Screen objects in other source files register during static
// initialization, whose order between files is not fixed.
std::map<int, Screen::Make> &screens() {
    static std::map<int, Screen::Make> screens;
    return screens;
}

}  // namespace

Screen::Screen(int index, Make make) {
    if (!screens().emplace(index, std::move(make)).second)
        throw std::logic_error("two screens of index " + std::to_string(index));
}

LayerManager &LayerManager::getInstance() {
    static LayerManager manager;
    return manager;
}

void LayerManager::SetMainScene(const std::shared_ptr<engine::Node> &scene) {
    layer_list.clear();
    main_scene_ = scene;
}

// --- screens

void LayerManager::show(int index) {
    // The old screens leave before the new one is made, so its maker finds none of them in the
    // list.
    CleanLayer();
    SetLayer(index, screens().at(index)());
}

void LayerManager::showLoginView() {
    show(resmng::LOGIN_INDEX);
}

void LayerManager::ShowSelectRoleView(bool fromCreation) {
    if (LoginController::getInstance()._role_list.empty() && !fromCreation) return ShowCreateRoleView();
    show(resmng::SELECT_ROLE_INDEX);
}

void LayerManager::ShowCreateRoleView() {
    show(resmng::CREATE_ROLE_INDEX);
}

void LayerManager::showLoadResView() {
    if (!getShowLayerByIndex(resmng::RES_DOWNLOAD_INDEX)) show(resmng::RES_LOADING_INDEX);
}

void LayerManager::showGameView() {
    show(resmng::MAIN_VIEW_INDEX);
}

void LayerManager::showDisconnectPanel(std::string why) {
    if (getShowLayerByIndex(resmng::DISCONNECT_VIEW_INDEX)) return;
    // Set before the dialog is made, so that it can already read the reason. While one is shown,
    // the first reason stays.
    whyDisconnected_ = std::move(why);
    if (auto role = GameData::mainRole()) role->stopAutoOperation();
    if (NetClient::exists()) NetClient::shareHandle().stopServer();
    SetLayer(resmng::DISCONNECT_VIEW_INDEX, screens().at(resmng::DISCONNECT_VIEW_INDEX)(), OVER_ALL);
}

// --- the list

// A screen is found only after it has entered the stage: what runs until then must not look for itself.
void LayerManager::SetLayer(int index, std::shared_ptr<engine::Node> layer, int z) {
    auto scene = GetMainScene();
    if (!scene || !layer) return;
    CleanLayer(index);
    scene->addChild(layer, z);
    layer_list[index] = std::move(layer);
}

void LayerManager::CleanLayer(int index) {
    auto found = layer_list.find(index);
    if (found == layer_list.end()) return;
    // Off the list before remove(), so code that runs during removal no longer finds the screen;
    // the local pointer keeps it alive until then.
    std::shared_ptr<engine::Node> layer = std::move(found->second);
    layer_list.erase(found);
    layer->remove();
}

// Starts from the front each time, since a removal may change the list and an iterator would not
// survive that.
void LayerManager::CleanLayer() {
    while (!layer_list.empty()) CleanLayer(layer_list.begin()->first);
}

engine::Node *LayerManager::getShowLayerByIndex(int index) const {
    auto found = layer_list.find(index);
    return found == layer_list.end() ? nullptr : found->second.get();
}

GameView *LayerManager::getGameView() const {
    return shown<GameView>(resmng::MAIN_VIEW_INDEX);
}

GameUILayer *LayerManager::getUILayer() const {
    GameView *view = getGameView();
    return view ? view->getUILayer() : nullptr;
}
