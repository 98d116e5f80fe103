// The guild window's page for members: slogan and notice at the left, members or applicants at the right. Nearly every
// action is offered to everybody; the server refuses, and the next list shows what has come of it.
#pragma once

#include <string>
#include <vector>

#include "app/game/model/NetGuildMember.h"
#include "app/game/panel/social/GuildPanel.h"
#include "app/game/panel/social/PlayerMenu.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class GuildBoardPanel : public GuildPage {
public:
    explicit GuildBoardPanel(GuildPanel &window);

    void update_info() override;
    void detailsChanged();  // for the level-up dialog, when it is open

private:
    void update_left_info();
    void showList(int kind);

    void genMemberList();
    void addMemberRow();
    void genMemberLabel(const NetGuildMember &member, const ui::LayoutView &row);
    void toggleMemberMenu(const NetGuildMember &member);
    void confirmChange(const std::string &question, const std::string &name, int change);

    void genApplyList();
    void toggleApplicantMenu(const std::string &name);
    void answerApplicants(std::vector<std::string> names, int answer);

    void openEditor();
    void openLevelUpDialog();

    ui::LayoutView memberView_, applyView_;
    ui::RowList memberRows_, applyRows_;
    std::vector<NetGuildMember> members_;  // in the order of their rows, which come one by one
    std::vector<std::string> applicants_;
    int op_tag_;  // the list that shows: resmng::LIST_TYPE_...
    PlayerMenu menu_;
    ui::PopupSlot editor_, levelup_view_;
};
