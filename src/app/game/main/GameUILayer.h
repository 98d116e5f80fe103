// The HUD: all controls of the running game, and every open panel. It is made anew at each map entry; others find it
// through LayerManager, message handlers through Hud.h.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "app/resmng/PanelKeys.h"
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

    // --- open panels, one a key. `refresh` shows the client state anew.
    bool addLayerTbl(resmng::PanelKey key, std::shared_ptr<engine::Node> panel, std::function<void()> refresh);
    engine::Node *getLayerTbl(resmng::PanelKey key) const;  // null: not open
    bool removeLayerTbl(resmng::PanelKey key);              // false: not open
    void refreshPanel(resmng::PanelKey key);

    // --- what others tell the HUD
    void updateChat(const std::string &channel) {}        // a new line
    void updateNtips(int count, resmng::PanelKey key) {}  // a red dot, on while the count is above 0

    // Lines for the error log on the screen; lost while it is closed.
    void addErrorInfo(const std::string &text) {
        if (errorLog) errorLog(text);
    }
    std::function<void(const std::string &text)> errorLog;  // set by the open log

private:
    struct OpenPanel {
        std::shared_ptr<engine::Node> node;
        std::function<void()> refresh;
    };
    std::map<resmng::PanelKey, OpenPanel> ui_layer_tbl_;
};
