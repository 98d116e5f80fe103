// The bosses that all players share: those of today's event, three groups in the fields, and the holy battlefield.
// It is filled when the server has told their times.
#pragma once

#include "app/game/data/Bosses.h"
#include "app/game/panel/challenges/BossWindow.h"
#include "app/ui/Panels.h"

class WorldBossPanel : public BossWindow {
public:
    WorldBossPanel(CloseCallback close, const PanelArgs &tab);

    void show() override;
    void refresh() override;

private:
    void fillTab(int tab) override;
    void showEvent();
    void fillSlot(int number, const data::Boss &boss);
    void showGroup(int group);
    void showBattlefields();

    ui::LayoutView event_;
    int level_ = 0;  // for which it was filled; 0: not yet
};
