// The first tab of the achievements: their categories, the rows of the chosen one, and the sums. Rows are sorted when a
// category is chosen, and keep their places until the next choice.
#pragma once

#include "app/ui/RowList.h"

namespace data {
struct Achievement;
}

class AchievementBoard : public engine::Node {
public:
    AchievementBoard();

    void refresh();

private:
    void selectCategory(int tag);
    void drawRows(ui::ScrollPlace place);
    void drawBadges();
    void drawSummary();

    ui::LayoutView view_{"interface/UI_Achieve_AchieveBoard"};
    ui::RowList categories_, rows_;
    std::vector<const data::Achievement *> shown_;
};
