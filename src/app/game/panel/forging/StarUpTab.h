// Holy equipment: fragments are composed into a piece, and a piece is raised star by star. The tab shows what that
// takes and leaves every check to the server.
#pragma once

#include "app/game/panel/forging/SmelterTab.h"

class StarUpTab : public SmelterTab {
public:
    explicit StarUpTab(SmelterPanel &window);

    void pick(const ItemEntry &item) override;
    bool isPicked(const NetItem &item) const override { return chosen_ == ItemRef(item); }
    void update() override;
    void redraw() override;
    void starAction(int star);  // from 1

private:
    ItemQuery::Items candidates() const override;
    bool takes(const NetItem &item) const override;
    SmelterItemCell cellOf(const ItemEntry &item) const override;
    void showMaterials(int pieceType, int step) const;
    void send();

    ItemRef chosen_;         // a piece or fragments
    bool composed_ = false;  // the next update drops the fragments
    ForgeSlot pieceSlot_, fragmentSlot_, stoneSlot_;
};
