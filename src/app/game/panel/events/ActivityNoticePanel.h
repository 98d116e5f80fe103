// Tells that an event with opening hours has begun, or that a world boss has come, and offers to go there.
#pragma once

#include <string>

#include "app/ui/FeaturePanel.h"

class ActivityNoticePanel : public FeaturePanel {
public:
    ActivityNoticePanel(int id, const std::string &message, CloseCallback close);

private:
    void showActivity(int id, const std::string &message);
    void showWorldBoss();
};
