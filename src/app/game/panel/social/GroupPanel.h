// The team window: on the left who is near, as captains or other players; on the right one's own team. The server
// decides everything.
#pragma once

#include <string>
#include <vector>

#include "app/game/panel/social/PlayerMenu.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/Pager.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

class AliveGhost;
struct NetGroupMember;

class GroupPanel : public FeaturePanel {
public:
    explicit GroupPanel(CloseCallback close);

    void onEnter() override;
    void onExit() override;
    void show() override;
    // Redraws the own team, and the states of those who are near. Who is near is read anew when the player turns the
    // page.
    void refresh() override;

private:
    struct NearPlayer {
        explicit NearPlayer(const AliveGhost &ghost);
        bool operator==(const NearPlayer &) const = default;

        std::string name;
        int level, job;
        int team, members, mostMembers;
        bool captain;
    };

    void update_info();
    void setStateButtons();
    void update_member();
    void genMemberLabel(const NetGroupMember &member, const ui::LayoutView &row, bool captain);
    void click_btn(const std::string &member);

    void updateNearPlayer();
    void updateNearStates();
    void fillLeftList();
    void updateLeftList(bool force, int page);
    void createLeftItem(const NearPlayer &player, const ui::LayoutView &row);
    void onShowOp(const NearPlayer &player);

    ui::TabGroup tabs_;
    ui::Pager pager_{5};
    ui::RowList near_;
    std::vector<NearPlayer> player_list;
    bool is_need_fresh = false;
    std::vector<std::string> drawn_;    // the captain, then the members
    PlayerMenu nearMenu_, memberMenu_;  // a touch beside the first closes it
    int observer_ = 0;
};
