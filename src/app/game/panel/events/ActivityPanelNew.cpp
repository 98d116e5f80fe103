/*
 * Runs the new server's events as six tabs over one content area. show() asks the server for the
 * data; updateNSData() stores it as record_ and selects the tab again, which leads through
 * onSelect() to the header and to the builder of that page. A page is thrown away and rebuilt each
 * time, so what must outlast it, such as the typed invite code, is kept in the panel. Claims go
 * out from the pages, and which request a tier sends depends on select_tag.
 */
#include "app/game/panel/events/ActivityPanelNew.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/InviteCode.h"
#include "app/game/panel/events/Showcases.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/Badge.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/Panels.h"
#include "engine/ui/TextField.h"
#include "native/role/GameRole.h"

using ui::RewardState;
using enum NewServerRecord::Tab;

namespace {

// A null `operation` hides the button under the header, and needsDownload hides the tab unless
// IS_DOWNLOAD is set.
struct TabTexts {
    const char *button, *description, *hint;
    const char *operation = nullptr;
    bool needsDownload = false;
};
// Tabs are numbered from 1 and used here as tab - 1. The order must match the Tab values and the
// BUILDERS in onSelect(), or a header would stand over another tab's page.
constexpr TabTexts TABS[]{
    {"Button_SuperCharge", "您当前充值:", "达成条件后可获得对应职业下高级武器", "立即充值"},
    {"Button_ChargeReward", "您当前积分:", "单次充值10000元宝以上，每100元宝1点积分", "立即充值"},
    {"Button_ChargeRank", "您当前充值:", "开区前7天内累计充值前3即可领取相应奖励", "立即充值", true},
    {"Button_LevelReward", "您当前等级:", "达到相应等级即可领取丰厚奖励！"},
    {"Button_UltimateDragon", "", "至尊魔龙掉落物品为自由拾取模式！", "立即前往"},
    {"Button_GreenHandHelp", "", "快速成长，与兄弟们一起并肩作战！", nullptr, true},
};

// In the order of the weapons' ladder.
constexpr ui::FrameEffect WEAPON_SHOWS[]{{"kaitian", "kt%02d.png", 1, 30, 0.1},
                                         {"zhentian", "zt%02d.png", 1, 30, 0.1},
                                         {"xuantian", "xt%02d.png", 1, 30, 0.1}};

constexpr const char *EVENT_OVER = "该活动已经结束！";
constexpr const char *DRAGON_DROP = "傲天神戒";
constexpr int DRAGON_LOOK = 9113;
constexpr engine::Color GREEN{0, 255, 0, 255}, RED{255, 0, 0, 255};

// The day equal to OPENING_DAYS already counts as over: with 7, day 6 is the last one running.
bool openingIsOver() {
    return info().server_start_day >= data::OPENING_DAYS;
}

std::string headerNumber(int tab, const NewServerRecord &record) {
    if (tab == SUPER_CHARGE || tab == CHARGE_RANK) return std::to_string(record.charge_num) + "元宝";
    if (tab == CHARGE_POINTS) return std::to_string(record.jifen);
    return tab == LEVEL_REWARDS ? std::to_string(role().mLevel) : "";
}

const PanelRow row = panelRow<ActivityPanelNew>(resmng::XINQU_INFO);

}  // namespace

ActivityPanelNew::ActivityPanelNew(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_NSActivity_BG", "Button_CloseNSActivity") {
    addTabs();
    view().onTap("Button_NSOperation", [this] { operate(); });
    // Set once for the three pages that list tiers; claim() tells them apart by the open tab.
    tiers_.claim = [this](const RewardTier &tier) { claim(tier); };
}

void ActivityPanelNew::addTabs() {
    for (const TabTexts &tab : TABS) {
        // A hidden tab is still added to the menu, so the indices of those after it do not shift.
        view().setActive(tab.button, resmng::IS_DOWNLOAD || !tab.needsDownload);
        menu.add(view().get(tab.button), tab.button);
    }
    menu.onSelect([this](int index) { onSelect(index + 1); });
}

void ActivityPanelNew::show() {
    NetSend::ServerScript("activity");
}

