/*
 * Draws the team window in two halves that are fed in different ways. The left half works on
 * player_list, a snapshot of the ghosts nearby, which the chosen tab filters and the pager cuts
 * into pages. The right half reads the team straight from the client state and rebuilds its rows
 * only when drawn_ shows a difference. Buttons and menus merely send requests, and refresh()
 * brings the outcome to the screen. The first show() must select a tab, since that is what fills
 * the left list.
 */
#include "app/game/panel/social/GroupPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "engine/core/Engine.h"
#include "engine/scene/Touch.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"

using namespace resmng;

namespace {

// Index of the tab that the constructor adds first; the order of the two add() calls must agree
// with it.
constexpr int CAPTAINS = 0;

bool isCaptain() {
    return role().mGroupLeader == role().mName;
}

// Asked when the row of the member menu is tapped, so it goes by who leads at that moment, and it
// tells the player why nothing happens.
bool mayHandOver() {
    if (!isCaptain()) FadeMsgPanel::show_common_msg("需要队长权限");
    return isCaptain();
}

// A member whose state is 0 gets the offline text in place of his job. update_member() compares
// this text too, so going offline or coming back redraws the rows.
std::string jobOf(const NetGroupMember &member) {
    constexpr int AWAY = 0;
    return member.state == AWAY ? cGroupOffline : getJob(member.job).text;
}

const PanelRow row = panelRow<GroupPanel>(BOTTOM_GROUP_INFO);

}  // namespace

GroupPanel::GroupPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_GroupBoard", "Button_closegroup"),
      near_(view().get<engine::ListView>("ListView_list"),
            ui::LayoutView("interface/UI_GroupBoard_PlayerList").root()) {
    tabs_.add(view().get("Button_leader"), "captains");
    tabs_.add(view().get("Button_player"), "players");
    // The empty text is set before the list is filled, so an empty result already speaks of the
    // right tab. A change of tab always reads the ghosts anew and starts at page 1.
    tabs_.onSelect([this](int tab) {
        near_.setEmptyText(tab == CAPTAINS ? "附近没有队伍" : "附近没有其他玩家");
        updateLeftList(true, 1);
    });
    pager_.wire(view(), "Button_p", "Button_n", "Label_page", nullptr);
    view().onTap("Button_p", [this] { updateLeftList(false, pager_.page() - 1); });
    view().onTap("Button_n", [this] { updateLeftList(false, pager_.page() + 1); });

    view().onTap("Button_crgroup", [] { NetSend::addGroupCreate(); });
    view().onTap("Button_leavegroup", NetSend::addGroupLeave);
    // Both buttons send the same request, which names no mode. setStateButtons() leaves just one
    // of them active, the one for the mode not in force.
    view().onTap("Button_freeget", NetSend::addGroupPickMode);
    view().onTap("Button_ownget", NetSend::addGroupPickMode);
    auto *refuse = view().get<engine::CheckBox>("CheckBox_refuse");
    // The box gets its state before the handler is attached, so this first setting can't be taken
    // for the player's choice.
    refuse->setSelected(REFUSE_GROUP);
    refuse->onChange(setGroupRefuse);
    update_info();
}

// Whoever takes the touch.
void GroupPanel::onEnter() {
    // Closes the menu of a near player when a touch starts outside it. The observer holds this
    // panel, so onExit() must end it.
    observer_ = engine::Engine::get().touches().observe([this](const engine::Touch &touch) {
        if (const engine::Node *menu = nearMenu_.get(); menu && !menu->screenArea().contains(touch.start))
            nearMenu_.close();
    });
}

void GroupPanel::onExit() {
    engine::Engine::get().touches().stopObserving(observer_);
}

void GroupPanel::show() {
    // Selecting runs the handler from the constructor and so fills the list. When the window is
    // shown again, the chosen tab and page stay.
    if (tabs_.selected() < 0) tabs_.select(CAPTAINS);
    showGuide(BOTTOM_GROUP_INFO);
}

// Rows on the left keep their places here. The flag makes the next turn of the page collect the
// ghosts again.
void GroupPanel::refresh() {
    is_need_fresh = true;
    update_info();
    updateNearStates();
}

// --- the own team

void GroupPanel::update_info() {
    setStateButtons();
    update_member();
}

void GroupPanel::setStateButtons() {
    // Pick mode 0 is free for all; then the button for own pickup is offered, and the other way
    // round.
    const bool inTeam = !info().group_member_list_.empty(), free = role().mGroupPickMode == 0;
    view().setActive("Button_leavegroup", inTeam);
    view().setActive("Button_crgroup", !inTeam);
    view().setVisible("Label_none", !inTeam);
    view().setActive("Button_ownget", free);
    view().setActive("Button_freeget", !free);
    view().setText("Label_get_tips", free ? "当前为自由拾取模式" : "当前为个人拾取模式");
}

// Health is told every second of a fight: the rows stay under the finger unless the team has changed.
void GroupPanel::update_member() {
    // The leader comes first in the key, because a new leader changes both the row layouts and who
    // may see the ban buttons. Even without a team the key has this one element, so the first call
    // differs from the empty drawn_ and clears the list.
    std::vector<std::string> names{role().mGroupLeader};
    for (const NetGroupMember &member : info().group_member_list_) names.push_back(member.name + jobOf(member));
    // Stores the new key and compares it with the old one in a single step. What isn't in the key,
    // such as health, causes no redraw; anything new that a row shows must be added to it.
    if (std::exchange(drawn_, names) == names) return;

    auto *list = view().get<engine::ListView>("ListView_901");
    list->clear();
    for (const NetGroupMember &member : info().group_member_list_) {
        const bool captain = member.name == role().mGroupLeader;
        ui::LayoutView row(captain ? "interface/UI_GroupList_Captain" : "interface/UI_GroupList_Partner");
        genMemberLabel(member, row, captain);
        list->append(row.take());
    }
}

