// The windows of other features that the rewards menu and the reward list lead to.
#pragma once

#include "app/ui/Panels.h"

inline void openMonthCard() {
    constexpr int MONTH_CARD_TAB = 2;
    openPanel(resmng::VIP_INFO, MONTH_CARD_TAB);
}

inline void openOfflineExperience() {
    constexpr int EXPERIENCE_TAB = 1, OFFLINE_ENTRY = 8;
    openPanel(resmng::MILESTONES_INFO, {EXPERIENCE_TAB, OFFLINE_ENTRY});
}
