// Guilds: the list of all, and the details, people and warehouse of the own one.
#include "app/game/handler/HandlerTools.h"
#include "app/game/panel/social/GuildBoardPanel.h"
#include "app/game/panel/social/GuildListPanel.h"
#include "app/game/panel/social/GuildWareHousePanel.h"
#include "app/resmng/Constants.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int SMALLEST_GUILD = 20, SMALLEST_MEMBER = 18, SMALLEST_TEXT = 4;  // bytes

void showPage(int tag) {
    if (auto *window = findPanel<GuildPanel>()) window->showPanel(tag);
}

template <class Page>
Page *openPage() {
    auto *window = findPanel<GuildPanel>();
    return window ? window->page<Page>() : nullptr;
}

// A list that comes late leaves a member on the page that he has gone to.
void showList() {
    if (openPage<GuildListPanel>() || guildPageFor(role().mGuildTitle) == TAG_GUILD_LIST) showPage(TAG_GUILD_LIST);
}

// Wire form: text guild, int title.
void notifyGuildInfo(Packet &in) {
    std::string guild = in.read_string();
    int title = in.read_int();
    if (in.failed()) return;
    if (guild != role().mGuildName) info().guild_gongxian_ = 0;  // points that go with a guild buy nothing
    role().mGuildName = guild;
    role().mGuildTitle = title;
    updateNames(role());
    showPage(guildPageFor(title));
}

// Wire form: uint actor, text guild, int title.
void notifyGhostGuildInfo(Packet &in) {
    auto ghost = actor(in.read_uint());
    std::string guild = in.read_string();
    int title = in.read_int();
    if (in.failed() || !ghost) return;
    ghost->mGuildName = guild;
    ghost->mGuildTitle = title;
    ghost->updateName();
}

// --- the list

// Wire form: text name, int members, text slogan, int the leader's level, int 1 when the character has applied.
NetGuild readEntry(Packet &in) {
    NetGuild guild;
    guild.mName = in.read_string();
    guild.mMemberNumber = in.read_int();
    guild.mDesp = in.read_string();
    guild.mMasterLevel = in.read_int();
    guild.mEntering = in.read_int();
    return guild;
}

// Wire form: int count, the entries.
void resListGuild(Packet &in) {
    std::map<std::string, NetGuild> guilds;
    for (int left = in.readCount(SMALLEST_GUILD); left > 0; --left) {
        NetGuild guild = readEntry(in);
        guilds[guild.mName] = guild;
    }
    if (in.failed()) return;
    info().guild_list_ = std::move(guilds);
    showList();
}

void notifyListGuildItem(Packet &in) {
    NetGuild guild = readEntry(in);
    if (!in.failed()) info().guild_list_[guild.mName] = guild;
}

// --- the own guild

// Wire form: text name; int level, build points, those of the next level, most members, members; text slogan, notice.
void resGetGuildInfo(Packet &in) {
    static constexpr int NetGuild::*FIELDS[]{&NetGuild::mLevel, &NetGuild::mBuild, &NetGuild::mNextLvNeed,
                                             &NetGuild::mMax, &NetGuild::mMemberNumber};
    std::string name = in.read_string();
    auto values = readInts<std::size(FIELDS)>(in);
    std::string slogan = in.read_string(), notice = in.read_string();
    if (in.failed()) return;

    NetGuild &guild = info().guild_list_[name];
    assign(guild, FIELDS, values);
    guild.mName = name;
    guild.mDesp = slogan;
    guild.mNotice = notice;
    guild.detailed = true;
    if (auto *board = openPage<GuildBoardPanel>()) board->detailsChanged();
}

// Wire form: text name; short title, online, gender, job, level; int last seen.
NetGuildMember readMember(Packet &in) {
    NetGuildMember member;
    member.nick_name = in.read_string();
    for (int *field : {&member.title, &member.online, &member.gender, &member.job, &member.level})
        *field = in.read_short();
    member.lasttime = in.read_int();
    return member;
}

// Wire form: text guild, int kind of list, int count, the people.
void resListGuildMember(Packet &in) {
    std::string name = in.read_string();
    const int kind = in.read_int();
    std::map<std::string, NetGuildMember> byName;
    for (int left = in.readCount(SMALLEST_MEMBER); left > 0; --left) {
        NetGuildMember member = readMember(in);
        byName[member.nick_name] = member;
    }
    if (in.failed()) return;

    std::vector<NetGuildMember> people;
    for (const auto &[key, member] : byName) people.push_back(member);
    if (auto guild = info().guild_list_.find(name); guild != info().guild_list_.end()) {
        if (kind == LIST_TYPE_REAL_MEMBER) guild->second.mRealMembers = people;
        if (kind == LIST_TYPE_ENTERING_MEMBER) guild->second.mEnteringMembers = people;
    }
    if (auto *window = findPanel<GuildPanel>()) window->updatePanel(TAG_GUILD_POST);
}

// --- the warehouse

// Wire form: int unused, own contribution, build points, those of the next level, unused.
void notifyGuildGongxian(Packet &in) {
    const auto [first, points, build, nextNeed, last] = readInts<5>(in);
    if (in.failed()) return;
    const int64_t before = std::exchange(info().guild_gongxian_, points);
    if (before > 0 && points < before)
        FadeMsgPanel::show_common_msg("兑换成功,花费" + std::to_string(before - points) + "点贡献值");
    if (NetGuild *guild = ownGuild()) {
        guild->mBuild = build;
        guild->mNextLvNeed = nextNeed;
    }
    if (auto *warehouse = openPage<GuildWareHousePanel>()) warehouse->updateData();
}

// Wire form: int page, pieces in the whole warehouse.
void notifyGuildCangkuEnd(Packet &in) {
    const auto [page, total] = readInts<2>(in);
    if (in.failed()) return;
    if (page > 0) info().guild_cur_page_ = page;
    info().guild_total_num_ = total;
    if (auto *warehouse = openPage<GuildWareHousePanel>()) warehouse->updateData2(page);
}

// Wire form: int count, so many texts.
void notifyGuildCangkuLog(Packet &in) {
    std::vector<std::string> log;
    for (int left = in.readCount(SMALLEST_TEXT); left > 0; --left) log.push_back(in.read_string());
    if (in.failed()) return;
    info().guild_log_tbl_ = std::move(log);
    if (auto *warehouse = openPage<GuildWareHousePanel>()) warehouse->updateData3();
}

const Handlers rows{
    {cNotifyGuildInfo, notifyGuildInfo},
    {cNotifyGhostGuildInfo, notifyGhostGuildInfo},
    {cResListGuild, resListGuild},
    {cNotifyListGuildBegin, [](Packet &) { info().guild_list_.clear(); }},
    {cNotifyListGuildItem, notifyListGuildItem},
    {cNotifyListGuildEnd, [](Packet &) { showList(); }},
    {cResGetGuildInfo, resGetGuildInfo},
    {cResListGuildMember, resListGuildMember},
    {cNotifyGuildGongxian, notifyGuildGongxian},
    {cNotifyGuildCangkuEnd, notifyGuildCangkuEnd},
    {cNotifyGuildCangkuLog, notifyGuildCangkuLog},
};

}  // namespace

}  // namespace GameClient
