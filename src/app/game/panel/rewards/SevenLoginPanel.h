// The gifts of the first seven days of login, one step at a time, beside a figure that the first four steps dress. The
// server decides which step a claim pays.
#pragma once

#include "app/ui/FeaturePanel.h"

namespace data {
struct Prize;
}
namespace engine {
class ListView;
struct Touch;
}  // namespace engine

class SevenLoginPanel : public FeaturePanel {
public:
    explicit SevenLoginPanel(CloseCallback close);

    void show() override { updateSLpanel(); }
    void updateSLpanel();  // the record has changed: on to the next step to claim

private:
    void buildFigure();
    void buildSteps();
    void showReward(engine::Widget &slot, const data::Prize &prize);
    void showTip(const data::Prize &prize);
    void showPart(int step);
    void followFinger(const engine::Touch &touch);
    void watchList();
    void snapSoon();
    void snap();
    void jumpTo(int step);

    engine::ListView *list_;
    int index_ = 1;      // the step that is shown
    int next_ = 0;       // to claim
    bool held_ = false;  // a finger lies on the list
};
