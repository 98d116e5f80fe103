// The daily guide's third tab: it rates each way to more combat power and lists its steps.
#pragma once

#include "app/game/panel/rewards/GrowthRating.h"
#include "app/ui/LayoutView.h"
#include "app/ui/TabGroup.h"

class CombatPowerPage : public engine::Node {
public:
    CombatPowerPage();

    void refresh();

private:
    static constexpr double UNKNOWN = -1;

    void select(guide::Growth growth);
    void rate(double score);

    ui::LayoutView view_;
    ui::TabGroup categories_;
    double score_ = UNKNOWN;  // that is shown
};
