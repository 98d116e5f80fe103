// The calendar of the day's events: their list by time, and of the chosen one its rules, its prizes and the way there.
#pragma once

#include "app/game/panel/rewards/EventCalendar.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"

class MeiRiHuoDong : public FeaturePanel {
public:
    explicit MeiRiHuoDong(CloseCallback close);

    void show() override;

private:
    void list();
    void select(int index);
    void setData(const data::Activity &activity);
    void showRewards(const data::Activity &activity);

    ui::LayoutView details_;
    ui::RowList rows_;
    std::vector<CalendarLine> lines_;
    const data::Activity *chosen_ = nullptr;
};
