// Pushed values of the VIP, the month card, top-ups and rewards.
#include "app/game/data/RewardLists.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/panel/rewards/BianQiang.h"
#include "app/game/panel/rewards/SevenLoginPanel.h"
#include "app/game/panel/rewards/ThirtyLoginPanel.h"
#include "app/game/panel/shops/DailyFirstChargePanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Clock.h"
#include "native/world/GameData.h"

using namespace AlertDataCode;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int64_t CHEST_PAUSE = 1;  // seconds that part the contents of two chests

// Members have more of most things: what the windows have asked has other answers now.
void takeVipLevel(Text text) {
    const int level = toNumber(text);
    // The level is stored in any case; isNew only says whether it differs from the one before. A
    // repeated push of level 3 therefore makes no window ask again.
    const bool isNew = std::exchange(info().current_vip_level, level) != level;
    // Without a HUD there are no open panels to ask again, but the level is already kept.
    if (ui::Hud *hud = ui::Hud::current(); hud && isNew) hud->panels->askAgain();
}

void takeVipRow(Text text) {
    LiteralValue row = unserialize(text);
    // INT32_MIN serves as the mark for a row without an id, so that 0 stays usable as an id. A row
    // that comes again replaces the one with the same id.
    if (int id = row["id"].integer(INT32_MIN); id != INT32_MIN) info().prop_vip_info[id] = row;
}

void takeDailyTopUp(Text text) {
    Fields fields(text, ",");
    info().daily_reward_info = {fields.num(0), fields.num(1)};
    // The window is updated here, after the pair is stored; the Tells of the row then see to the
    // button and its dot.
    if (auto *gift = findPanel<DailyFirstChargePanel>()) gift->update();
}

void takeReward(Text text) {
    Fields fields(text, ",");
    int reward = fields.num(0), state = fields.num(1);
    // State 0 takes the reward off the list, whether or not it was there, and any further fields
    // are ignored.
    if (state == 0) {
        info().reward_id_list_.erase(reward);
        return;
    }
    // The assignment gives back the stored list, so more is a reference into the map, and the cut
    // below changes what is kept.
    std::vector<std::string> &more = info().reward_id_list_[reward] = {fields.begin(), fields.end()};
    // Cuts off the reward and its state: of "7,1,a,b" the entry 7 keeps a and b.
    more.erase(more.begin(), more.begin() + 2);
    // An online gift counts time from the arrival of its push, so the start is taken from the game
    // clock now. Both ends of the range belong to it.
    if (reward >= data::FIRST_ONLINE_GIFT && reward <= data::LAST_ONLINE_GIFT)
        info().start_client_time = GameData::clock().epochSeconds();
}

// Gives the call the form of a plain function without arguments, which a Tell in the row REWARD
// needs.
void refreshGuide() {
    tell(&BianQiang::refresh);
}

void takeOfficialReward(Text text) {
    LiteralValue record = unserialize(text);
    // A text that isn't a table means that there is no reward, and clears the one kept before.
    if (!record.isTable()) return info().official_reward.reset();
    OfficialReward reward{record[1].integer(), {}};
    // The positions in the record count from 1, so the loop includes size(). Each item is a pair:
    // a second element with the one pair 101, 2 gives one item with those numbers.
    for (int i = 1; i <= record[2].size(); ++i)
        reward.items.push_back({record[2][i][1].integer(), record[2][i][2].integer()});
    info().official_reward = std::move(reward);
}

void takeSevenLogins(Text text) {
    std::vector<int> values = numbers(text);
    // Seven claims and the number of days make 8. A shorter list is filled with zeros, which keeps
    // the copy and values[7] inside it.
    values.resize(8);
    SevenLogins logins;
    std::copy_n(values.begin(), 7, logins.claimed.begin());
    logins.days = values[7];
    info().total_login_reward_ = logins;
    if (auto *panel = findPanel<SevenLoginPanel>()) panel->updateSLpanel();
}

void takeMonthSign(Text text) {
    // Anything but a table leaves the month as it was. Without this check an empty text would
    // become 39 zeros and wipe it.
    if (!unserialize(text).isTable()) return;
    std::vector<int> values = numbers(text);
    // 31 days, 7 numbers and the flag that opens the window make 39; missing ones count as 0.
    values.resize(39);
    MonthSign sign;
    std::copy_n(values.begin(), 31, sign.signedDays.begin());
    // The order is that of the wire: values[31] goes to signDay and values[37] to month. A change
    // of order here puts the numbers into the wrong fields.
    int *const rest[] = {&sign.signDay, &sign.today,       &sign.makeUpDay, &sign.signCount,
                         &sign.days,    &sign.makeUpCount, &sign.month};
    for (size_t i = 0; i < std::size(rest); ++i) *rest[i] = values[31 + i];
    info().month_sign_info_ = sign;
    // Comes after the store, so a window that opens now finds the new month.
    if (values[38] == 1) openPanel(THIRTY_LOGIN_REWARD);
    if (auto *panel = findPanel<ThirtyLoginPanel>()) panel->update();
}

