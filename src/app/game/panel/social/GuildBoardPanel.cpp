/*
 * Runs the guild's main page, where members and applicants share one place and op_tag_ says which
 * of them is drawn. showList() switches and asks the server for the list; update_info() then draws
 * what the client state holds. Member rows come one at a time on a timer from the sorted copy in
 * members_, while applicant rows come all at once and leave their names in applicants_. Title
 * changes, expulsions and answers to applicants go out as one kind of request, and the list is
 * asked for again afterwards.
 */
#include "app/game/panel/social/GuildBoardPanel.h"

#include "app/game/model/ChatMarkup.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/GuildDialogs.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Later.h"
#include "app/ui/Question.h"
#include "app/ui/RedDots.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

// What a title change asks for; to an applicant the first two mean yes and no.
constexpr int UP = 1, DOWN = 0, OUT = -1;
// Tag of the timer that adds the next member row; genMemberList() stops it by this.
constexpr int NEXT_ROW = 7310;
constexpr double ROW_GAP = 0.1;
constexpr engine::Vec2 MENU_PLACE{100, 20};

// Unknown titles stand first, then leader, elders and members.
auto orderOf(const NetGuildMember &member) {
    constexpr int TITLES[]{GUILD_TITLE_TYPE_ADMIN, GUILD_TITLE_TYPE_ADV, GUILD_TITLE_TYPE_NORMAL};
    const int *title = std::ranges::find(TITLES, member.title);
    const int rank = title == std::end(TITLES) ? 0 : int(title - TITLES) + 1;
    // Compared from left to right: rank, online before offline, higher level first, then name. An
    // online elder of level 40 gives (2, false, -40) and stands before an offline one of level 60
    // with (2, true, -60).
    return std::tuple(rank, member.online != 1, -member.level, member.nick_name);
}

void fillPerson(const NetGuildMember &person, const ui::LayoutView &row) {
    row.setText("Label_username", person.nick_name);
    row.setText("Label_sex", getGender(person.gender).text);
    row.setText("Label_lv", std::to_string(person.level) + "级");
    row.setText("Label_job", getJob(person.job).text);
    row.setText("Label_online", UserDataInfo::getIsOnline(person.online));
    row.setColor("Label_online", engine::Layout::color(person.online == 1 ? "good" : "grey"));
}

void askForList(int kind) {
    NetSend::addGuildMemberList(role().mGuildName, kind);
}

// The list is asked for after the change, so that the rows show what the server made of it.
void changeTitle(const std::string &name, int change) {
    NetSend::addChangeGuildMemberTitle(role().mGuildName, name, change);
    askForList(LIST_TYPE_REAL_MEMBER);
}

// The red dot is counted again straight after the removal, since its count would otherwise still
// include him.
void forgetApplicant(const std::string &name) {
    info().guild_apply_list.erase(name);
    recountDot(BOTTOM_GUILD_INFO);
}

// For a menu's row: lets it act when `allowed`, else says why not.
std::function<bool()> only(bool allowed, const char *refusal) {
    // The answer is fixed when the menu is built, not when the row is tapped. The refusal is kept
    // as a bare pointer, so pass string literals, which live as long as the program.
    return [allowed, refusal] {
        if (!allowed) FadeMsgPanel::show_middle_msg(refusal);
        return allowed;
    };
}

}  // namespace

GuildBoardPanel::GuildBoardPanel(GuildPanel &window)
    : GuildPage(window, "interface/UI_GuildBoard"),
      memberView_("interface/UI_Guild_MemberBoard"),
      applyView_("interface/UI_Guild_ApplyBoard"),
      memberRows_(memberView_.get<engine::ListView>("ListView_memberlist"),
                  ui::LayoutView("interface/UI_Guild_MemberList").root()),
      applyRows_(applyView_.get<engine::ListView>("ListView_applylist"),
                 ui::LayoutView("interface/UI_Guild_ApplyList").root()),
      op_tag_(LIST_TYPE_REAL_MEMBER) {
    // Both views lie on the same spot of the panel, so just one may be visible at a time. It
    // starts with the members, in step with op_tag_.
    for (ui::LayoutView *people : {&memberView_, &applyView_})
        view().get("Panel_people")->add(people->take())->align({0, 0}, {0, 0});
    applyView_.root()->setVisible(false);
    applyRows_.setEmptyText("没有人申请加入");
    view().setText("Label_guildname", role().mGuildName);
    ui::setBadge(memberView_.get("Button_applylist"), int(info().guild_apply_list.size()));

    memberView_.onTap("Button_applylist", [this] { showList(LIST_TYPE_ENTERING_MEMBER); });
    applyView_.onTap("Button_cancel", [this] { showList(LIST_TYPE_REAL_MEMBER); });
    // Hands over applicants_ itself, which is why answerApplicants() takes its names by value.
    applyView_.onTap("Button_pass_onkey", [this] { answerApplicants(applicants_, UP); });
    applyView_.onTap("Button_cancel_onkey", [this] { answerApplicants(applicants_, DOWN); });
    view().onTap("Button_edit", [this] { openEditor(); });
    view().onTap("Button_Guildlvup", [this] { openLevelUpDialog(); });
    view().onTap("Button_quitguild", [this] { ui::confirmThen(*this, cGuildLeaveConfirm, NetSend::addLeaveGuild); });
    view().onTap("Button_warehouse", [this] { window_.showPanel(TAG_GUILD_WAREHOUSE); });
    // This button leads to the guild list; the level-up dialog is behind Button_Guildlvup.
    view().onTap("Button_lvup", [this] {
        window_.showPanel(TAG_GUILD_LIST);
        NetSend::addGuildList();
    });
}

