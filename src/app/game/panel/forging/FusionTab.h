// Fusion moves the strengthening of one piece to another that has none. The player keeps both.
#pragma once

#include "app/game/panel/forging/SmelterTab.h"

class FusionTab : public SmelterTab {
public:
    explicit FusionTab(SmelterPanel &window);

    void pick(const ItemEntry &item) override;
    bool isPicked(const NetItem &item) const override;
    void redraw() override;

private:
    void fuse();

    ItemRef giver_, heir_;
    ForgeSlot giverSlot_, heirSlot_;
};