void ActivityPanelNew::updateNSData(int seed, const resmng::Fields &fields) {
    seed_id = seed;
    record_ = NewServerRecord(fields);
    // A lookup, not a stored pointer: select() below destroys the old page, and the same name then
    // means a new widget, or none on pages without a list. The input field is handled alike.
    const auto list = [this] { return static_cast<engine::ListView *>(view().find("ListView_60515")); };
    const float scrolled = list() ? list()->percent().y : 0;
    const auto input = [this] { return static_cast<engine::TextField *>(view().find("TextField_Input")); };
    const bool types = input() && input()->active();
    // Before the first choice selected() is below 0, so the first tab opens; later the same tab is
    // rebuilt from the new record. Scroll and typing are read before this call and restored after
    // it, or each update would throw the player back.
    menu.select(std::max(menu.selected(), 0));
    if (types && input()) input()->beginInput();  // each page is built anew
    if (list()) list()->scrollToPercent(scrolled);
    for (int tab = SUPER_CHARGE; tab <= NEWCOMERS; ++tab) ui::setBadge(menu.button(tab - 1), record_.claimable(tab));
}

void ActivityPanelNew::onSelect(int tab) {
    constexpr void (ActivityPanelNew::*BUILDERS[])(){
        &ActivityPanelNew::addSuperCharge, &ActivityPanelNew::addChargeReward,   &ActivityPanelNew::addChargeRank,
        &ActivityPanelNew::addLevelReward, &ActivityPanelNew::addUltimateDragon, &ActivityPanelNew::GreenHandHelp};
    // Set before the page is built, since claim() and operate() choose by it.
    select_tag = tab;
    showHeader(tab);
    (this->*BUILDERS[tab - 1])();
}

void ActivityPanelNew::showHeader(int tab) {
    const TabTexts &texts = TABS[tab - 1];
    view().setText("Label_CurrentPointDesc", texts.description);
    view().setText("Label_CurrentPointNum", headerNumber(tab, record_));
    view().setText("Label_8652", texts.hint);
    view().setActive("Button_NSOperation", texts.operation != nullptr);
    if (texts.operation) view().setText("Label_53843", texts.operation);
}

// The pay panel serves the tabs other than the dragon's. There the walk starts on DRAGON_DAY
// itself; the day before and the day after each get their own message.
void ActivityPanelNew::operate() {
    if (select_tag != DRAGON) return ui::GoTo::panel(resmng::BOTTOM_PAY_INFO).go();
    if (record_.server_start_day < data::DRAGON_DAY)
        return FadeMsgPanel::show_common_msg("活动尚未开启，需在新区第二天13:00分开启");
    if (record_.server_start_day > data::DRAGON_DAY) return FadeMsgPanel::show_common_msg("活动已经结束");
    ui::GoTo::walk({data::DRAGON_MAP, data::DRAGON_X, data::DRAGON_Y}).go();
}

// Empties the area first, so widgets of the former page must not be used after this call. The new
// root passes to the area, and the view returned merely looks into it.
ui::LayoutView ActivityPanelNew::setContent(std::string_view layout) {
    engine::Widget &area = *view().get("ImageView_8642");
    area.removeAllChildren();
    return ui::LayoutView(area.add(ui::LayoutView(layout).take()));
}

void ActivityPanelNew::showList(std::string_view title, bool over, const RewardTiers &tiers) {
    const ui::LayoutView content = setContent("interface/UI_NSActivity_TitleLabel");
    // An event that is over keeps its tiers on show; just the title gives way to the red notice.
    content.setText("Label_title", over ? EVENT_OVER : title);
    if (over) content.setColor("Label_title", RED);
    tiers_.show(*content.get<engine::ListView>("ListView_60515"), tiers, {});
}

void ActivityPanelNew::claim(const RewardTier &tier) {
    if (select_tag == CHARGE_POINTS) return NetSend::getGiftReward(tier.command);
    if (select_tag == CHARGE_RANK) return NetSend::PlayerTalk(seed_id, "lqczpmj");
    // Reached from the level page, whose command is the level as text: "30" becomes 30.
    const int number = resmng::toNumber(tier.command);
    NetSend::getLevelReward(number);
    // Marks the reward in the local record without waiting; the request after it asks for the data
    // anew.
    record_.markLevelReward(number);
    NetSend::ServerScript("activity");
}

