/*
 * Shows one VIP level at a time, kept in shown_, beside the player's progress to the next.
 * showLevel sets shown_ first and then fills the privileges, the gift and the claim button, which
 * read it. Rows come through rowOf, which prefers what the server sent, parsed once in the
 * constructor, to the built-in table. refresh updates the progress and the claim button but leaves
 * the chosen level alone, unless the notice for level 0 is up. Of the services, the warehouse and
 * the shop check membership here; the other two just send their request inside ui::fly.
 */
#include "app/game/panel/shops/VipLevels.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/Panels.h"
#include "app/ui/RewardRow.h"
#include "engine/ui/ListView.h"

using namespace resmng;

namespace {

constexpr int HIGHEST = 12;
constexpr int TRIPLE = 3;
constexpr std::pair<int, const char *> PRESENTS[]{{2, "赠送坐骑"}, {5, "赠送光翼"}, {8, "赠送麻痹戒指"}};
constexpr const char *GIFT_PLACES[]{"ImageView_1", "ImageView_2", "ImageView_BUFF"};

int ownLevel() {
    // Keeps the level within 0 to 12, so that the row lookups and level buttons on this page never
    // go past HIGHEST.
    return std::clamp(info().current_vip_level, 0, HIGHEST);
}

std::string digitsOf(int level) {
    return "vip/" + std::to_string(level) + ".png";
}

data::VipLevel readRow(const LiteralValue &row) {
    // The values fill data::VipLevel by position, so their order has to follow its fields.
    data::VipLevel level{row["id"].integer(),      row["need"].integer(),    row["relivetime"].integer(),
                         row["baibao"].integer(),  row["fumo"].integer(),    row["zhumo"].integer(),
                         row["flytime"].integer(), row["biaoche"].integer(), row["minute"].integer()};
    // Lists in the literal count from 1. In each reward, entry 1 is the item and entry 2 the
    // count.
    for (int i = 1; i <= row["reward"].size(); ++i)
        level.reward.push_back({{{row["reward"][i][1].integer()}}, row["reward"][i][2].integer()});
    return level;
}

void openWarehouse() {
    if (ownLevel() == 0) return FadeMsgPanel::show_common_msg("成为VIP会员,就能马上享受超便捷随身仓库了哦!");
    openPanel(WARE_HOUSE_INFO);
}

void openShop() {
    const bool isMember = ownLevel() > 0 || info().vip_left_min > 0;  // a trial card opens it, too
    if (!isMember) return FadeMsgPanel::show_common_msg("成为VIP会员,就能马上享受超便捷随身商店了哦!");
    NetSend::VipShop(1, 0);
    info().show_bag_mall_tag = true;
    openPanel(VIP_SHOP_INFO);
}

}  // namespace

VipLevels::VipLevels() : FeaturePanel(nullptr, "interface/UI_VIP_levellist") {
    for (const auto &[level, row] : info().prop_vip_info) sent_[level] = readRow(row);
    view().onTap("Button_ChognZhi", [] { openPanel(BOTTOM_PAY_INFO); });
    // shown_ is read at the tap, so the request names the level on view, not the player's own.
    view().onTap("Button_LingQu", [this] { NetSend::getGiftReward("getVipRewardItem_" + std::to_string(shown_)); });
    for (int level = 1; level <= HIGHEST; ++level)
        view().onQuietTap("Button_VIP" + std::to_string(level), [this, level] { showLevel(level); });
    addServices();
    showLevel(ownLevel());
    // Levels 1 to 12 spread over 0 to 100 percent; level 4 gives 3 * 100 / 11, about 27.
    view().get<engine::ListView>("ListView_VIP_LieBiao")->scrollToPercent(float(ownLevel() - 1) * 100 / (HIGHEST - 1));
}

void VipLevels::addServices() {
    view().onQuietTap("Button_map", [] { ui::fly([] { NetSend::ServerScript("huiyuan"); }); });
    view().onQuietTap("Button_ck", openWarehouse);
    view().onQuietTap("Button_boss", [] { ui::fly([] { NetSend::getGiftReward("VipBossTemple"); }); });
    view().onQuietTap("Button_shop", openShop);
}

data::VipLevel VipLevels::rowOf(int level) const {
    auto sent = sent_.find(level);
    // A level the server didn't send has to be in the table. The callers here ask for 1 to 12
    // only.
    return sent != sent_.end() ? sent->second : *data::propVip.find(level);
}

