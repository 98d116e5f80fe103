// The activated souls, one at a time: each is charged with fragments, and attached when it is full.
#pragma once

#include <vector>

#include "app/game/panel/character/RoleTab.h"
#include "app/ui/Popup.h"

namespace data {
struct AtlasEntry;
}
namespace ui {
class HeroView;
}

class SoulAttachView : public RoleTab {
public:
    SoulAttachView();

    void refresh() override;

private:
    void showEntry(const data::AtlasEntry &entry);
    void showCharge(const data::AtlasEntry &entry);
    void step(int by);
    void recharge();
    void attach();

    std::vector<const data::AtlasEntry *> actiTB;
    size_t fuhunFlag = 0;  // the shown one's place among them
    ui::HeroView *figure_;
    int look_ = 0;
    ui::PopupSlot dialog_;
};