void GuildBoardPanel::update_info() {
    update_left_info();
    op_tag_ == LIST_TYPE_REAL_MEMBER ? genMemberList() : genApplyList();
}

void GuildBoardPanel::update_left_info() {
    const NetGuild *guild = ownGuild();
    if (!guild) return;
    view().setText("Label_slogan", ChatMarkup::oneLine(guild->mDesp) + " ");
    view().setText("Label_announce", ChatMarkup::oneLine(guild->mNotice) + " ");
}

void GuildBoardPanel::showList(int kind) {
    // Set before the request goes out, because update_info() chooses by it what to draw when the
    // answer is there.
    op_tag_ = kind;
    menu_.close();
    memberView_.root()->setVisible(kind == LIST_TYPE_REAL_MEMBER);
    applyView_.root()->setVisible(kind == LIST_TYPE_ENTERING_MEMBER);
    applyView_.setActive("Button_pass_onkey", isGuildOfficer());
    applyView_.setActive("Button_cancel_onkey", isGuildOfficer());
    // Until the new list has been drawn there is nobody to answer, so the two buttons for all
    // applicants find no names.
    applicants_.clear();
    applyRows_.clear();
    askForList(kind);
}

// --- members

void GuildBoardPanel::genMemberList() {
    // A timer left from the previous drawing would go on adding rows beside the new one, so it is
    // stopped before members_ changes.
    stopByTag(NEXT_ROW);
    // A copy, because the rows are filled over many ticks and their indices must keep pointing at
    // the same people. Without a known guild the list is empty.
    members_ = ownGuild() ? ownGuild()->mRealMembers : std::vector<NetGuildMember>();
    std::ranges::sort(members_, {}, orderOf);
    // Rows already on screen are redrawn at once, so a new list doesn't build up from nothing.
    // With 3 rows present and 30 members, these 3 change now, the fourth follows immediately, and
    // the other 26 take 2.6 seconds.
    memberRows_.fill(std::min(members_.size(), size_t(memberRows_.count())),
                     [this](int i, const ui::LayoutView &row) { genMemberLabel(members_[size_t(i)], row); });
    addMemberRow();
}

// Adds one row and books the next call, until there are as many rows as members.
void GuildBoardPanel::addMemberRow() {
    const int next = memberRows_.count();
    if (size_t(next) >= members_.size()) return;
    memberRows_.fill(size_t(next) + 1, [this, next](int i, const ui::LayoutView &row) {
        // fill() goes over the earlier rows as well; they have their contents and are passed over.
        if (i == next) genMemberLabel(members_[size_t(i)], row);
    });
    ui::later(
        *this, ROW_GAP, [this] { addMemberRow(); }, NEXT_ROW);
}

void GuildBoardPanel::genMemberLabel(const NetGuildMember &member, const ui::LayoutView &row) {
    fillPerson(member, row);
    row.setText("Label_function", UserDataInfo::getGuildTitle(member.title));
    row.setColor("Label_function", engine::Layout::color(member.title >= GUILD_TITLE_TYPE_ADV ? "gold" : "text"));
    row.onTap("Button_operate", [this, member] { toggleMemberMenu(member); });
    row.setActive("Button_operate", member.nick_name != role().mName);
}

