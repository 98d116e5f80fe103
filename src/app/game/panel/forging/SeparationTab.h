// Separation takes a strengthened piece in the bag back to level 0, and gives the crystal of each level back.
#pragma once

#include "app/game/panel/forging/SmelterTab.h"

class SeparationTab : public SmelterTab {
public:
    explicit SeparationTab(SmelterPanel &window);

    void pick(const ItemEntry &item) override;
    bool isPicked(const NetItem &item) const override { return piece_ == ItemRef(item); }
    void update() override;
    void redraw() override;

private:
    bool takes(const NetItem &item) const override;
    void sendSep();

    ItemRef piece_;
    bool sent_ = false;  // the next update drops the piece, whatever came of it
    ForgeSlot slot_;
};
