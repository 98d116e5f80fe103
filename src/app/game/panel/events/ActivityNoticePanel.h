// Tells that an event with opening hours has begun, or that a world boss has come, and offers to go there.
#pragma once

#include <string>

#include "app/ui/FeaturePanel.h"

class ActivityNoticePanel : public FeaturePanel {
public:
    static constexpr int BATTLEFIELD = 16;
    static constexpr int WORLD_BOSS = 99;  // no row of data::propActivity

    ActivityNoticePanel(int id, const std::string &message, CloseCallback close);

private:
    void showActivity(int id, const std::string &message);
    void showWorldBoss();
    void goTo(int id);
};
