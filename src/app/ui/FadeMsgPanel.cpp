#include "app/ui/FadeMsgPanel.h"

#include "app/game/main/GamePromptLayer.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/GameView.h"
#include "app/scenes/LayerManager.h"

namespace FadeMsgPanel {

namespace {

void show(const char *kind, void (GamePromptLayer::*show)(const std::string &), const std::string &text) {
    GameView *view = LayerManager::getInstance().getGameView();
    if (!view || text.empty()) return;
    (view->prompt_layer_->*show)(text);
    view->getUILayer()->note(kind, text);
}

}  // namespace

void show_common_msg(const std::string &text) {
    show("toast", &GamePromptLayer::addToast, text);
}
void show_middle_msg(const std::string &text) {
    show("middle", &GamePromptLayer::addStacked, text);
}
void show_simple_middle_msg(const std::string &text) {
    show("simple", &GamePromptLayer::showSingle, text);
}

}  // namespace FadeMsgPanel
