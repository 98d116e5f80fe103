// The mount tab of the character window: all mounts in a list, and of the selected one its figure, its tier, what it
// adds now and at the next tier, and the ways to get, ride and raise it.
#pragma once

#include <vector>

#include "app/game/panel/character/RoleTab.h"
#include "app/ui/AttributeTable.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"
#include "app/ui/StarRow.h"

namespace data {
struct Mount;
}
namespace ui {
class HeroView;
}

class RoleInfoZuoQiPanel : public RoleTab {
public:
    explicit RoleInfoZuoQiPanel(int mount);  // to begin with; 0: the one that the character rides

    void refresh() override;
    void selectHorse(int mount);  // ignores one that doesn't exist

private:
    void showList();
    void showFigure();
    void showAttributes(int tier);
    void showGrowth(int tier, int experience);
    void showButtons();

    void buyHorse();
    void setHorse();
    void updHorse(int mode);
    void transform();

    std::vector<const data::Mount *> listed_;
    const data::Mount *currHorse = nullptr;
    ui::RowList buttons_;
    ui::AttributeTable attributes_;
    ui::StarRow stars_;
    ui::HeroView *horseAvt;
    ui::PopupSlot confirmPanel;
};
