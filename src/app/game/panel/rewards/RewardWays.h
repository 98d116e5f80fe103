// The windows of other features that the rewards menu and the reward list lead to.
#pragma once

#include "app/game/panel/rewards/MilestonesEntries.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

inline void openMonthCard() {
    constexpr int MONTH_CARD_TAB = 2;
    openPanel(resmng::VIP_INFO, MONTH_CARD_TAB);
}

inline void openOfflineExperience() {
    openPanel(resmng::MILESTONES_INFO, {milestones::EXPERIENCE, milestones::OFFLINE_ENTRY});
}
