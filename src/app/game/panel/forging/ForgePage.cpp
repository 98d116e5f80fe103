#include "app/game/panel/forging/ForgePage.h"

#include "app/game/audio/GameAudio.h"
#include "app/ui/Amounts.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

using namespace engine;

namespace {

constexpr int BAR = 120, JOLT = 121;
constexpr double FILLING = 0.6, FULL = 0.05;
constexpr int SOUND_HAMMER = 1203, SOUND_SUCCESS = 1006, SOUND_FAILURE = 1004;

constexpr ui::FrameEffect SPARKS{"forgesparks", "forgesparks%d.png", 1, 12, 0.05};
constexpr ui::FrameEffect SMOKE{"forgesmoke", "forgesmoke%d.png", 1, 12, 0.07};

// Swings from side to side, less and less.
Action jolt() {
    constexpr float WIDTH = 9, SWINGS = 3;
    return tween(0.35, 1, 0, [](Node &node, float left) {
        node.setShift({WIDTH * left * std::sin(left * SWINGS * 2 * std::numbers::pi_v<float>), 0});
    });
}

}  // namespace

ForgePage::ForgePage(std::string_view layout) : view_(layout) {
    add(view_.take())->align({0.5, 0.5}, {0, 0});
}

void ForgePage::onEnter() {
    const Size host = parent()->size();
    setPosition(Vec2{host.width / 2, host.height / 2} - parent()->childOrigin());
}

void ForgePage::showOutcome(bool success) {
    Widget *stage = view_.get("Panel_stage");
    if (!stage || !onStage()) return;
    GameAudio::playSound(success ? SOUND_SUCCESS : SOUND_FAILURE);
    add((success ? SPARKS : SMOKE).once(), 1)->setPosition(ownPoint(stage->screenArea().center()));
    if (!success) stage->run(jolt(), JOLT);
}

void ForgePage::offerRules(std::string_view button, std::string ruleId) {
    view_.onTap(button, [this, id = std::move(ruleId)] { ShowRuleManager::show(*this, id); });
}

bool ForgePage::isTicked(std::string_view checkBox) const {
    const auto *box = view_.get<CheckBox>(checkBox);
    return box && box->selected();
}

void ForgePage::runBar(std::string_view name) {
    auto *bar = view_.get<ProgressBar>(name);
    if (!bar) return;
    GameAudio::playSound(SOUND_HAMMER);
    bar->stopByTag(BAR);
    bar->run(sequence({ProgressBar::fill(FILLING, 0, 100), delay(FULL), call([bar] { bar->setPercent(0); })}), BAR);
}

void ForgePage::showCost(std::string_view label, int64_t cost, int64_t have) const {
    ui::costLabel(view_.get<Label>(label), cost, have);
}
