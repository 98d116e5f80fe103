// The gate of hell: what waits there, and the button that leads in.
#pragma once

#include "app/ui/FeaturePanel.h"

class HellPanel : public FeaturePanel {
public:
    explicit HellPanel(CloseCallback close);

    engine::Widget *getActionBg() override { return nullptr; }
};