void VipLevels::refresh() {
    // While the notice is up, the player may have become a member, so the page moves to their
    // level. A level picked by hand is never 0 and stays on view.
    if (shown_ == 0) showLevel(ownLevel());
    updateVipContent();
    updateGetRewardBtn();
}

void VipLevels::updateVipContent() {
    const int next = std::min(ownLevel() + 1, HIGHEST);
    // The goal never falls below the total, so the remainder can't be negative: a need of 1000
    // with 1200 charged gives 1200/1200 and 0 to go.
    const int64_t total = info().total_charge_yuanbao, goal = std::max<int64_t>(rowOf(next).need, total);
    view().part("ImageView_DangQian").setPicture("ImageView_ShuZi", digitsOf(ownLevel()));
    view().part("ImageView_ShengJi").setPicture("ImageView_ShuZi", digitsOf(next));
    view().setText("Label_YuanBao", std::to_string(goal - total) + "元宝");
    view().setPercent("LoadingBar_Collect_0_0", double(total), double(goal));
    view().setText("Label_recharge_per", std::to_string(total) + "/" + std::to_string(goal));
}

void VipLevels::showLevel(int level) {
    shown_ = level;
    for (int each = 1; each <= HIGHEST; ++each)
        view().get("Button_VIP" + std::to_string(each))->setFocused(each == level);
    view().setVisible("Panel_Fei_VIP", level == 0);
    view().setVisible("ImageView_TeQuan", level > 0);
    view().setVisible("ImageView_FuLi", level > 0);
    // Level 0 has only the notice, so no row is looked up for it.
    if (level == 0) return;
    showPrivileges(rowOf(level));
    showGift(rowOf(level));
    updateGetRewardBtn();
}

void VipLevels::showPrivileges(const data::VipLevel &level) {
    view().setPicture("ImageView_326103", digitsOf(shown_));
    int line = 0;
    // The order of this list is the numbering of the labels: relivetime goes to Label_TeQuan1_1
    // and biaoche to Label_TeQuan6_1.
    for (int times : {level.relivetime, level.baibao, level.fumo, level.zhumo, level.flytime, level.biaoche})
        view().setText("Label_TeQuan" + std::to_string(++line) + "_1", "+" + std::to_string(times));
    view().setVisible("Panel_escort", level.biaoche > 0);
    view().setText("Label_TeQuan7", std::string(level.minute == TRIPLE ? "三" : "双") + "倍离线经验");

    auto present =
        std::find_if(std::begin(PRESENTS), std::end(PRESENTS), [this](auto &one) { return one.first == shown_; });
    // A level without an entry in PRESENTS hides the line; otherwise the text of the level viewed
    // before would remain.
    view().setVisible("Label_TeQuan8", present != std::end(PRESENTS));
    if (present != std::end(PRESENTS)) view().setText("Label_TeQuan8", present->second);
}

// Only the first of them shows its count.
void VipLevels::showGift(const data::VipLevel &level) {
    view().setPicture("ImageView_326104", digitsOf(shown_));
    for (size_t i = 0; i < std::size(GIFT_PLACES); ++i) {
        // A place beyond the level's rewards gets an empty prize, so that it doesn't keep the item
        // of the level viewed before. Rewards past the third have no place.
        const data::Prize prize = i < level.reward.size() ? level.reward[i] : data::Prize{};
        ui::cellIn(*view().get(GIFT_PLACES[i])).show({.typeId = prize.item, .number = i == 0 ? prize.count : 1});
    }
}

// The button is there before the level is reached, too: the server says why it gives nothing.
void VipLevels::updateGetRewardBtn() {
    using enum ui::RewardState;
    const std::vector<int> &states = info().vip_reward_getinfo;
    // Entry 0 belongs to level 1. With 3 entries, level 3 reads entry 2 and level 4 counts as not
    // met. An empty list counts as claimed, which turns the button off.
    const int state = states.empty()                                   ? int(Claimed)
                      : shown_ >= 1 && size_t(shown_) <= states.size() ? states[size_t(shown_ - 1)]
                                                                       : int(NotMet);
    view().setActive("Button_LingQu", state != int(Claimed));
    view().setBright("Button_LingQu", state == int(Claimable));
    view().setVisible("ImageView_YiLingQu", state == int(Claimed));
}
