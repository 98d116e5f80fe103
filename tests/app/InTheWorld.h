// A test that begins in the town, with the HUD on the screen.
#pragma once

#include "app/Game.h"
#include "app/game/handler/Entrance.h"
#include "engine/tour/Tour.h"

struct InTheWorld : Game {
    InTheWorld() {
        receive(entrance::characterLoad());
        receive(entrance::mapEnter());
        sent(), told();
    }
    GameUILayer &hud() { return *LayerManager::getInstance().getUILayer(); }

    // How many requests there were since the last look whose line begins so.
    int requests(const std::string &name) {
        int count = 0;
        for (const std::string &line : sent()) count += line.starts_with(name);
        return count;
    }
    engine::Vec2 placeOf(const char *widget) {
        engine::Node *node = engine::Tour::find(widget);
        return node ? node->screenArea().center() : engine::Vec2{};
    }
};
