// The six contests of a new server's first week, one a tab.
#pragma once

#include "app/game/panel/events/EventPanelFrame.h"

class SprintActivityPanel : public EventPanelFrame {
public:
    explicit SprintActivityPanel(CloseCallback close);

private:
    EventPage pageOf(int tab) override;
    int getTipsNumber(int tab) const override;
};
