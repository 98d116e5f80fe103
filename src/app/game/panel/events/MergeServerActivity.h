// The rewards of the first days after two servers became one. No button leads to its fourth tab, the daily spending.
#pragma once

#include "app/game/panel/events/EventPanelFrame.h"

class MergeServerActivity : public EventPanelFrame {
public:
    enum Tab : int { LOGIN = 1, RANKING, TOP_UP, SPENDING };

    explicit MergeServerActivity(CloseCallback close);

    static int claimable(int tab);

private:
    EventPage pageOf(int tab) override;
    int getTipsNumber(int tab) const override { return claimable(tab); }

    int64_t shownDay_;
};
