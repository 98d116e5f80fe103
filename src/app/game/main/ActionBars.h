// Bars for what takes a while: gathering, drinking.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

class ActionBars : public HudPart {
public:
    using HudPart::HudPart;

    void showCollectProcess(const std::string &name, int seconds) {}
    void breakCollect() {}
    void collectSuccess(const std::string &name) {}
    void showHejiuProcess(const std::string &label, int milliseconds) {}
    void breakHejiu() {}
};
