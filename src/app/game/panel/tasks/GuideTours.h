// The tours that lead from the HUD into a feature, step by step. A window that one of them visits keeps the names that
// stand in GuideTours.cpp.
#pragma once

#include <functional>
#include <span>

#include "engine/scene/Node.h"

namespace guide {

constexpr int SMELTER_TOUR = 1, SOUL_TOUR = 2, WING_TOUR = 3, GOD_POWER_TOUR = 4, INLAY_TOUR = 5, TASK_TOUR = 6,
              TREASURE_TOUR = 7;

struct TourStep {
    using Find = std::function<engine::Node *()>;  // null: it is not to be seen, and the tour ends

    Find target;
    double delay = 0;                        // after the tap
    std::function<bool()> ready = nullptr;   // for the next step; at once unless given
    std::function<void()> before = nullptr;  // it clears the screen
    float cutLeft = 0;                       // of a row: its item would show a tip
};

std::span<const TourStep> stepsOf(int tour);  // none for an unknown one

}  // namespace guide
