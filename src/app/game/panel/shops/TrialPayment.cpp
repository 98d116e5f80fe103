/*
 * Asks the player to confirm an amount of ingots and then sends it to the server inside a script
 * name, 100 as TrialPay_100; without trial_payments_ it only shows a notice.
 */
#include "app/game/panel/shops/TrialPayment.h"

#include "app/game/login/LoginController.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Hud.h"
#include "app/ui/Question.h"

void askForTrialPayment(int ingots) {
    if (!LoginController::getInstance().trial_payments_) return ui::tell(ui::hudOrScene(), "此版本不支持支付");
    const std::string amount = std::to_string(ingots);
    ui::confirmThen(ui::hudOrScene(), "确认充值" + amount + "元宝吗？\n这是模拟支付，不会收取任何费用。",
                    [amount] { NetSend::ServerScript("TrialPay_" + amount); });
}
