// The guild window's list of all guilds, five a page, and the dialog that founds a new one.
#pragma once

#include <string_view>

#include "app/game/panel/social/GuildPanel.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class GuildListPanel : public GuildPage {
public:
    explicit GuildListPanel(GuildPanel &window);

    void update_info() override;

private:
    void turn(int step);
    std::shared_ptr<ui::Popup> makeFoundingDialog();

    ui::RowList rows_;
    ui::PopupSlot founding_;
    int cur_page_ = 1, total_page_ = 1;
};

const char *whyNoGuildName(std::string_view name);  // null: it may be sent
