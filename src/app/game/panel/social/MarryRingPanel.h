// One of the three grades of a wedding, with its ring, its clothes and its price. The matchmaker's dialogue opens it:
//
//     openPanel(resmng::MARRY_RING_INFO, {npc, grade});
#pragma once

#include "app/ui/FeaturePanel.h"

class MarryRingPanel : public FeaturePanel {
public:
    MarryRingPanel(CloseCallback close, int npc, int grade);  // grades are 1 to 3

    engine::Widget *getActionBg() override { return nullptr; }

private:
    void showGift(const char *slot, const std::string &name);
    void choose();

    int npc_, grade_;
};

const char *weddingName(int grade);  // the ordinary one for a grade that there isn't