void GroupPanel::genMemberLabel(const NetGroupMember &member, const ui::LayoutView &row, bool captain) {
    row.setText("Label_username", member.name);
    row.setText("Label_job", jobOf(member));
    row.onTap("Button_choice", [this, name = member.name] { click_btn(name); });
    // The captain's row has no use for a ban button; in the other rows it is active only when the
    // player himself leads.
    if (captain) return;
    row.onTap("Button_ban", [name = member.name] { NetSend::addGroupKickMember(name); });
    row.setActive("Button_ban", isCaptain());
}

void GroupPanel::click_btn(const std::string &member) {
    // No menu opens for the player's own row, nor while another member's menu is still open.
    if (member == role().mName || memberMenu_) return;
    auto unfinished = [](const std::string &) { FadeMsgPanel::show_middle_msg("开发中"); };
    memberMenu_.open(*this, "interface/UI_Group_Operate", member,
                     {{"Button_whisper", unfinished, PlayerMenu::STAYS},
                      {"Button_leader", NetSend::addGroupSetLeader, PlayerMenu::STAYS, mayHandOver},
                      {"Button_viewother", withPlayer::view, PlayerMenu::STAYS},
                      {"Button_friend", withPlayer::befriend, PlayerMenu::STAYS},
                      {"Button_trade", withPlayer::trade, PlayerMenu::STAYS}});
}

// --- who is near

GroupPanel::NearPlayer::NearPlayer(const AliveGhost &ghost)
    : name(ghost.mName),
      level(ghost.mLevel),
      job(ghost.mGhostJob),
      team(ghost.mGroupID),
      members(ghost.mGroupNum),
      mostMembers(ghost.mGroupMaxNum),
      captain(ghost.mGroupID > 0 && ghost.mGroupLeader == ghost.mName) {}

void GroupPanel::updateNearPlayer() {
    player_list.clear();
    for (const auto &ghost : info().getGhostManager().getGhostPlayerList()) {
        if (ghost->mType != GHOST_TYPE_PLAYER) continue;
        const NearPlayer player(*ghost);
        // One comparison serves both tabs: captains pass on the first, everybody else on the
        // second, whether in a team or not.
        if (player.captain == (tabs_.selected() == CAPTAINS)) player_list.push_back(player);
    }
}

// Who has joined a team says so in his row, which stays where it is.
void GroupPanel::updateNearStates() {
    // The copy lets the lists be compared field by field afterwards, so the rows are redrawn only
    // if something changed. A player whose ghost is gone keeps his last known values. One who has
    // become captain stays in the list he was in until the ghosts are collected again.
    const std::vector<NearPlayer> before = player_list;
    for (NearPlayer &player : player_list)
        if (auto ghost = info().getGhostManager().getGhostByName(player.name)) player = NearPlayer(*ghost);
    if (player_list != before) fillLeftList();
}

// The menu closes first, as the row it belongs to may be about to change. With force the ghosts
// are collected at once; a turn of the page does so only after a refresh.
void GroupPanel::updateLeftList(bool force, int page) {
    nearMenu_.close();
    if (force || is_need_fresh) updateNearPlayer();
    pager_.setEntries(player_list.size());
    pager_.setPage(page);
    fillLeftList();
}

void GroupPanel::fillLeftList() {
    near_.fill(pager_.shown(), [this](int i, const ui::LayoutView &row) {
        // i counts from the top of the page, and pager_.first() turns it into a place in
        // player_list.
        createLeftItem(player_list[pager_.first() + size_t(i)], row);
    });
}

void GroupPanel::createLeftItem(const NearPlayer &player, const ui::LayoutView &row) {
    const std::string size = "(" + std::to_string(player.members) + "/" + std::to_string(player.mostMembers) + ")";
    row.setText("Label_name", player.name);
    row.setText("Label_lv", player.level);
    row.setText("Label_job", getJob(player.job).text);
    // A captain with 3 of 10 members reads "队长(3/10)", another member of that team "已组队(3/10)".
    // With a team number of 0 or less the counts are left out.
    row.setText("Label_state", player.team <= 0 ? "未组队" : (player.captain ? "队长" : "已组队") + size);
    row.setColor("Label_state", engine::Layout::color(player.team <= 0 ? "good" : "gold"));
    // The tap keeps its own copy of the player, because player_list is cleared and filled again.
    row.onTap("Button_touch", [this, player] { onShowOp(player); });
}

void GroupPanel::onShowOp(const NearPlayer &player) {
    // Applying goes by team number, so the name the menu passes is ignored. It is the number from
    // when the row was drawn.
    auto apply = [team = player.team](const std::string &) { NetSend::addGroupJoin(team); };
    nearMenu_.open(*this, "interface/UI_Group_OtherInfo", player.name,
                   {{"Button_trade", withPlayer::trade},
                    {"Button_viewother", withPlayer::view},
                    {"Button_group", withPlayer::invite},
                    {"Button_whisper", withPlayer::whisper},
                    {"Button_applygroup", apply},
                    {"Button_friendadd", withPlayer::befriend}});
}
