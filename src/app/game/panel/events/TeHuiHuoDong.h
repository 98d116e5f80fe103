// The discount event: everything in it comes from the server, also what its buttons send. Title and tabs stay as they
// were when it was shown.
#pragma once

#include "app/game/panel/events/EventPanelFrame.h"

class TeHuiHuoDong : public EventPanelFrame {
public:
    explicit TeHuiHuoDong(CloseCallback close);

    void show() override;

private:
    void initTitle();
    void showTimeOnline(const RewardTier::Wait &wait);
    EventPage pageOf(int tab) override;
    int getTipsNumber(int tab) const override;
};
