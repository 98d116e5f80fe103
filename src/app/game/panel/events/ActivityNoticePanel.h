// Tells that an event with opening hours has begun, or that a world boss has come, and offers to go there.
#pragma once

#include <functional>
#include <string>

#include "app/ui/FeaturePanel.h"

namespace data {
struct Activity;
}

class ActivityNoticePanel : public FeaturePanel {
public:
    // `refused` when no way leads to the event just now: the notice stays.
    ActivityNoticePanel(int id, const std::string &message, CloseCallback close, std::function<void()> refused);

private:
    void showActivity(int id, const std::string &message);
    void showWorldBoss();
    void goNow(const data::Activity &event);

    std::function<void()> refused_;
};
