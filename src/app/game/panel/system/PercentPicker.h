// A drum of the percentages 10 to 90. A finger turns it; where it leaves, the nearest one comes to rest in the frame.
#pragma once

#include <functional>

#include "engine/ui/Panel.h"

class PercentPicker : public engine::Panel {
public:
    // It fills a holder of this size. Steps are tenths: 1 to 9.
    PercentPicker(engine::Size holder, int step, std::function<void(int step)> chosen);

private:
    void turn(const engine::Touch &touch);
    void setPlace(float step);

    std::function<void(int)> chosen_;
    std::vector<engine::Node *> rows_;
    float place_ = 0, grabbed_ = 0;  // steps; between two while it turns
};
