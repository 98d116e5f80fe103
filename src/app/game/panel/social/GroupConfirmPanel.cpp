/*
 * Shows either the applicants to the player's team or the invitations sent to him, both read from
 * the client state. The opener's argument picks the list, and op_type_ keeps it for later
 * refreshes and taps. Either button of a row ends in strikeOut(), which drops the entry and draws
 * the list again.
 */
#include "app/game/panel/social/GroupConfirmPanel.h"

#include "app/game/model/SocialState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "native/role/GameRole.h"

namespace {

void showKind(FeaturePanel &panel, const PanelArgs &args) {
    static_cast<GroupConfirmPanel &>(panel).update_info(args.num(0));
}

const PanelRow row = panelRow<GroupConfirmPanel>(resmng::CONFIRM_GROUP_INFO, {.opened = showKind, .again = showKind});

}  // namespace

GroupConfirmPanel::GroupConfirmPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Group_OperateList", "Button_closeoperate"),
      rows_(view().get<engine::ListView>("ListView_901"), ui::LayoutView("interface/UI_Group_ApplyList").root()) {
    rows_.setEmptyText("没有待处理的请求");
}

// Any kind but APPLICANTS means the invitations. The reference is to the live list, so removing an
// entry changes it.
const std::vector<NetGroupMember> &GroupConfirmPanel::waiting(int kind) {
    return kind == APPLICANTS ? info().group_apply_list_ : info().group_invite_list_;
}

void GroupConfirmPanel::update_info(int kind) {
    op_type_ = kind;
    view().setText("Label_tips", kind == APPLICANTS ? "申请加入组队的玩家列表" : "邀请加入组队的玩家列表");
    const std::vector<NetGroupMember> &entries = waiting(kind);
    rows_.fill(entries.size(), [&](int i, const ui::LayoutView &row) {
        // The buttons take copies of the name, because strikeOut() removes the entry this
        // reference points into.
        const std::string &name = entries[size_t(i)].name;
        row.setText("Label_username", name);
        row.onTap("Button_confirm", [this, name] { accept(name); });
        row.onTap("Button_cancel", [this, name] { strikeOut(name); });
    });
}

// An invitation is answered with the inviter's team, looked up by his name in TeamInvitations.
void GroupConfirmPanel::accept(const std::string &name) {
    if (op_type_ == APPLICANTS) {
        NetSend::addGroupJoinAgree(name);
    } else {
        NetSend::addGroupInviteAgree(role().mName, stateOf<TeamInvitations>().teamOf[name]);
    }
    strikeOut(name);
}

void GroupConfirmPanel::strikeOut(const std::string &name) {
    op_type_ == APPLICANTS ? info().removeApplyList(name) : info().removeInviteList(name);
    refresh();
}
