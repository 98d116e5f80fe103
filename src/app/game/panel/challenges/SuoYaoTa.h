// The demon tower's four entrances, and the tokens that they cost.
#pragma once

#include <string>

#include "app/ui/FeaturePanel.h"

class SuoYaoTa : public FeaturePanel {
public:
    explicit SuoYaoTa(CloseCallback close);

    void initInfo(int tokensNeeded, const std::string &tokensHeld);
};
