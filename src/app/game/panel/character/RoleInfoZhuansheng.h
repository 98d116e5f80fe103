// The rebirth tab of the character window: what the next rebirth takes and brings, and the skills that it leads to.
#pragma once

#include "app/game/panel/character/RoleTab.h"
#include "app/ui/AttributeTable.h"
#include "app/ui/Popup.h"

class RoleInfoZhuansheng : public RoleTab {
public:
    RoleInfoZhuansheng();

    void refresh() override;

private:
    void showSkills();
    void showBrief();

    ui::AttributeTable attributes_;
    ui::PopupSlot popup_{ui::PopupSlot::Replace};
};
