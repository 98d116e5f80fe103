#include "app/game/main/GameView.h"

#include "app/game/main/GamePromptLayer.h"
#include "app/game/main/GameUILayer.h"
#include "app/scenes/LayerManager.h"

namespace {
const Screen row{resmng::MAIN_VIEW_INDEX, [] { return std::make_shared<GameView>(); }};
}

GameView::GameView() {
    map_layer_ = add(std::make_shared<engine::Node>());
    alive_layer_ = add(std::make_shared<engine::Node>());
    UI_layer_ = add(std::make_shared<GameUILayer>());
    prompt_layer_ = add(std::make_shared<GamePromptLayer>());
}
