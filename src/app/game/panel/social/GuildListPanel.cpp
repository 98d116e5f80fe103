/*
 * Shows all known guilds five to a page and lets the player apply, withdraw, or found a guild of
 * his own. update_info() sorts and cuts the list afresh from the client state each time, so
 * turning a page only moves cur_page_ and calls it. Someone already in a guild sees the same page,
 * but the founding button takes him back to his board.
 */
#include "app/game/panel/social/GuildListPanel.h"

#include "app/game/data/GuildFounding.h"
#include "app/game/model/ChatMarkup.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/RoleNames.h"
#include "app/ui/Amounts.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "engine/ui/TextField.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

// The refusal speaks of six Chinese characters, so each of them counts as two towards the 12.
constexpr int PER_PAGE = 5, WIDEST_NAME = 12;
constexpr engine::Color APPLY{0, 255, 0, 255}, TAKE_BACK{214, 197, 117, 255};

bool isMember() {
    return guildPageFor(role().mGuildTitle) == TAG_GUILD_POST;
}

// A member has come from his board.
const char *createCaption() {
    return isMember() ? "返回" : "创建行会";
}

void genGuildItem(const NetGuild &guild, const ui::LayoutView &row) {
    const bool applied = guild.mEntering != 0;
    row.setText("Label_guildname", guild.mName);
    row.setText("Label_slogan", ChatMarkup::oneLine(guild.mDesp));
    row.setText("Label_21699", applied ? "取消申请" : "申请入会");
    row.setColor("Label_21699", applied ? TAKE_BACK : APPLY);
    // One button both applies and withdraws: the flag tells the request which, as of when the row
    // was drawn. The name is copied, so the tap doesn't depend on the guild's entry.
    row.onTap("Button_apply", [name = guild.mName, applied] { NetSend::addGuildJoin(name, applied); });
}

}  // namespace

GuildListPanel::GuildListPanel(GuildPanel &window)
    : GuildPage(window, "interface/UI_Guild_Apply", "Button_21685"),
      rows_(view().get<engine::ListView>("ListView_guildlist"), ui::LayoutView("interface/UI_Guild_GuildList").root()) {
    view().onQuietTap("Button_prev", [this] { turn(-1); });
    view().onQuietTap("Button_Next", [this] { turn(1); });
    view().onTap("Button_crguild", [this] {
        // Membership is checked at the tap, as it may have changed since the page was built.
        if (isMember()) return window_.showBoard();
        founding_.open(*this, [this] { return makeFoundingDialog(); });
    });
    view().setText("Label_21691", createCaption());
}

void GuildListPanel::turn(int step) {
    // At the first or last page nothing happens, which keeps cur_page_ in range without clamping
    // it here.
    if (step < 0 ? cur_page_ <= 1 : cur_page_ >= total_page_) return;
    cur_page_ += step;
    update_info();
}

void GuildListPanel::update_info() {
    std::vector<const NetGuild *> guilds;
    for (const auto &[name, guild] : info().guild_list_) guilds.push_back(&guild);
    // Highest master level first; guilds with equal levels keep the order of guild_list_. The
    // pointers are used only during this call.
    std::ranges::stable_sort(guilds, std::greater(), &NetGuild::mMasterLevel);

    const int count = int(guilds.size());
    // Rounds up: 11 guilds give (11 + 4) / 5 = 3 pages. The third starts at index 10 and has one
    // row.
    total_page_ = (count + PER_PAGE - 1) / PER_PAGE;
    cur_page_ = std::min(cur_page_, std::max(total_page_, 1));  // the list may have shrunk
    const int first = (cur_page_ - 1) * PER_PAGE;
    rows_.setEmptyText("还没有行会");
    rows_.fill(size_t(std::clamp(count - first, 0, PER_PAGE)),
               [&](int i, const ui::LayoutView &row) { genGuildItem(*guilds[size_t(first + i)], row); });
    view().setText("label_num", std::to_string(cur_page_) + "/" + std::to_string(total_page_));
    view().setBright("Button_prev", cur_page_ > 1);
    view().setBright("Button_Next", cur_page_ < total_page_);
    view().setText("Label_21691", createCaption());
}

std::shared_ptr<ui::Popup> GuildListPanel::makeFoundingDialog() {
    auto dialog =
        std::make_shared<ui::Popup>("interface/UI_Guild_Create", ui::Popup::Outside::Nothing, "Button_cancel");
    ui::costLabel(dialog->view().get<engine::Label>("Label_cost"), data::GUILD_PRICE, role().mGameMoney);
    ui::onPay(dialog->view(), "Button_accept",
              [this, field = dialog->view().get<engine::TextField>("TextField_guildname")] {
                  // The trimmed name is the one both checked and sent, so blanks around it neither
                  // count nor reach the server.
                  const std::string name = trimmed(field->text());
                  if (const char *refusal = whyNoGuildName(name)) return FadeMsgPanel::show_common_msg(refusal);
                  NetSend::addGuildCreate(name);
                  // The list is asked for under the typed name, since the role may not carry the
                  // new guild's name yet.
                  NetSend::addGuildMemberList(name, LIST_TYPE_REAL_MEMBER);
                  founding_.close();
              });
    return dialog;
}

// Returns the text to show, or null when the name will do. The first failing test decides: empty,
// then too wide, then illegal characters.
const char *whyNoGuildName(std::string_view name) {
    if (name.empty()) return "请输入名称";
    if (width(name) > WIDEST_NAME) return "名称不能超过6个汉字";
    return ChatMarkup::holdsIllegalCharacters(name) ? "非法字符！" : nullptr;
}
