// What a level of the red diamond brings each week. A touch beside it closes it. No button leads here.
#pragma once

#include "app/ui/Panels.h"

class RedDiamondTips : public FeaturePanel {
public:
    RedDiamondTips(CloseCallback close, const PanelArgs &args);  // the level

    engine::Widget *getActionBg() override { return nullptr; }
};
