// The bosses of one kind of equipment in the become-stronger guide: their list, and the chosen one large.
#pragma once

#include "app/game/panel/rewards/BossLists.h"
#include "app/ui/LayoutView.h"
#include "app/ui/RowList.h"
#include "engine/ui/Panel.h"

class BianQiangBossPage : public engine::Panel {
public:
    explicit BianQiangBossPage(const guide::BossList &list);

private:
    void select(int index);
    void showStates();
    void showReturn(const data::Boss &boss);

    guide::BossList list_;
    std::vector<const data::Boss *> bosses_;
    ui::LayoutView view_;
    ui::RowList rows_;
};
