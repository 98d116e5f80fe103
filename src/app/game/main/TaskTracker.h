// Tasks and team at the left edge.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

// Accepts news about tasks, hints and the team's health through calls with empty bodies, so
// callers may make them at any time without effect.
struct NetTask;

class TaskTracker : public HudPart {
public:
    using HudPart::HudPart;

    void updateQuickTask(const NetTask &task) {}
    void updateQuickSingle(const NetTask &task) {}
    void freshYbBtn(const NetTask &task) {}
    void updateTaskTips() {}
    void followBranchTask() {}
    void updateTeamBoard() {}
    void onHpChange(const std::string &member, int hp) {}
};
