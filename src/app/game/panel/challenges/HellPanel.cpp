/*
 * Shows a window whose button sends the HELL challenge a GO and then closes the window, without
 * waiting for an answer.
 */
#include "app/game/panel/challenges/HellPanel.h"

#include "app/game/panel/challenges/ChallengeChannel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

namespace {
const PanelRow row = panelRow<HellPanel>(resmng::HELL_PANEL);
}

HellPanel::HellPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Hell", "Button_CloseHell") {
    view().onTap("Button_go_to", [this] {
        challenge::send(challenge::HELL, challenge::GO);
        this->close();
    });
}
