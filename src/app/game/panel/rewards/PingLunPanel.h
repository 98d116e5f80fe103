// Asks for a review in the platform's store, and then offers its reward. The server keeps how far the player is.
#pragma once

#include "app/ui/FeaturePanel.h"

class PingLunPanel : public FeaturePanel {
public:
    explicit PingLunPanel(CloseCallback close);

    void show() override { refreshStatus(); }
    void refresh() override { refreshStatus(); }

private:
    void refreshStatus();
    void setCaption();
    void act();
};
