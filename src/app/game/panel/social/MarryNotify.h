// The banner at the left edge while a couple hands out red packets. It goes by itself.
#pragma once

#include <string>

#include "app/ui/FeaturePanel.h"

class MarryNotify : public FeaturePanel {
public:
    MarryNotify(CloseCallback close, const std::string &name);

    void update(const std::string &name);  // its time begins anew
};

// Shows the banner, or gives the one that shows a new name.
void marryBroadast(const std::string &name);
