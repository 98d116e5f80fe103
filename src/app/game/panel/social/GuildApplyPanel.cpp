/*
 * Lays a note about the pending application over the guild list's frame, with a button that takes
 * the application back.
 */
#include "app/game/panel/social/GuildApplyPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "native/role/GameRole.h"

// It borrows the frame of the list.
GuildApplyPanel::GuildApplyPanel(GuildPanel &window)
    : GuildPage(window, "interface/UI_Guild_Apply", "Button_21685"), application_("interface/UI_Guild_ApplyCancel") {
    view().setVisible("ImageView_639", false);
    view().setVisible("Panel_buttons", false);
    view().get("Panel_application")->add(application_.take())->align({0.5, 0.5}, {0, 0});
    application_.onTap("Button_2172", [] {
        // Taking back an application is the same request as leaving a guild. The list is asked for
        // afterwards, so the answer can reflect the withdrawal.
        NetSend::addLeaveGuild();
        NetSend::addGuildList();
    });
}

void GuildApplyPanel::update_info() {
    application_.setText("Label_guildname", role().mGuildName);
}
