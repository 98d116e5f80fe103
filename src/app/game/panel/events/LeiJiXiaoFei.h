// The Christmas event: five tabs announce offers of other windows, the last one rewards what is spent.
#pragma once

#include "app/game/panel/events/EventPanelFrame.h"

class LeiJiXiaoFei : public EventPanelFrame {
public:
    enum Tab : int { STRENGTHENING = 1, ROBBER_CHIEF, ARTIFACTS, MALL, TREASURE_SHOP, SPENDING };

    explicit LeiJiXiaoFei(CloseCallback close);

    void show() override;

private:
    EventPage pageOf(int tab) override;
    std::shared_ptr<engine::Widget> showcaseOf(int tab);
};
