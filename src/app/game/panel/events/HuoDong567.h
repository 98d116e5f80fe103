// A short event: a gift for signing in, and tiers for what is topped up.
#pragma once

#include "app/game/panel/events/EventPanelFrame.h"

class HuoDong567 : public EventPanelFrame {
public:
    enum Tab : int { LOGIN = 1, TOP_UP };

    explicit HuoDong567(CloseCallback close);

    static int claimable(int tab);

private:
    EventPage pageOf(int tab) override;
    int getTipsNumber(int tab) const override { return claimable(tab); }
};
