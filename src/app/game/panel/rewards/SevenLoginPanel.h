// The gifts of the first seven days of login, one step at a time, beside a figure that the first four steps dress. The
// server decides which step a claim pays.
#pragma once

#include "app/ui/FeaturePanel.h"

namespace engine {
class ListView;
}

class SevenLoginPanel : public FeaturePanel {
public:
    explicit SevenLoginPanel(CloseCallback close);

    void show() override { updateSLpanel(); }
    void updateSLpanel();  // the record has changed: on to the next step to claim

private:
    void buildFigure();
    void buildSteps();
    void showPart(int step);
    void watchList();
    void snap();
    void jumpTo(int step);

    engine::ListView *list_;
    int index_ = 1;  // the step that is shown
};
