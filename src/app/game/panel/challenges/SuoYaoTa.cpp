/*
 * Offers the four floors of a tower and compares the tokens needed with those held. The
 * constructor sends the request itself, and initInfo writes the answer into the labels.
 */
#include "app/game/panel/challenges/SuoYaoTa.h"

#include "app/game/panel/challenges/ChallengeChannel.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Texts.h"
#include "app/ui/Panels.h"
#include "engine/ui/Layout.h"

namespace {
const PanelRow row = panelRow<SuoYaoTa>(resmng::SUOYAO_PANEL);
}

SuoYaoTa::SuoYaoTa(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Suoyao_Tower", "Button_CloseTower") {
    for (std::string floor : {"1", "2", "3", "4"}) {
        // Copies the floor, since the loop's variable is gone by the time of a tap.
        auto enter = [floor] { challenge::send(challenge::DEMON_TOWER, challenge::CHOICE, floor); };
        view().onQuietTap("Button_go_to_" + floor, enter);
    }
    challenge::send(challenge::DEMON_TOWER, challenge::INFO);
}

void SuoYaoTa::initInfo(int tokensNeeded, const std::string &tokensHeld) {
    view().setText("Label_explain_2", std::to_string(tokensNeeded) + "块斩妖令");
    view().setText("Label_explain_4", tokensHeld + "块斩妖令");
    // Just enough counts as good: with 3 needed, "3" is good and "2" is bad.
    view().setColor("Label_explain_4",
                    engine::Layout::color(resmng::toNumber(tokensHeld) < tokensNeeded ? "bad" : "good"));
}
