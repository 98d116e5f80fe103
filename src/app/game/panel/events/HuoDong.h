// The mysterious gift: tiers for what is topped up on some days of December. It asks for its state, which nobody else
// keeps.
#pragma once

#include "app/game/panel/events/EventPanelFrame.h"

class HuoDong : public EventPanelFrame {
public:
    explicit HuoDong(CloseCallback close);

    void show() override;
    void update(const std::string &total, int64_t claimedDigits);

private:
    EventPage pageOf(int tab) override;

    const DateTail tail_;
    std::optional<std::string> total_congzi;  // as the server wrote it; nothing until it has
    int64_t get_reward_tag = 0;
};
