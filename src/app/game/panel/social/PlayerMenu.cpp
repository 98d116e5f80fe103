/*
 * Opens a menu about one player and supplies the actions its rows can use. A tap asks the row's
 * may, runs its act with the player's name and then closes the menu if the row says so. The
 * functions in withPlayer take that name; relate and saying build such actions from a relation or
 * from another action.
 */
#include "app/game/panel/social/PlayerMenu.h"

#include "app/game/model/ChatMarkup.h"
#include "app/game/model/SocialState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/ChatPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "native/role/GameRole.h"

namespace {
constexpr int MENU_Z = 10;
constexpr unsigned SOMEBODY_ELSE = 2;  // any sender id but that of one's own lines
}  // namespace

engine::Widget &PlayerMenu::open(engine::Node &host, std::string_view layout, const std::string &name,
                                 std::vector<Row> rows) {
    // Only one menu per PlayerMenu is open at a time.
    close();
    ui::LayoutView view(layout);
    if (view.has("Label_username")) view.setText("Label_username", ChatMarkup::oneLine(name));
    if (view.has("Button_close")) view.onTap("Button_close", [this] { close(); });
    for (Row &row : rows) {
        view.setVisible(row.button, true);
        // row and name are copied because the handler outlives this call. this is not, so the
        // PlayerMenu must outlive the menu's buttons.
        view.onTap(row.button, [this, row, name] {
            if (row.may && !row.may()) return;
            row.act(name);
            if (row.then == CLOSES) close();
        });
    }
    engine::Widget &menu = *host.add(view.take(), MENU_Z);
    menu.align({0.5, 0.5}, {0, 0});
    menu.setTouchable(true);
    menu_ = menu.shared();
    return menu;
}

void PlayerMenu::close() {
    if (engine::Node *menu = get()) menu->remove();
}

// The host owns the menu. One that was taken off its host counts as closed, even if something
// still holds it.
engine::Node *PlayerMenu::get() const {
    std::shared_ptr<engine::Node> menu = menu_.lock();
    return menu && menu->parent() ? menu.get() : nullptr;
}

namespace withPlayer {

void view(const std::string &name) {
    NetSend::addOtherPlayInfo(name);
}

void whisper(const std::string &name) {
    if (findPanel<ChatPanel>()) return;
    if (auto *chat = openPanel<ChatPanel>()) chat->update_private_chat(SOMEBODY_ELSE, name);
}

void trade(const std::string &name) {
    NetSend::TradeInvite(name);
}

void invite(const std::string &name) {
    NetSend::addGroupInvite(name);
}

void befriend(const std::string &name) {
    NetSend::friendChange(name, RELATION_FRIEND);
}

Act relate(int relation) {
    return [relation](const std::string &name) { NetSend::friendChange(name, relation); };
}

Act saying(const char *toast, Act act) {
    // The toast is kept as a bare pointer, so pass a literal or other text that lives as long as
    // the action.
    return [toast, act = std::move(act)](const std::string &name) {
        act(name);
        FadeMsgPanel::show_common_msg(toast);
    };
}

bool leadsTeam() {
    return role().mGroupID > 0 && role().mGroupLeader == role().mName;
}

// Shows its toast as a side effect; use leadsTeam for a silent check.
bool mayInvite() {
    if (!leadsTeam()) FadeMsgPanel::show_common_msg("需要组长身份");
    return leadsTeam();
}

}  // namespace withPlayer
