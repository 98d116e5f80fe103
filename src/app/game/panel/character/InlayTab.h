// The second tab of the character window: gems. Its two panes inlay them and compose them, and take turns in filling
// the list at the left.
#pragma once

#include "app/game/model/ItemQuery.h"
#include "app/game/panel/character/RoleTab.h"
#include "app/ui/TabGroup.h"

class InlayTab : public RoleTab {
public:
    InlayTab();

    void refresh() override;

private:
    ui::TabGroup panes_;
};

ItemQuery gemStore();
