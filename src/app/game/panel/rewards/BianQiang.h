// The become-stronger guide: much of the daily guide in nine groups that fold, and the growth tips. No button opens it.
#pragma once

#include "app/game/panel/rewards/BossLists.h"
#include "app/game/panel/rewards/GrowthRating.h"
#include "app/game/panel/rewards/GuidePages.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

class BianQiang : public FeaturePanel {
public:
    struct FirstStages {};

    explicit BianQiang(CloseCallback close);

    void show() override;
    void refresh() override;

private:
    static constexpr int NO_GROUP = -1;

    void changeTab(int tab);
    void addZhanLi();
    void addChengChang();
    std::shared_ptr<engine::Widget> makeGroup(int group);
    void unfold(int group);  // and folds all others
    void setRight(int group, int entry);
    void addContent(const guide::Page &page);
    void addContent(const guide::BossList &list);
    void addContent(FirstStages);
    void addContent(guide::Growth growth);
    void showRating(bool rated);  // else the combat power
    void showPower();

    ui::TabGroup tabs_;
    engine::ListView *groups_, *content_, *tips_;
    int unfolded_ = NO_GROUP;
    int group_ = 0, entry_ = 0;  // whose content shows, also when it is folded
};
