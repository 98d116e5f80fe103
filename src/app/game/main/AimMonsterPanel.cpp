/*
 * update_info fills the panel for a monster, and updateHP then moves its two bars: health jumps to
 * the new value while the darker one slides after it. The tags of the running actions tell whether
 * a trail or the exit is under way, and during the exit further changes of health are ignored.
 */
#include "app/game/main/AimMonsterPanel.h"

#include "engine/ui/ProgressBar.h"
#include "native/world/AliveGhost.h"

namespace {

constexpr double TRAIL = 0.3;

double percent(int hp, int maxHp) {
    return maxHp > 0 ? std::clamp(100.0 * hp / maxHp, 0.0, 100.0) : 0;
}

}  // namespace

AimMonsterPanel::AimMonsterPanel() : view_("interface/UI_Main_Blood") {
    health_ = view_.get<engine::ProgressBar>("LoadingBar_blood");
    loss_ = view_.get<engine::ProgressBar>("LoadingBar_blood_dark");
    add(view_.take())->align({0.5, 1}, {0, 0});
    setVisible(false);
}

void AimMonsterPanel::update_info(const AliveGhost &monster) {
    // A hidden panel answers 0 as its ghostId, so the same monster is filled in afresh after
    // leave.
    if (ghostId() == monster.mID && !isRunning(LEAVING)) return;
    stopByTag(LEAVING);
    loss_->stopByTag(TRAILING);
    setVisible(true);
    ghostId_ = monster.mID;
    view_.setText("Label_name", monster.mName);
    view_.setText("Label_lv", monster.mLevel);
    for (engine::ProgressBar *bar : {health_, loss_}) bar->setPercent(percent(monster.mHp, monster.mMaxHp));
}

void AimMonsterPanel::updateHP(int oldHp, int newHp, int maxHp) {
    if (isRunning(LEAVING)) return;
    // A new hit goes on from where the trail stands: with the dark bar at 90 and a hit from 80 to
    // 60, it slides from 90 to 60.
    double before = std::max(loss_->percent(), percent(oldHp, maxHp)), now = percent(newHp, maxHp);
    health_->setPercent(now);
    loss_->stopByTag(TRAILING);
    loss_->run(engine::ProgressBar::fill(TRAIL, before, now), TRAILING);
    if (newHp <= 0) run(engine::sequence({engine::delay(TRAIL), engine::hide()}), LEAVING);
}

void AimMonsterPanel::leave() {
    if (!isRunning(LEAVING)) setVisible(false);
}
