/*
 * Runs a dialog that asks for a number and shows what it costs. Plus, minus and the start value go
 * through setCount, which keeps the number in bounds and remembers the price on display. Accepting
 * compares that price with the current one before the answer is passed on.
 */
#include "app/ui/CountDialog.h"

#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"

namespace ui {

namespace {
constexpr int TOLD = 1;  // not again while the finger stays
}

CountDialog::CountDialog(Question question)
    : Popup("interface/UI_Bag_AddBagCellNumInput"), question_(std::move(question)) {
    view().setText("Label_712_0", question_.title);
    view().setVisible("Panel_price", question_.price != nullptr);
    view().setVisible("Panel_credit", question_.credit.has_value());
    view().setText("Label_need", "需要" + question_.paidIn);
    view().setVisible("ImageView_ingot", question_.paidIn.empty());
    onHold(view().get("Button_PlusNum"), [this] { more(); });
    onHold(view().get("Button_MinusNum"), [this] { setCount(count_ - 1); });
    view().onTap("Button_Cancel", [this] { close(); });
    onPay(view(), "Button_Ensure", [this] { accept(); });
    setCount(question_.start);
}

void CountDialog::more() {
    // Below the maximum it just counts up. At the maximum the toast is held back by a lock, as a
    // held button calls this again and again.
    if (count_ < question_.maximum) return setCount(count_ + 1);
    if (!question_.tooMany.empty() && lockFor(*this, 2, TOLD)) FadeMsgPanel::show_common_msg(question_.tooMany);
}

void CountDialog::accept() {
    if (count_ == 0 && !question_.notNone.empty()) return FadeMsgPanel::show_common_msg(question_.notNone);
    // The price may have moved since it was shown. The new one is then displayed, and the player
    // has to confirm again.
    if (question_.price && question_.price(count_) != shownPrice_)
        return setCount(count_);  // nobody agreed to this one
    if (!question_.staysOpen) close();
    if (question_.accept) question_.accept(count_);
}

void CountDialog::setCount(int count) {
    // A maximum below the minimum would break clamp, so the minimum wins: with 1 and 0 the count
    // is 1.
    count_ = std::clamp(count, question_.minimum, std::max(question_.minimum, question_.maximum));
    view().setText("Label_NumInput", count_);
    if (!question_.price) return;
    shownPrice_ = question_.price(count_);
    // Credit pays no more than the price: of 50 with a credit of 30, 30 are covered and 20 remain;
    // of 20, all are covered.
    const int64_t covered = std::min(shownPrice_, question_.credit.value_or(0));
    view().setText("Label_CostGoldIngot", shownPrice_ - covered);
    view().setText("Label_CostGoldIngot_0", covered);
}

}  // namespace ui
