// God power: the track of its twelve levels, and the medals that the same points buy.
#pragma once

#include <optional>

#include "app/game/panel/character/ExchangeShop.h"
#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class GodPowerTrack;

class GodPowerPanel : public FeaturePanel {
public:
    GodPowerPanel(CloseCallback close, const PanelArgs &args);  // the tab: 1 the track, 2 the medals

    void show() override;
    void refresh() override;

    void setFuMo(int points);
    void setData(int boughtLevel, int points);

private:
    std::shared_ptr<engine::Node> makeMedalTab();
    GodPowerTrack *shen_li_panel() const;  // null until it was shown
    void buyPoints();

    ui::TabGroup tabs_;
    std::optional<ExchangeShop> medals_;
    ui::PopupSlot question_;
    int my_shen_li_level;
    int fumo_value = 0;  // until the server tells
};
