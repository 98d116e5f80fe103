// Who has hurt the world boss how much. While the fight lasts it stands at the left edge, in place of the tasks.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"
#include "app/resmng/Literal.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class NewWorldBossRankPanel : public HudPart {
public:
    using HudPart::HudPart;

    void showWorldBossRank(const std::string &bossName);  // one that is shown stays as it is
    void close();
    void updateRankInfo(const resmng::LiteralValue &damagesByName, double ownDamage);

private:
    void HideWorldBossRank();
    void showPrizeInfo(const std::string &bossName);

    ui::LayoutView view_;  // empty: no fight
    ui::RowList rows_;
    ui::PopupSlot prizes_{ui::PopupSlot::Toggle};
    bool showBossRankFlag = true;
};
