// The membership: one tab for the VIP levels, one for the week, month and year card. Nothing changes here until the
// server says so.
#pragma once

#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class VipPanel : public FeaturePanel {
public:
    enum Tab { LEVELS = 1, CARDS = 2 };

    VipPanel(CloseCallback close, const PanelArgs &args);  // the tab to begin with

    void refresh() override;
    void updateNtips() override;
    engine::Widget *getActionBg() override { return nullptr; }

private:
    void showDots(Tab watched);  // the other tab has none

    const Tab openingTab_;
    ui::TabGroup tabs_;
};
