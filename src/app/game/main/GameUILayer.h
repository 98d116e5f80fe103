// The HUD: all controls of the running game, and every open panel. It is made anew at each map entry; others find it
// through LayerManager.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

class GameUILayer : public engine::Node {
public:
    GameUILayer();

    // What lies above what, from back to front.
    engine::Node *bg_layer_;      // the HUD's own controls
    engine::Node *bottom_layer_;  // panels
    engine::Node *middle_layer_;
    engine::Node *top_layer_;
    engine::Node *msg_layer_;  // questions, the error log, what passes by

    // Lines for the error log on the screen; lost while it is closed.
    void addErrorInfo(const std::string &text) {
        if (errorLog) errorLog(text);
    }
    std::function<void(const std::string &text)> errorLog;  // set by the open log
};
