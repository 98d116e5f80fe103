// How message handlers call an operation of the HUD: nothing happens while there is none.
//
//     hud(&GameUILayer::updateExpInfo);
//     hud(&GameUILayer::playLevelUpEffect, level);
//
// Windows are reached through app/ui/Panels.h, a part of the HUD by hudPart<Part>().
#pragma once

#include <functional>
#include <utility>

#include "app/game/main/GameUILayer.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/RedDots.h"

template <class Operation, class... Arguments>
void hud(Operation operation, Arguments &&...arguments) {
    if (GameUILayer *layer = LayerManager::getInstance().getUILayer())
        std::invoke(operation, *layer, std::forward<Arguments>(arguments)...);
}
