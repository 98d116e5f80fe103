// A progress bar in motion: a spark stands at the end of its filling. Nothing but the gallery shows it.
#pragma once

#include "engine/ui/Panel.h"

class LoadProgress : public engine::Panel {
public:
    LoadProgress();

    void setPercent(float percent);

private:
    engine::Panel *mask_;
    engine::Node *spark_;
};
