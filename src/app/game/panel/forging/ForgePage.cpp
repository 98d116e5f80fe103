/*
 * Centres a layout in its parent and plays the bar, sounds and effects of work at the forge.
 * runBar() starts with the request and showOutcome() cuts it short when the answer comes; both go
 * through endBar(), and bar_ tells them which bar ran last. The bar's actions share one tag, so a
 * new one takes the place of the old.
 */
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
constexpr double FILLING = 0.6, FULL = 0.05, SEEN = 0.3;
constexpr int SOUND_HAMMER = 1203, SOUND_SUCCESS = 1006, SOUND_FAILURE = 1004;

constexpr ui::FrameEffect SPARKS{"forgesparks", "forgesparks%d.png", 1, 12, 0.05};
constexpr ui::FrameEffect SMOKE{"forgesmoke", "forgesmoke%d.png", 1, 12, 0.07};

// Swings from side to side, less and less.
Action jolt() {
    constexpr float WIDTH = 9, SWINGS = 3;
    // The time left runs from 1 to 0 and scales the swing: at 0.75 the shift is 6.75, at 0.25 it
    // is -2.25. It ends at 0, so the stage is back in its place.
    return tween(0.35, 1, 0, [](Node &node, float left) {
        node.setShift({WIDTH * left * std::sin(left * SWINGS * 2 * std::numbers::pi_v<float>), 0});
    });
}

}  // namespace

ForgePage::ForgePage(std::string_view layout) : view_(layout) {
    add(view_.take())->align({0.5, 0.5}, {0, 0});
}

// Done on entering, since the parent and its size aren't there before. In a parent of 800 by 600
// with its origin at 0 the page stands at 400, 300.
void ForgePage::onEnter() {
    const Size host = parent()->size();
    setPosition(Vec2{host.width / 2, host.height / 2} - parent()->childOrigin());
}

void ForgePage::showOutcome(bool success) {
    if (bar_ && bar_->percent() > 0) endBar(SEEN);  // what is done is not half done
    Widget *stage = view_.get("Panel_stage");
    if (!stage || !onStage()) return;
    GameAudio::playSound(success ? SOUND_SUCCESS : SOUND_FAILURE);
    // The effect hangs on the page and not on the stage, so the jolt doesn't shake it; hence the
    // way through screen coordinates.
    add((success ? SPARKS : SMOKE).once(), 1)->setPosition(ownPoint(stage->screenArea().center()));
    if (!success) stage->run(jolt(), JOLT);
}

void ForgePage::offerRules(std::string_view button, std::string ruleId) {
    view_.onTap(button, [this, id = std::move(ruleId)] { ShowRuleManager::show(*this, id); });
}

bool ForgePage::isTicked(std::string_view checkBox) const {
    const auto *box = view_.get<CheckBox>(checkBox);
    // A layout without the box counts as unticked.
    return box && box->selected();
}

void ForgePage::runBar(std::string_view name) {
    bar_ = view_.get<ProgressBar>(name);
    if (!bar_) return;
    GameAudio::playSound(SOUND_HAMMER);
    bar_->stopByTag(BAR);
    bar_->run(sequence({ProgressBar::fill(FILLING, 0, 100), call([this] { endBar(FULL); })}), BAR);
}

void ForgePage::endBar(double seconds) {
    // Stops a filling that still runs, which would overwrite the 100. bar_ must be set.
    bar_->stopByTag(BAR);
    bar_->setPercent(100);
    bar_->run(sequence({delay(seconds), call([this] { bar_->setPercent(0); })}), BAR);
}

void ForgePage::showCost(std::string_view label, int64_t cost, int64_t have) const {
    ui::costLabel(view_.get<Label>(label), cost, have);
}
