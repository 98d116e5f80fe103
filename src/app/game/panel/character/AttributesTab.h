// The first tab of the character window: what the character wears, and what it is.
#pragma once

#include "app/game/panel/character/RoleTab.h"
#include "app/ui/Popup.h"

class PaperDoll;

class AttributesTab : public RoleTab {
public:
    AttributesTab();

    void update() override;
    void refresh() override;

private:
    void updateDetailInfo();
    void XiangXiAttrUpdate();
    void toggleDetails();
    void openReducePk();

    PaperDoll *doll_;
    ui::PopupSlot pk_panel;
};
