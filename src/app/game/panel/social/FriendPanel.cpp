/*
 * Shows the player's relations in three tabs, for enemies, friends and the blacklist, and offers a
 * menu of actions on each entry. The constructor asks the server for a fresh list and meanwhile
 * draws what UserDataInfo holds. update() filters that one list by the selected tab's relation and
 * puts those online first. Showing the enemies also marks the new ones as seen. The menu's target
 * is kept in chosen_, by which createItem() highlights its button.
 */
#include "app/game/panel/social/FriendPanel.h"

#include "app/game/model/SocialState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/RoleNames.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "app/ui/RedDots.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TextField.h"

using namespace resmng;

namespace {

struct Tab {
    const char *button;
    Relation relation;
    const char *moveHere;  // the menu's button on the other tabs
    const char *empty;
};
constexpr Tab TABS[]{
    {"Button_enemylist", RELATION_ENEMY, "Button_toenemy", "你还没有仇人"},
    {"Button_firendlist", RELATION_FRIEND, "Button_tofriend", "还没有好友，在下方输入名字添加吧"},
    {"Button_blacklist", RELATION_BLACKLIST, "Button_toblack", "黑名单是空的"},
};
// Places in TABS, which must change along with its order; the guide's steps follow that order too.
constexpr int ENEMIES = 0, FRIENDS = 1;

bool isOnline(const Friend &entry) {
    return entry.online_state == 1;
}

const PanelRow row = panelRow<FriendPanel>(BOTTOM_FRIEND_INFO);

}  // namespace

FriendPanel::FriendPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_FriendBoard", "Button_closefriend"),
      rows_(view().get<engine::ListView>("ListView_playerlist"), ui::LayoutView("interface/UI_Friend_List").root()) {
    for (const Tab &tab : TABS) tabs_.add(view().get(tab.button), tab.button);
    // Marks the tab while there are enemies the player hasn't seen; update() empties their list
    // once it shows them.
    tabs_.setNew(ENEMIES, !info().new_enemy_list.empty());
    tabs_.onSelect([this](int tab) {
        // The menu's actions were chosen for the former tab, so it can't stay open over another.
        menu_.close();
        rows_.setEmptyText(TABS[tab].empty);
        update(ui::ScrollPlace::Top);
        if (onStage()) showGuide();
    });
    view().onTap("Button_find", [this] { addByName(); });
    NetSend::freshFriend();
    // Comes last, because the selection runs the handler above, which makes the first fill.
    tabs_.select(FRIENDS);
}

void FriendPanel::showGuide() const {
    resmng::showGuide(BOTTOM_FRIEND_INFO, tabs_.selected() + 1);
}

void FriendPanel::update(ui::ScrollPlace place) {
    std::vector<Friend> entries;
    for (const auto &[name, entry] : info().friend_list)
        if (entry.title == TABS[tabs_.selected()].relation) entries.push_back(entry);
    // Those online move to the front, and both groups keep their order: A off, B on, C off, D on
    // becomes B, D, A, C.
    std::stable_partition(entries.begin(), entries.end(), isOnline);
    rows_.fill(
        entries.size(), [&](int i, const ui::LayoutView &row) { createItem(entries[size_t(i)], row); }, place);

    if (tabs_.selected() != ENEMIES) return;
    // The enemies are on view now, so none is new any longer; the dot is counted after the list is
    // emptied, or it would still include them.
    info().new_enemy_list.clear();
    recountDot(BOTTOM_FRIEND_INFO);
}

void FriendPanel::createItem(const Friend &entry, const ui::LayoutView &row) {
    row.setText("Label_username", entry.name);
    row.setText("Label_online", isOnline(entry) ? cGroupOnline : cGroupOffline);
    row.setColor("Label_online", engine::Layout::color(isOnline(entry) ? "good" : "grey"));
    row.get("Button_listoperate")->setFocused(entry.name == chosen_);
    // The handler keeps the name by value, since the entries are local to update() and gone by the
    // time of a tap.
    row.onTap("Button_listoperate", [this, name = entry.name] { showOperate(name); });
}

void FriendPanel::showOperate(const std::string &name) {
    std::vector<PlayerMenu::Row> actions{{"Button_viewother", withPlayer::view},
                                         {"Button_whisper", withPlayer::whisper},
                                         {"Button_delete", withPlayer::relate(RELATION_NONE)}};
    // Offers a move to the two relations other than the current tab's, while deletion sets
    // RELATION_NONE.
    for (const Tab &other : TABS)
        if (&other != &TABS[tabs_.selected()]) actions.push_back({other.moveHere, withPlayer::relate(other.relation)});
    menu_.open(*this, "interface/UI_Friend_Operate", name, std::move(actions));
    chosen_ = name;
    // Redraws the rows, so that the highlight moves to the newly chosen one.
    refreshPanel(BOTTOM_FRIEND_INFO);
}

void FriendPanel::addByName() {
    // Trimming makes a name of nothing but blanks count as empty, which brings the message instead
    // of a request.
    const std::string name = trimmed(view().get<engine::TextField>("TextField_984")->text());
    if (name.empty()) return FadeMsgPanel::show_common_msg("您还未输入玩家信息");
    withPlayer::befriend(name);
}
