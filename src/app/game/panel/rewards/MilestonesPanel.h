// The daily guide: where to get experience, equipment, gold and materials, how the character's growth is rated, and
// tips by level. It opens empty, and comes to its first tab when the bosses' times have arrived.
//
//     openPanel(resmng::MILESTONES_INFO, {1, 8});   on a tab and an entry, also when it is open
#pragma once

#include "app/game/panel/rewards/MilestonesEntries.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

class MilestonesPanel : public FeaturePanel {
public:
    explicit MilestonesPanel(CloseCallback close);

    void show() override;
    void refresh() override;

    void showPanel();                  // the server has answered
    void openTag(int tab, int entry);  // both count from 1

private:
    void changeTab(int tab);
    void showTab(int tab);
    void addLeft();
    std::shared_ptr<engine::Widget> makeLeftBtn(int entry, const char *label);
    void setLeftBtnPos(int entry);
    void addRight(int entry);
    void addContent(const guide::Page &page);
    void addContent(const guide::BossList &list);
    void addContent(milestones::SingleStages);
    void addZhanLi();
    void addMiJi();
    void fillAgain(const guide::Page &page);
    void fillAgain(const guide::BossList &list);
    void fillAgain(milestones::SingleStages);

    ui::TabGroup tabs_;
    engine::ListView *entries_, *content_, *tips_;
    int tab_ = milestones::NO_TAB, entry_ = 0;
};
