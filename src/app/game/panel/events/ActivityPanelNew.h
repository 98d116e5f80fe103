// The six rewards of a new server. It asks for the activity record when it is shown, and draws nothing before one has
// come or a tab is tapped.
#pragma once

#include "app/game/panel/events/NewServerRules.h"
#include "app/game/panel/events/TierList.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

class ActivityPanelNew : public FeaturePanel {
public:
    explicit ActivityPanelNew(CloseCallback close);

    engine::Widget *getActionBg() override { return view().get("ImageView_8640"); }
    void show() override;
    void updateNSData(int seed, const resmng::Fields &fields);

private:
    void addTabs();
    void onSelect(int tab);
    void showHeader(int tab);
    void operate();
    ui::LayoutView setContent(std::string_view layout);
    void showList(std::string_view title, bool over, const RewardTiers &tiers);
    void claim(const RewardTier &tier);

    void addSuperCharge();
    void addChargeReward();
    void addChargeRank();
    void addLevelReward();
    void addUltimateDragon();
    void GreenHandHelp();
    void addInviteCode(const ui::LayoutView &content);

    ui::TabGroup menu;
    TierList tiers_{*this};
    NewServerRecord record_;
    int seed_id = 0;
    int select_tag = 0;  // the tab that shows; 0 before any
    std::string code_;   // what has been typed; it outlasts the next record
};
