// How message handlers reach what is on the screen, without knowing it. Each call does nothing when its thing is not
// there: a panel that opens later reads the client state, where the handler has stored everything before.
//
//     hud(&GameUILayer::updateExpInfo);                  // an operation of the HUD
//     hud(&GameUILayer::playLevelUpEffect, level);
//     openPanel(resmng::BOTTOM_ROLE_INFO, 5);            // on its fifth tab
//     refreshPanel(resmng::BOTTOM_BAG_INFO);             // the open panel shows the client state anew
//     resmng::updateNtips(resmng::BOTTOM_BAG_INFO);      // the red dot is counted anew
#pragma once

#include <functional>
#include <utility>

#include "app/game/main/GameUILayer.h"
#include "app/resmng/PanelKeys.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/RedDots.h"

template <class Operation, class... Arguments>
void hud(Operation operation, Arguments &&...arguments) {
    if (GameUILayer *layer = LayerManager::getInstance().getUILayer())
        std::invoke(operation, *layer, std::forward<Arguments>(arguments)...);
}

inline void refreshPanel(resmng::PanelKey key) {
    hud(&GameUILayer::refreshPanel, key);
}
inline void openPanel(resmng::PanelKey key, const PanelArgs &args = {}) {
    hud(&GameUILayer::openPanel, key, args);
}
inline void closePanel(resmng::PanelKey key) {
    hud(&GameUILayer::removeLayerTbl, key);
}
