// The buttons of events and features along the upper edge. They make room for what needs their place.
#pragma once

#include "app/game/main/HudPart.h"

class TopBar : public HudPart {
public:
    explicit TopBar(GameUILayer &hud);

    enum Reason { Folded = 1, Target = 2, Boss = 4, Instance = 8 };
    void setAway(Reason reason, bool away);  // it is there while no reason holds
    bool away() const { return reasons_ != 0; }
    bool displaced() const { return (reasons_ & ~Folded) != 0; }  // something else stands in its place
    // For parts of the HUD: called when a reason comes or goes.
    void follow(std::function<void()> call) { followers_.push_back(std::move(call)); }

    void updateFirstCharge();
    void refreshLimitBuyBtn();
    void pointAtFirstCharge();  // its red dot stays until the button is tapped
    void addHuoDong();
    void addLeiJiXiaoFei();

private:
    void showCharge(resmng::PanelKey key, const char *picture, bool waits);

    ui::LayoutView view_;
    int reasons_ = 0;
    std::vector<std::function<void()>> followers_;
    bool first_charge_N_icon_tag = false;
};
