// Wings and light wings: the present one beside the next, all of them to try on, and the exchange of feathers. Its five
// views stand in WingViews.h.
#pragma once

#include "app/game/panel/character/WingViews.h"
#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class WingPanel : public FeaturePanel {
public:
    WingPanel(CloseCallback close, const PanelArgs &args);  // the tab, from 1

    void refresh() override;
    void onReceiveServerData(const std::string &text);  // "{ret=1,tag=1,wingid=120004}" after an upgrade

private:
    WingProgress wings_, lightWings_;
    ui::TabGroup child_panel_list;
};
