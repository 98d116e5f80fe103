// The dead choose how to live again: at home, or where they lie, which costs something.
#pragma once

#include "app/ui/FeaturePanel.h"

class RelivePanel : public FeaturePanel {
public:
    RelivePanel(CloseCallback close, bool onTheSpot);

    engine::Widget *getActionBg() override { return nullptr; }  // leaves at once

private:
    void goHome();
    void reliveHere() const;
    static bool canPay();

    bool onTheSpot_;  // this map allows it
};
