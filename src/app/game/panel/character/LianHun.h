// Soul refining: the atlas of boss souls, and the attaching of one. Its views stand in SoulAtlasView.h and
// SoulAttachView.h; what they show is the SoulAtlasState.
#pragma once

#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

class LianHun : public FeaturePanel {
public:
    enum Kind { ACTIVATE = 1, STATE = 1, ASK = 2, CHARGE = 3, ATTACH = 5 };  // of requests; STATE and ATTACH of answers

    explicit LianHun(CloseCallback close);

    void show() override;
    void refresh() override;
    engine::Widget *getActionBg() override { return nullptr; }

    void dealMsg(int kind, int value, const std::string &text);

private:
    void showBrief();

    ui::TabGroup tabs_;
};
