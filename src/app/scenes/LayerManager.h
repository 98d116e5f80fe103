// The top screens of the game. One of them is on the stage at a time; the download notice and the disconnect dialog lie
// over it.
//
// A screen tells in its own source file how it is made, and nothing else has to know it:
//
//     const Screen row{resmng::CREATE_ROLE_INDEX, [] { return std::make_shared<CreateRole>(); }};
//
// Everybody finds the HUD here. There is none outside of the world, nor while it is being built:
//
//     if (GameUILayer *hud = LayerManager::getInstance().getUILayer()) hud->updateExpInfo();
#pragma once

#include <functional>
#include <map>
#include <memory>

class GameUILayer;
class GameView;
namespace engine {
class Node;
}

namespace resmng {
constexpr int LOGIN_INDEX = 100, CREATE_ROLE_INDEX = 101, SELECT_ROLE_INDEX = 102, RES_LOADING_INDEX = 103,
              MAIN_VIEW_INDEX = 104, DISCONNECT_VIEW_INDEX = 105, RES_DOWNLOAD_INDEX = 106;
}

struct Screen {
    using Make = std::function<std::shared_ptr<engine::Node>()>;
    Screen(int index, Make make);
};

class LayerManager {
public:
    static LayerManager &getInstance();

    // The root of the screens. Those of the scene before are forgotten.
    void SetMainScene(const std::shared_ptr<engine::Node> &scene);
    std::shared_ptr<engine::Node> GetMainScene() const { return main_scene_.lock(); }

    // Each of these replaces all screens by a new one.
    void showLoginView();
    // The characters of LoginController. Without any, the creation comes instead, unless the player comes from there.
    void ShowSelectRoleView(bool fromCreation = false);
    void ShowCreateRoleView();
    void showLoadResView();  // not while the download notice is up
    void showGameView();

    // Over the others, once; the character stops and so does the connection. `why` replaces the usual text.
    void showDisconnectPanel(std::string why = {});
    const std::string &whyDisconnected() const { return whyDisconnected_; }

    void SetLayer(int index, std::shared_ptr<engine::Node> layer, int z = 0);  // adds it to what is there
    void CleanLayer(int index);
    void CleanLayer();  // all

    engine::Node *getShowLayerByIndex(int index) const;  // null: not shown
    template <class T>
    T *shown(int index) const {
        return dynamic_cast<T *>(getShowLayerByIndex(index));
    }
    GameView *getGameView() const;
    GameUILayer *getUILayer() const;

private:
    void show(int index);

    std::weak_ptr<engine::Node> main_scene_;
    std::map<int, std::shared_ptr<engine::Node>> layer_list;
    std::string whyDisconnected_;
};