// --- the tabs

void ActivityPanelNew::addSuperCharge() {
    const ui::LayoutView content = setContent("interface/UI_NSActivity_ChargeSuperReward");
    const data::EventLadder &ladder = data::eventLadder("newServer.weapon");
    for (size_t i = 0; i < std::size(WEAPON_SHOWS); ++i) {
        // The ladder's first tier must hold at least three rewards, one for each effect; at()
        // throws if it is shorter.
        const std::string &name = ladder.tiers.front().rewards.at(i).name, number = std::to_string(i + 1);
        content.get("ImageView_Weapon" + number)->add(WEAPON_SHOWS[i].looping());
        content.onTap("ImageView_Weapon" + number,
                      [this, name] { showcase::showItemDetail(*this, ui::itemNamed(name)); });
        content.setText("Label_Weapon" + number, name);
    }

    const ui::RewardRow controls(content, "");
    // The handler keeps its own copy of `controls`, as the local one is gone by the time of the
    // tap. The row turns to claimed at once, before an answer from the server.
    controls.setState(record_.weaponState(), [this, controls, &ladder] {
        NetSend::PlayerTalk(seed_id, ladder.command);
        controls.setState(RewardState::Claimed, nullptr);
        controls.setGotText("已经领取");
        controls.hideGotMark();
    });
    // Comes after setState() so that the text for a finished event replaces what the state has
    // written.
    if (!record_.weaponIsOver()) return;
    controls.setGotText("活动已结束");
    content.setColor("Label_GotFlag", GREEN);
}

void ActivityPanelNew::addChargeReward() {
    showList("永久有效！欢乐充值送不停！", false, record_.pointTiers());
}

void ActivityPanelNew::addChargeRank() {
    showList("开区7天内！你当土豪我送礼！", openingIsOver(), record_.rankTiers());
}

void ActivityPanelNew::addLevelReward() {
    showList("永久有效！冲级根本停不下来！", false, record_.levelTiers());
}

void ActivityPanelNew::addUltimateDragon() {
    const ui::LayoutView content = setContent("interface/UI_NSActivity_UltimateDragon");
    showcase::addRestlessFigure(*content.get("Panel_model"), DRAGON_LOOK);
    showcase::fillSlot(*this, *content.get("ImageView_DropItem1"), ui::itemNamed(DRAGON_DROP));
    // The figure and the drop stay on show after the opening days; the title alone changes.
    if (!openingIsOver()) return;
    content.setText("Label_DragonTitle", EVENT_OVER);
    content.setColor("Label_DragonTitle", RED);
}

void ActivityPanelNew::GreenHandHelp() {
    const ui::LayoutView content = setContent("interface/UI_NSActivity_GreenHandHelp");
    const data::EventLadder &ladder = data::eventLadder("newServer.guild");
    // Slots are named from 1 while the rewards come in ladder order, so the layout needs an
    // ImageView_Item for each reward.
    for (int number = 1; const data::NamedPrize &prize : ladder.tiers.front().rewards) {
        engine::Widget &slot = *content.get("ImageView_Item" + std::to_string(number++));
        showcase::fillSlot(*this, slot, ui::itemNamed(prize.name, prize.count));
    }
    const ui::RewardRow controls(content, "1");
    controls.setState(record_.guildGiftState(), [this, &ladder] { NetSend::PlayerTalk(seed_id, ladder.command); });
    // Written after setState() for the same reason as on the weapons page: the later text stands.
    if (record_.guildGiftIsOver()) controls.setGotText("已过期");
    addInviteCode(content);
}

void ActivityPanelNew::addInviteCode(const ui::LayoutView &content) {
    auto *input = content.get<engine::TextField>("TextField_Input");
    // Puts back what was typed before the page was rebuilt. onChange() keeps code_ in step with
    // the field, and updateNSData() returns the focus, so an update in the middle of typing loses
    // nothing.
    input->setText(code_);
    input->onChange([this](const std::string &text) { code_ = text; });
    content.onTap("Button_GetReward2", [this] {
        // An empty code is answered here with a message and is not sent.
        if (code_.empty()) return FadeMsgPanel::show_common_msg("请先填写符合要求的邀请码");
        getInviteCodeReward(code_);
    });
}
