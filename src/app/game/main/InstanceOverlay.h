// The HUD inside an instance: its goals, its time and the way out.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "app/game/main/HudPart.h"
#include "app/resmng/Texts.h"

class InstanceOverlay : public HudPart {
public:
    using HudPart::HudPart;

    void addRewardList(const std::vector<std::pair<std::string, int>> &rewards) {}  // item names and amounts
    void updateZhanYaoLing() {}
    void onEnterSYT(const resmng::Fields &state) {}  // demon tower
    void updateSYT(const resmng::Fields &state) {}
    // Battlefield: 1 scores of both sides and the leader, 2 the own score and kills.
    void showSMZCJiFen(int kind, const resmng::Fields &scores) {}
};