// The items of a chest come one by one; from the second one on the window shows them all.
void takeChestItem(Text text) {
    Fields fields(text, ",");
    int64_t now = GameData::clock().epochSeconds();
    std::vector<Won> &items = info().xingybao_last_get_item;
    // A reference to the kept time, which is set only by the first item of a chest. The pause is
    // thus measured from that first item and not from the latest one.
    int64_t &since = info().xingybao_last_get_time;
    // With the first item at 100, one at 101 belongs to the same chest, and one at 102 starts a
    // new list unless the window is open. 0 means that no chest has been opened yet.
    bool more = since != 0 && now - since <= CHEST_PAUSE;
    more |= findPanel(REWARD_BAOX_PANLE) != nullptr;
    if (!more) {
        items.clear();
        since = now;
    }
    items.push_back({now, fields.text(0), fields.num(1)});
    // The first item only waits in the list; the window opens with the next one and then has both.
    if (more) openPanel(REWARD_BAOX_PANLE);
}

// take stores the value and then runs the third part from left to right, so VIP_LEVEL changes the
// icon before the panels are refreshed. VIP_ACTIONS joins its value with |=, so a later 0 doesn't
// turn the flag off again.
const AlertCodes rows{
    {VIP_DAYS_LEFT, &UserDataInfo::vip_over_day_, {VIP_INFO}},
    {VIP_MINUTES_LEFT, &UserDataInfo::vip_left_min, {VIP_INFO, dot(VIP_INFO)}},
    {VIP_LEVEL, takeVipLevel, {&GameUILayer::updateVipIcon, refreshPanels}},
    {VIP_ACTIONS, [](Text text) { info().vip_actions_play |= toNumber(text) > 0; }},
    {VIP_ROW, takeVipRow},
    {VIP_REWARDS, &UserDataInfo::vip_reward_getinfo, {VIP_INFO, dot(VIP_INFO)}},
    {CARD_KIND, &UserDataInfo::current_card_type, {VIP_INFO}},
    {CARD_ITEMS, &UserDataInfo::month_card_uiitem, {VIP_INFO}},
    {CARD_END, &UserDataInfo::month_card_endtime, {VIP_INFO}},
    {CARD_PK_CLEARS, &UserDataInfo::have_clean_pk_times, {VIP_INFO}},
    {CARD_GIFT_TAKEN, &UserDataInfo::gift_already_get, {VIP_INFO}},
    {CARD_BLESSING_TAKEN, &UserDataInfo::buff_already_get, {VIP_INFO, &GameUILayer::ReloadAllNtips}},
    {TOPPED_UP, &UserDataInfo::total_charge_yuanbao, {refreshPanels}},
    {DAILY_TOP_UP, takeDailyTopUp, {&GameUILayer::updateFirstCharge, dot(DAILY_FIRST_CHARGE)}},

    {REWARD,
     takeReward,
     {dot(GIFT_INFO_BTN), REWARD_DETAIL_PANLE, GIFT_INFO, SOULPROTECT_INFO, MILESTONES_INFO, refreshGuide}},
    {OFFICIAL_REWARD, takeOfficialReward, {dot(GIFT_INFO_BTN)}},
    {OFFICIAL_REWARD_TEXT, &UserDataInfo::official_reward_desc},
    {WIFI_REWARD,
     [](Text text) { info().is_can_get_wifi_reward = Fields(text, ",").num(0, 1); },
     {dot(GIFT_INFO_BTN), GIFT_INFO}},
    {OFFLINE_EXPERIENCE, &UserDataInfo::offline_exp_info},
    {SEVEN_LOGINS, takeSevenLogins, {dot(GIFT_INFO_BTN), dot(ACTIVITY_ALL_BUTTON)}},
    {MONTH_SIGN, takeMonthSign, {dot(GIFT_INFO_BTN)}},
    {CHEST_ITEM, takeChestItem, {REWARD_BAOX_PANLE}},
};

}  // namespace

}  // namespace GameClient
