/*
 * Lets the player choose how many pieces of a stack to split off or to use. Buttons and typed
 * numbers go through setCount, which keeps the count between 1 and most_. On acceptance the dialog
 * closes, finds the stack again through its ItemRef and cuts the count to what is there now. A
 * split is one request; a batch sends one use and leaves the others to useRest, which waits for
 * the stack to change.
 */
#include "app/game/panel/items/StackDialog.h"

#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/Texts.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "native/items/NetItem.h"

namespace {

constexpr double LOOK_GAP = 0.1;
constexpr int MOST_LOOKS = 30;

// A refusal comes for every piece that is asked for: the rest follows once the first one has been used.
void useRest(const ItemRef &stack, int count, const std::shared_ptr<NetItem> &before, int looks = 0) {
    // Gives up silently after 30 looks, 0.1 seconds apart, so about three seconds after the first
    // use.
    if (count < 1 || looks == MOST_LOOKS) return;
    // The wait belongs to the HUD or the scene, because the dialog has already been closed by
    // then.
    ui::later(ui::hudOrScene(), LOOK_GAP, [=] {
        const std::shared_ptr<NetItem> now = stack.get();
        // A change shows as another pointer. Holding the old item in before keeps its address from
        // being used again for the new one. If the stack is gone, now is null and the loop sends
        // nothing.
        if (now == before) return useRest(stack, count, before, looks + 1);
        for (int i = 0; now && i < count; ++i) NetSend::useItem(stack.position, stack.typeId);
    });
}

}  // namespace

// mostOf reads purpose_, so that member must stay declared before most_. The lower limit of 1
// keeps the range valid for std::clamp, even for a stack that can't be split.
StackDialog::StackDialog(const NetItem &stack, Purpose purpose)
    : Popup("interface/UI_TakeApart"),
      stack_(stack),
      purpose_(purpose),
      most_(std::max(mostOf(stack), 1)),
      input_(view().get<engine::TextField>("label_textFile")) {
    if (purpose == BatchUse) view().setText("Label_712_0", "请确定需要批量使用的数量：");
    ui::cellIn(*view().get("ImageView_item")).show({.item = stack_.get(), .tip = 0});
    input_->onChange([this](const std::string &text) { typed(text); });
    ui::onHold(view().get("Button_MinusNum"), [this] { setCount(count_ - 1); });
    ui::onHold(view().get("Button_PlusNum"), [this] { setCount(count_ + 1); });
    view().onQuietTap("Button_Cancel", [this] { close(); });
    ui::onQuietPay(view(), "Button_Ensure", [this] { accept(); });
    setCount(purpose == Split ? 1 : most_);
}

int StackDialog::mostOf(const NetItem &stack) const {
    // A split leaves at least one piece behind: 10 pieces allow 9. A batch is limited by the stack
    // and by the table for its type.
    return purpose_ == Split ? std::max(stack.mNumber, 1) - 1
                             : std::min(stack.mNumber, resmng::BatchUseTbl(stack.mTypeID));
}

void StackDialog::setCount(int count) {
    count_ = std::clamp(count, 1, most_);
    input_->suggest(std::to_string(count_));
}

void StackDialog::typed(const std::string &text) {
    if (text.empty()) {  // on the way to another number
        // The field stays empty so that typing can go on; confirming it like this means one piece.
        count_ = 1;
        return;
    }
    const int count = resmng::toNumber(text);
    if (count < 1) FadeMsgPanel::show_common_msg("请输入正确的分割数量");
    if (count > most_) FadeMsgPanel::show_common_msg(purpose_ == Split ? "超出最大分割数量" : "超出最大使用数量");
    // A number out of range is corrected after the message: with most_ at 9, 12 becomes 9 and 0
    // becomes 1.
    setCount(count);
}

// The stack may have shrunk or gone meanwhile.
void StackDialog::accept() {
    close();
    const std::shared_ptr<NetItem> stack = stack_.get();
    // Here mostOf isn't raised to 1: if 9 were to be split off and only 4 pieces remain, 3 are; if
    // one remains, the result is 0 and nothing is sent.
    const int count = stack ? std::min(count_, mostOf(*stack)) : 0;
    if (count < 1) return;
    if (purpose_ == Split) return NetSend::onSplitItem(stack_.position, count);
    NetSend::useItem(stack_.position, stack_.typeId);
    // stack was fetched before the first use was sent, so it is the state against which useRest
    // looks for a change.
    useRest(stack_, count - 1, stack);
}
