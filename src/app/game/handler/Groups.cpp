// The main character's team, and who wants to be in one with it.
#include "app/game/handler/HandlerTools.h"
#include "app/game/main/RequestNotices.h"
#include "app/game/model/SocialState.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

// They ask the leader alone.
void forgetApplicants() {
    info().group_apply_list_.clear();
    refreshPanel(CONFIRM_GROUP_INFO);
    if (auto *notices = hudPart<RequestNotices>()) notices->showGroupInfo();
}

// Wire form: int group id, pick mode; text group, leader; int count; each: text name, int job.
void notifyGroupInfoChange(Packet &in) {
    int id = in.read_int(), pickMode = in.read_int();
    std::string name = in.read_string(), leader = in.read_string();
    std::vector<NetGroupMember> members;
    for (int left = in.readCount(8); left > 0; --left) {
        NetGroupMember member;
        member.name = in.read_string();
        member.job = in.read_int();
        members.push_back(std::move(member));
    }
    if (in.failed()) return;

    // Who was in the team before keeps health and state.
    for (NetGroupMember &member : members)
        for (const NetGroupMember &known : info().group_member_list_)
            if (known.name == member.name) {
                member.hp = known.hp;
                member.mp = known.mp;
                member.state = known.state;
            }
    info().group_member_list_ = std::move(members);

    GameRole &role = info().getMainRole();
    role.mGroupID = id;
    role.mGroupPickMode = pickMode;
    role.mGroupName = name;
    role.mGroupLeader = leader;
    updateNames(role);
    if (leader != role.mName) forgetApplicants();
    refreshPanel(BOTTOM_GROUP_INFO);
    if (auto *tracker = hudPart<MainTaskPanel>()) tracker->updateTeamBoard();
}

// Wire form: int team, count; each, in the order of the members: int state, HP, MP.
void notifyGroupState(Packet &in) {
    static constexpr int NetGroupMember::*FIELDS[]{&NetGroupMember::state, &NetGroupMember::hp, &NetGroupMember::mp};
    const int id = in.read_int();
    std::vector<std::array<int, std::size(FIELDS)>> states;
    for (int left = in.readCount(12); left > 0; --left) states.push_back(readInts<std::size(FIELDS)>(in));
    if (in.failed()) return;

    role().mGroupID = id;
    std::vector<NetGroupMember> &members = info().group_member_list_;
    for (size_t i = 0; i < std::min(states.size(), members.size()); ++i) assign(members[i], FIELDS, states[i]);
    refreshPanel(BOTTOM_GROUP_INFO);
    if (auto *tracker = hudPart<MainTaskPanel>()) tracker->updateTeamBoard();
}

void addRequest(std::vector<NetGroupMember> &list, const std::string &name) {
    if (std::ranges::count(list, name, &NetGroupMember::name) == 0) list.push_back({name});
    refreshPanel(CONFIRM_GROUP_INFO);
    if (REFUSE_GROUP) return FadeMsgPanel::show_common_msg("组队被自动拒绝，可在组队面板设置");
    if (auto *notices = hudPart<RequestNotices>()) notices->showGroupInfo();
}

// Wire form: text applicant.
void notifyJoinGroupToLeader(Packet &in) {
    std::string name = in.read_string();
    if (in.failed()) return;
    if (!REFUSE_GROUP) FadeMsgPanel::show_common_msg(name + cJoinGroupToLeader);
    addRequest(info().group_apply_list_, name);
}

// Wire form: text captain, int team.
void notifyInviteGroupToMember(Packet &in) {
    std::string captain = in.read_string();
    const int team = in.read_int();
    if (in.failed()) return;
    stateOf<TeamInvitations>().teamOf[captain] = team;
    FadeMsgPanel::show_common_msg(captain + cInviteGroupToMemberMsg);
    addRequest(info().group_invite_list_, captain);
}

const Handlers rows{
    {cNotifyGroupInfoChange, notifyGroupInfoChange},
    {cNotifyGroupState, notifyGroupState},
    {cNotifyJoinGroupToLeader, notifyJoinGroupToLeader},
    {cNotifyInviteGroupToMember, notifyInviteGroupToMember},
};

}  // namespace

}  // namespace GameClient
