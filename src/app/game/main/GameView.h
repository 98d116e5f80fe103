// The screen of the running game: the map, the actors on it, the HUD and the prompts, one above the other. It is made
// anew at each map entry, and runs the world while it is on the stage.
#pragma once

#include <cstdint>

#include "engine/scene/Node.h"

class GamePromptLayer;
class GameUILayer;

class GameView : public engine::Node {
public:
    GameView();

    void onEnter() override;
    void onExit() override;

    GameUILayer *getUILayer() const { return UI_layer_; }

    engine::Node *map_layer_, *alive_layer_;
    GameUILayer *UI_layer_;
    GamePromptLayer *prompt_layer_;

private:
    void gameViewUpdate();  // once a frame
    void moveCamera();
    void doChores();
    void checkDownloadFile();
    void releaseMapGround();

    uint64_t frames_ = 0;
    uint64_t view_update_handler_ = 0;
    bool lastTimeWifiStatus = false;
};