void GuildBoardPanel::toggleMemberMenu(const NetGuildMember &member) {
    // While a menu is open, a tap on any member's button only closes it; another tap opens the
    // next.
    if (menu_) return menu_.close();
    // Builds the action of a menu row: it puts the name between the two texts and asks before
    // anything is sent.
    auto asking = [this](const char *before, const char *after, int change) {
        return [=, this](const std::string &name) { confirmChange(before + name + after, name, change); };
    };
    // Only a member without office can be expelled; for others the player is told to demote them
    // first.
    const auto isOrdinary = only(member.title == GUILD_TITLE_TYPE_NORMAL, "请先将其降职");
    // The rows that ask must leave the menu open, as confirmChange() puts its question on the menu
    // and closes it after a yes.
    std::vector<PlayerMenu::Row> actions{
        {"Button_whisper", withPlayer::whisper, PlayerMenu::STAYS},
        {"Button_promotion", asking("确认将提升", "职位?", UP), PlayerMenu::STAYS},
        {"Button_demotion", asking("确认将降低", "职位?", DOWN), PlayerMenu::STAYS},
        {"Button_cession", asking("确认将会长转让给", "?", GUILD_TITLE_TYPE_ADMIN), PlayerMenu::STAYS},
        {"Button_ban", asking("确认将", "踢出行会", OUT), PlayerMenu::STAYS, isOrdinary},
        {"Button_viewother", withPlayer::view, PlayerMenu::STAYS, only(member.online == 1, "对方不在线")},
        {"Button_group", withPlayer::invite, PlayerMenu::STAYS, withPlayer::mayInvite},
    };
    menu_.open(*this, "interface/UI_Guild_MemberOperate", member.nick_name, std::move(actions)).setPosition(MENU_PLACE);
}

void GuildBoardPanel::confirmChange(const std::string &question, const std::string &name, int change) {
    ui::confirmThen(*menu_.get(), question, [this, name, change] {
        changeTitle(name, change);
        menu_.close();
        if (change == OUT) forgetApplicant(name);
    });
}

// --- applicants

void GuildBoardPanel::genApplyList() {
    const std::vector<NetGuildMember> people =
        ownGuild() ? ownGuild()->mEnteringMembers : std::vector<NetGuildMember>();
    applicants_.clear();
    applyRows_.fill(people.size(), [&](int i, const ui::LayoutView &row) {
        // The reference lasts only until applicants_ grows again, so the tap handler captures a
        // copy of the name.
        const std::string &name = applicants_.emplace_back(people[size_t(i)].nick_name);
        fillPerson(people[size_t(i)], row);
        row.onTap("Button_operate", [this, name] { toggleApplicantMenu(name); });
    });
}

void GuildBoardPanel::toggleApplicantMenu(const std::string &name) {
    if (menu_) return menu_.close();
    std::vector<PlayerMenu::Row> actions{
        {"Button_accept", [this](const std::string &who) { answerApplicants({who}, UP); }},
        {"Button_refuse", [this](const std::string &who) { answerApplicants({who}, DOWN); }},
        {"Button_whisper", withPlayer::whisper, PlayerMenu::STAYS},
    };
    menu_.open(*this, "interface/UI_Guild_ApplyOperate", name, std::move(actions)).setPosition(MENU_PLACE);
}

// An applicant is answered once: to a member the same request would mean a promotion.
void GuildBoardPanel::answerApplicants(std::vector<std::string> names, int answer) {
    for (const std::string &name : names) {
        // Erasing doubles as the test: a name no longer in the list has been answered already and
        // is skipped.
        if (!std::erase(applicants_, name)) continue;
        NetSend::addChangeGuildMemberTitle(role().mGuildName, name, answer);
        forgetApplicant(name);
    }
    askForList(LIST_TYPE_ENTERING_MEMBER);
}

// --- dialogs

void GuildBoardPanel::openEditor() {
    const NetGuild *guild = ownGuild();
    // Saving sends both texts as they stand in the fields, so the editor waits until the guild's
    // details are there.
    if (!guild || !guild->detailed) return FadeMsgPanel::show_common_msg("正在获取行会信息，请稍候");
    editor_.open(*this, [guild] { return std::make_shared<GuildEditor>(*guild); });
}

void GuildBoardPanel::openLevelUpDialog() {
    levelup_view_.open(*this, [] { return std::make_shared<GuildLevelUpDialog>(); });
}

// The slot holds a plain popup; the cast is right because only openLevelUpDialog() fills it.
void GuildBoardPanel::detailsChanged() {
    if (levelup_view_) static_cast<GuildLevelUpDialog *>(levelup_view_.get())->update();
}
