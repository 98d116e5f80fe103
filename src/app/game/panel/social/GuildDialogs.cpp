/*
 * Two popups over the player's own guild: one edits slogan and notice, the other shows level and
 * progress and asks for a level-up. The editor reads the guild once, when built, whereas the
 * level-up dialog reads it again at each update().
 */
#include "app/game/panel/social/GuildDialogs.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/GuildPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/ui/TextField.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using engine::TextField;

namespace {

constexpr int TOP_LEVEL = 6, NO_NEXT_LEVEL = -2;

// Either sign is enough: level 6 or above, or the marker that there is no next level.
bool isAtTop(const NetGuild &guild) {
    return guild.mLevel >= TOP_LEVEL || guild.mNextLvNeed == NO_NEXT_LEVEL;
}

}  // namespace

GuildEditor::GuildEditor(const NetGuild &guild)
    : Popup("interface/UI_Guild_Setting", Outside::Nothing, "Button_cancel") {
    view().get<TextField>("TextField_slogan")->setText(guild.mDesp);
    view().get<TextField>("TextField_announce")->setText(guild.mNotice);
    view().onTap("Button_accept", [this] { save(); });
}

void GuildEditor::save() {
    // The right is checked on saving, so members without office can open the editor but not send
    // anything.
    if (!isGuildOfficer()) return FadeMsgPanel::show_common_msg("权限不足");
    const std::string &slogan = view().get<TextField>("TextField_slogan")->text();
    const std::string &notice = view().get<TextField>("TextField_announce")->text();
    NetSend::addSetGuildInfo(role().mGuildName, slogan, notice);
    // The client's own copy changes at once, without waiting for an answer from the server.
    if (NetGuild *guild = ownGuild()) {
        guild->mDesp = slogan;
        guild->mNotice = notice;
    }
    close();
}

GuildLevelUpDialog::GuildLevelUpDialog()
    : Popup("interface/UI_Guild_lvup", Outside::Nothing, "Button_Guildlvup_returnbutton") {
    view().onTap("Button_Guildlvup_explain", [this] { ShowRuleManager::show(*this, "GuildUpInfo"); });
    ui::onPay(view(), "Button_Guildlvup_button", [] {
        // The top level is refused here. If the guild isn't known yet, the request goes out all
        // the same.
        if (ownGuild() && isAtTop(*ownGuild())) return FadeMsgPanel::show_common_msg("已达最高行会等级");
        NetSend::to_server(scriptmsg::c2s_guild_levelup);
    });
    update();
}

void GuildLevelUpDialog::update() {
    const NetGuild *guild = ownGuild();
    if (!guild) return;
    view().setText("Label_675246", "Lv. " + std::to_string(guild->mLevel));
    view().setText("Label_675248", std::to_string(guild->mMax) + " 人");
    // 120 built of 500 needed reads "120/500"; at the top it reads "120/MAX".
    view().setText("Label_675247", std::to_string(guild->mBuild) +
                                       (isAtTop(*guild) ? "/MAX" : "/" + std::to_string(guild->mNextLvNeed)));
}
