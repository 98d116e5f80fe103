// The marriage tab of the character window: the rank that the days of a marriage bring, all wedding rings to look at,
// and the two ways to raise the worn one.
#pragma once

#include "app/game/data/WeddingRings.h"
#include "app/game/panel/character/RoleTab.h"
#include "app/ui/Popup.h"

class RoleInfoMarryRingPanel : public RoleTab {
public:
    RoleInfoMarryRingPanel();

    void update() override;  // also turns the range of rings to the worn one
    void refresh() override;

private:
    void showRank();
    void showRange(data::WeddingRing chosen);
    void showBrief();

    void raiseByRank();
    void raiseForIngots();
    void refuse(const std::string &why);

    ui::PopupSlot popup_{ui::PopupSlot::Replace};
};
