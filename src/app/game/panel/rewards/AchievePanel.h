// The achievements, and the titles that their points unlock. It asks for the state when it is shown, and is empty until
// that has come or a tab is tapped.
#pragma once

#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

class AchievementBoard;

class AchievePanel : public FeaturePanel {
public:
    explicit AchievePanel(CloseCallback close);

    void show() override;
    void updateNtips() override;
    void updateAchieveInfo();  // a whole state has come

private:
    void changTag(int tab);
    void addAchieve(engine::Widget &area);
    void addAchieveTitle(engine::Widget &area);

    ui::TabGroup tabs_;
    AchievementBoard *addAchieve_bord = nullptr;  // hidden while the other tab shows
    engine::Node *titles_ = nullptr;              // built anew each time
    int my_achieve_level = 0;
};
