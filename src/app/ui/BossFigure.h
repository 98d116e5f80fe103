// A boss in a window, who walks and strikes in turn.
#pragma once

#include "app/ui/HeroView.h"

namespace ui {

class BossFigure : public HeroView {
public:
    explicit BossFigure(int look);

    // In place of whoever stands there; a look of 0 leaves it empty.
    static void showIn(engine::Node &place, int look);
};

}  // namespace ui
