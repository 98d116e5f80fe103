// The main character's team and guild.
#include "app/game/handler/HandlerTools.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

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
            if (known.name == member.name) member.hp = known.hp, member.mp = known.mp, member.state = known.state;
    info().group_member_list_ = std::move(members);

    GameRole &role = info().getMainRole();
    role.mGroupID = id, role.mGroupPickMode = pickMode, role.mGroupName = name, role.mGroupLeader = leader;
    updateNames(role);
    refreshPanel(BOTTOM_GROUP_INFO);
    hud(&GameUILayer::updateTeamBoard);
}

// Wire form: text guild, int title.
void notifyGuildInfo(Packet &in) {
    std::string guild = in.read_string();
    int title = in.read_int();
    if (in.failed()) return;
    GameRole &role = info().getMainRole();
    role.mGuildName = guild, role.mGuildTitle = title;
    updateNames(role);
    refreshPanel(BOTTOM_GUILD_INFO);
}

const Handlers rows{
    {cNotifyGroupInfoChange, notifyGroupInfoChange},
    {cNotifyGuildInfo, notifyGuildInfo},
};

}  // namespace

}  // namespace GameClient
