/*
 * Keeps one guild page at a time and swaps it by tag. The constructor picks the first page from
 * the main character's title and asks for its data, showPanel puts a new page in place of the old
 * one, and updatePanel passes news on only if that page still shows. page_ and cur_tag_ change
 * together in showPanel, and the rest relies on that.
 */
#include "app/game/panel/social/GuildPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/GuildApplyPanel.h"
#include "app/game/panel/social/GuildBoardPanel.h"
#include "app/game/panel/social/GuildListPanel.h"
#include "app/game/panel/social/GuildWareHousePanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "engine/core/Log.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {
const PanelRow row = panelRow<GuildPanel>(BOTTOM_GUILD_INFO);
}

GuildPage::GuildPage(GuildPanel &window, std::string_view layout, std::string_view closeButton)
    : FeaturePanel([&window] { window.close(); }, layout, closeButton), window_(window) {}

GuildPanel::GuildPanel(CloseCallback close) : FeaturePanel(std::move(close)) {
    const int tag = guildPageFor(role().mGuildTitle);
    tag == TAG_GUILD_POST ? showBoard() : showPanel(tag);
    if (tag == TAG_GUILD_LIST) NetSend::addGuildList();
}

void GuildPanel::showBoard() {
    showPanel(TAG_GUILD_POST);
    NetSend::addGuildInfo(role().mGuildName);
    NetSend::addGuildMemberList(role().mGuildName, LIST_TYPE_REAL_MEMBER);
}

void GuildPanel::showPanel(int tag) {
    // Only the board and the list are redrawn in place. Choosing the warehouse again builds a new
    // page, with a new GuildStore that asks for page 1.
    if (tag == cur_tag_ && (tag == TAG_GUILD_POST || tag == TAG_GUILD_LIST)) return page_->update_info();
    if (page_) page_->remove();
    cur_tag_ = tag;
    page_ = add(genPanel(tag));
    // The list or application that fits the title is filled at once. The board is left out because
    // showBoard asks for its data right after this.
    if (tag != TAG_GUILD_POST && tag == guildPageFor(role().mGuildTitle)) page_->update_info();
    showGuide(BOTTOM_GUILD_INFO);
}

// An answer may come after the player has changed pages; it is then logged and dropped.
void GuildPanel::updatePanel(int tag) {
    if (tag == cur_tag_) return page_->update_info();
    engine::logInfo("[GUILD] GuildPanel updatePanel error, cur_tag not equip tag, cur_tag: %d, tag: %d", cur_tag_, tag);
}

std::shared_ptr<GuildPage> GuildPanel::genPanel(int tag) {
    switch (tag) {
        case TAG_GUILD_APPLY:
            return std::make_shared<GuildApplyPanel>(*this);
        case TAG_GUILD_POST:
            return std::make_shared<GuildBoardPanel>(*this);
        case TAG_GUILD_WAREHOUSE:
            return std::make_shared<GuildWareHousePanel>(*this);
        default:
            return std::make_shared<GuildListPanel>(*this);
    }
}

// Whoever is not outside and not still entering counts as a member, whatever the rank.
int guildPageFor(int title) {
    if (title == GUILD_TITLE_NONE || title == GUILD_TITLE_TYPE_OUT) return TAG_GUILD_LIST;
    return title == GUILD_TITLE_TYPE_ENTERING ? TAG_GUILD_APPLY : TAG_GUILD_POST;
}

// The pointer leads into guild_list_, so use it at once and don't keep it.
NetGuild *ownGuild() {
    auto found = info().guild_list_.find(role().mGuildName);
    return found == info().guild_list_.end() ? nullptr : &found->second;
}

bool isGuildOfficer() {
    return role().mGuildTitle >= GUILD_TITLE_TYPE_ADV;
}
