/*
 * Offers the daily top-up gift through one button, which claims the gift when it is ready and
 * otherwise leads to the payment window. The two flags in daily_reward_info decide this, and
 * update() brings the label into line when they change.
 */
#include "app/game/panel/shops/DailyFirstChargePanel.h"

#include "app/game/data/Vip.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

namespace {

constexpr const char *CLAIM = "领取奖励";

bool isReady() {
    return info().daily_reward_info[0] > 0;
}

bool isTaken() {
    return info().daily_reward_info[1] > 0;
}

const PanelRow row = panelRow<DailyFirstChargePanel>(resmng::DAILY_FIRST_CHARGE);

}  // namespace

DailyFirstChargePanel::DailyFirstChargePanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_DailyFirstCharge", "Button_CloseDailyCharge") {
    releaseAtEnd("interface/big_pucture/store_girl.png");
    if (isReady()) view().setText("Label_51186", CLAIM);
    view().onTap("Button_ChargeNow", [] {
        // Readiness is read at the tap, so a payment made while the panel is open turns the same
        // button into a claim.
        if (isReady()) return NetSend::getGiftReward("onGetDailyReward");
        openPanel(resmng::BOTTOM_PAY_INFO);
    });

    const auto &[doubled, dates] = info().shouchong_shuang_bei_info;
    view().setText("Label_date", dates);
    for (const char *label : {"Label_date", "Label_double"}) view().setVisible(label, doubled > 0);
    showRewardItem();
}

void DailyFirstChargePanel::showRewardItem() {
    int number = 0;
    for (const data::NamedPrize &prize : data::dailyTopUpGift) {
        // Slots are numbered from 1, and the layout must have one for each prize in the table.
        engine::Widget &slot = *view().get("ImageView_RewardItem_" + std::to_string(++number));
        ui::cellIn(slot).show(ui::itemNamed(prize.name, prize.count));
        shops::addSparkle(slot);
    }
}

void DailyFirstChargePanel::update() {
    // Closes only once the gift is taken and no other is ready; with neither flag set the label
    // invites a payment.
    if (!isReady() && isTaken()) return close();
    view().setText("Label_51186", isReady() ? CLAIM : "充点小钱玩一玩");
}
