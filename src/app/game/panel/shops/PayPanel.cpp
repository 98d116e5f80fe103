/*
 * Sets up one cell for each fixed amount, with the title, price and ingots taken from the
 * edition's price tier if it has one. Whether payment is open is asked at the tap, not when the
 * window is built, so a closed shop still shows its prices and answers with a message. refresh()
 * renews only the total of ingots charged.
 */
#include "app/game/panel/shops/PayPanel.h"

#include "app/BuildConfig.h"
#include "app/game/data/Vip.h"
#include "app/game/login/LoginController.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "native/bridge/Bridges.h"

namespace {

// Each amount is also part of widget names, such as ImageView_pay500 and Button_Pay500, so a new
// one needs its cell in the layout. The largest must stay last, because LARGEST reads the last
// entry.
constexpr int AMOUNTS[]{10, 50, 100, 500, 1000, 2000, 5000, 10000, 20000};  // yuan
constexpr int LARGEST = AMOUNTS[std::size(AMOUNTS) - 1];
constexpr int INGOTS_A_YUAN = 100;

const data::StorePrice *priceIn(const data::PriceTier &tier, int amount) {
    for (const data::StorePrice &price : tier.prices)
        if (price.amount == amount) return &price;
    return nullptr;
}

const PanelRow row = panelRow<PayPanel>(resmng::BOTTOM_PAY_INFO);

}  // namespace

PayPanel::PayPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Charge", "Button_CloseCharge") {
    setInfo();
    for (int amount : AMOUNTS) offer(amount);
}

void PayPanel::setInfo() {
    view().setText("Label_GoldIngots", info().total_charge_yuanbao);
}

// A store with prices of its own sells what its tier lists, and nothing else.
void PayPanel::offer(int amount) {
    // Without a tier the cell keeps the texts of its layout and 50 yuan asks for 50 * 100 = 5000
    // ingots. With one, an amount it does not list is switched off. The largest amount also needs
    // the edition's consent, tier or not.
    const Edition &edition = BuildConfig::get().edition;
    const ui::LayoutView cell = view().part("ImageView_pay" + std::to_string(amount));
    const data::PriceTier *tier = data::priceTiers.find(edition.priceTier);
    const data::StorePrice *price = tier ? priceIn(*tier, amount) : nullptr;
    if ((tier && !price) || (amount == LARGEST && !edition.sellsLargestTopUp)) return cell.root()->setActive(false);

    if (price) {
        cell.setText("Label_paytitle", std::to_string(price->ingots) + " 元宝");
        cell.setText("Label_pay", "￥ " + std::to_string(price->yuan));
    }
    ui::onPay(cell, "Button_Pay" + std::to_string(amount), [ingots = price ? price->ingots : amount * INGOTS_A_YUAN] {
        if (!isOpen()) return FadeMsgPanel::show_common_msg("亲，充值暂时不开放，敬请期待");
        bridges().c_pay_for_game(LoginController::getInstance()._login_server_id, ingots, "", "");
    });
}

bool PayPanel::isOpen() {
    const LoginController &login = LoginController::getInstance();
    const BuildConfig &build = BuildConfig::get();
    // The prefix is checked for being empty first, since every account name starts with an empty
    // string and all would count as test accounts.
    bool testAccount =
        !build.TEST_ACCOUNT_PREFIX.empty() && login._login_account.starts_with(build.TEST_ACCOUNT_PREFIX);
    // The bridge function itself is part of the test, so the tap handler calls it only when it is
    // set.
    return login.getChannelCongzi() != 0 && build.edition.takesPayments && !testAccount && bridges().c_pay_for_game;
}
