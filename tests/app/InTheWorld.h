// A test that begins in the town, with the HUD on the screen.
#pragma once

#include "app/Game.h"
#include "app/game/handler/Entrance.h"
#include "app/game/main/GamePromptLayer.h"
#include "engine/tour/Tour.h"

struct InTheWorld : Game {
    InTheWorld() {
        receive(entrance::characterLoad());
        receive(entrance::mapEnter());
        sent();
    }
    GameUILayer &hud() { return *LayerManager::getInstance().getUILayer(); }

    // What passes over the screen just now, as one line: toasts and news, and the HUD's own gains and stamps.
    std::string toasts() {
        for (const auto &layer : hud().parent()->children())
            if (dynamic_cast<GamePromptLayer *>(layer.get())) return engine::Tour::textOf(*layer);
        return "there is no layer for toasts";
    }
    std::string passing() { return engine::Tour::textOf(*hud().msg_layer_); }
    void letItPass() { stage.advance(4); }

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
