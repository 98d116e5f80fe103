// The day's activity points: a bar with a chest for each stage, and the tasks that fill it. It asks for its numbers
// when it has opened, and VitalityLogic brings them.
#pragma once

#include <map>

#include "app/game/panel/Vitality/VitalityLogic.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/Popup.h"

class VitalityUI : public FeaturePanel {
public:
    explicit VitalityUI(CloseCallback close);

    void initData(double percent, VitalityData::StageStates states, const std::vector<VitalityLogic::Row> &rows);
    void refresh() override;
    void updataVit(double percent, int times, int task, VitalityData::StageStates states);
    void updateRewardState(int stage);  // it has been claimed
    void showReward(int stage);

private:
    struct Box {
        engine::Widget *picture;
        int state = VitalityData::NOT_REACHED;

        bool record(int newState);  // false: it is claimed, and gone
    };

    void addBox(const VitalityData::Stage &stage);
    void addRow(const VitalityLogic::Row &row);
    void showRow(const VitalityLogic::Row &row);
    void showBar(double percent, double seconds);

    struct Line {
        ui::LayoutView view;
        VitalityLogic::Row row;
    };

    std::map<int, Box> boxes_;   // by stage
    std::map<int, Line> lines_;  // by task
    ui::PopupSlot reward_;
};
