// The screen of the running game: the map, the actors on it, the HUD and the prompts, one above the other. It is made
// anew at each map entry.
#pragma once

#include "engine/scene/Node.h"

class GamePromptLayer;
class GameUILayer;

class GameView : public engine::Node {
public:
    GameView();

    GameUILayer *getUILayer() const { return UI_layer_; }

    engine::Node *map_layer_, *alive_layer_;
    GameUILayer *UI_layer_;
    GamePromptLayer *prompt_layer_;
};
