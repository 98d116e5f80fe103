// The guild window's page for who has applied and waits for an answer.
#pragma once

#include "app/game/panel/social/GuildPanel.h"

class GuildApplyPanel : public GuildPage {
public:
    explicit GuildApplyPanel(GuildPanel &window);

    void update_info() override;

private:
    ui::LayoutView application_;
};
