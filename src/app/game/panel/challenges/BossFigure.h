// A boss in a window, who walks and strikes in turn.
#pragma once

#include "app/ui/HeroView.h"

class BossFigure : public ui::HeroView {
public:
    explicit BossFigure(int look);

    // In place of whoever stands there; a look of 0 leaves it empty.
    static void showIn(engine::Node &place, int look);
};
