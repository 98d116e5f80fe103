// The main character's team and guild, and the records that come with it into the world: inner power, skill wheel, the
// next online gift.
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
    role.updateName();
    info().getGhostManager().updateAllPlayerName();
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
    role.updateName();
    info().getGhostManager().updateAllPlayerName();
    refreshPanel(BOTTOM_GUILD_INFO);
}

// Wire form: int level, points, count; each: 16 ints and a text, as in NetXinFa.
void notifyXinFaList(Packet &in) {
    static constexpr int NetXinFa::*FIELDS[] = {
        &NetXinFa::mLevel,  &NetXinFa::mAC,        &NetXinFa::mACmax,     &NetXinFa::mMAC,
        &NetXinFa::mMACmax, &NetXinFa::mDC,        &NetXinFa::mDCmax,     &NetXinFa::mMC,
        &NetXinFa::mMCmax,  &NetXinFa::mSC,        &NetXinFa::mSCmax,     &NetXinFa::mHpmax,
        &NetXinFa::mXishou, &NetXinFa::mNeedLevel, &NetXinFa::mNeedXinfa, &NetXinFa::mNeedMoney};
    int level = in.read_int(), points = in.read_int();
    std::vector<NetXinFa> list;
    for (int left = in.readCount(17 * 4); left > 0; --left) {
        NetXinFa &entry = list.emplace_back();
        for (int NetXinFa::*field : FIELDS) entry.*field = in.read_int();
        entry.mDesp = in.read_string();
    }
    if (in.failed()) return;
    GameRole &role = info().getMainRole();
    role.mXinfaLevel = level, role.mXinfaPoint = points;
    for (const NetXinFa &entry : list) role.insertXinfaList(entry);
}

// Wire form: int count; each: int slot, kind, parameter.
void notLoadShortcut(Packet &in) {
    std::vector<ShortCut> cuts;
    for (int left = in.readCount(12); left > 0; --left)
        cuts.push_back({in.read_int(), in.read_int(), in.read_int(), 1});
    if (in.failed()) return;
    for (const ShortCut &cut : cuts) info().getMainRole().replaceShortCut(cut, cut.cut_id);
}

// Wire form: int seconds, text.
void notifyCountDown(Packet &in) {
    int seconds = in.read_int();
    std::string text = in.read_string();
    if (in.failed()) return;
    info().count_down_delay_ = std::max(seconds, 0);
    info().count_down_msg_ = text;
    hud(&GameUILayer::startGiftTime);
    updateNtips(GIFT_INFO_BTN);
}

const Handlers rows{
    {cNotifyGroupInfoChange, notifyGroupInfoChange},
    {cNotifyGuildInfo, notifyGuildInfo},
    {cNotifyXinFaList, notifyXinFaList},
    {cNotLoadShortcut, notLoadShortcut},
    {cNotifyCountDown, notifyCountDown},
};

}  // namespace

}  // namespace GameClient
