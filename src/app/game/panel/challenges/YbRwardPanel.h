// How an escort or a robbery has ended, and what it brings. Its one button claims that.
#pragma once

#include <string>

#include "app/ui/Panels.h"

class YbRwardPanel : public FeaturePanel {
public:
    // "st:result,exp:...,pct:...,tm:...,sc:...,gld:...,ctm:..."
    YbRwardPanel(CloseCallback close, const PanelArgs &text);

    engine::Widget *getActionBg() override { return nullptr; }

private:
    void update(const std::string &text);

    int stateNum_ = 1;
};
