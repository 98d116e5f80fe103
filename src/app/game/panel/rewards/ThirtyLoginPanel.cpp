/*
 * Draws a month of sign-in days and the chosen day's reward from the record in the client state,
 * which is read anew at each use. update() redraws everything and selects the day to sign. Tapping
 * a cell changes only the reward on display: the button goes by dayToSign(), not by the selection.
 * sign() sends the request at once for a day that can be signed now and asks about the price first
 * for a missed one.
 */
#include "app/game/panel/rewards/ThirtyLoginPanel.h"

#include "app/game/data/LoginCalendars.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/RewardView.h"
#include "app/game/panel/rewards/SignInRules.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"

namespace {

constexpr int DAYS_A_LINE = 6, HIGHLIGHT = 1;

MonthSign record() {
    return info().month_sign_info_.value_or(MonthSign{});
}

void askToSign(int day) {
    NetSend::getGiftReward("monthSign_" + std::to_string(day));
}

const PanelRow row = panelRow<ThirtyLoginPanel>(resmng::THIRTY_LOGIN_REWARD);

}  // namespace

ThirtyLoginPanel::ThirtyLoginPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_30days"),
      days_(view().get<engine::ListView>("ListView_67610"), view().get("Panel_day"), DAYS_A_LINE) {
    view().onQuietTap("Button_close", [this] { this->close(); });
    ui::onQuietPay(view(), "Button_67603", [this] { sign(); });
    update();
}

void ThirtyLoginPanel::update() {
    const MonthSign month = record();
    // With no day left to sign, dayToSign() gives -1, which dayStatus() calls Locked, and the
    // button goes dead below.
    const DayStatus status = dayStatus(month, dayToSign(month));
    question_.close();  // its price may be another one now
    days_.fill(size_t(daysInMonth(month)), [this](int i, const ui::LayoutView &cell) { drawDay(i + 1, cell); });
    // For -1 this finds no gift, so the caption turns general and the cells are emptied.
    select(dayToSign(month));

    view().setText("Label_month", std::max(month.month, 0));
    view().setText("Label_count", std::max(month.signCount, 0));
    view().setText("Label_today", std::max(month.today, 0));
    view().setVisible("Label_buqian", status == DayStatus::MakeUp);
    view().setVisible("Label_qiandao", status != DayStatus::MakeUp);
    if (engine::Widget *button = view().get("Button_67603")) {
        button->setTouchable(status == DayStatus::MakeUp || status == DayStatus::SignNow);
        button->setBright(button->touchable());
    }
}

void ThirtyLoginPanel::drawDay(int day, const ui::LayoutView &cell) {
    const data::SignInDay *gift = data::propThirtyLogin.find(day);
    engine::Widget *slot = cell.get("ImageView_item");
    if (!gift || !slot) return;
    // Each cell is named after its day, such as "Panel_day7".
    cell.root()->setName("Panel_day" + std::to_string(day));

    ui::ItemView item = rewardView(gift->reward);
    // The handler may keep the pointer because it leads into the calendar table, not into the
    // record.
    item.tapped = [this, gift] {
        select(gift->id);
        ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(gift->reward.item.value));
    };
    ui::cellIn(*slot).show(item);
    cell.setVisible("ImageView_vip", gift->vip > 0);
    // A vip of 3 gives "#img_shuangbeivip3.png".
    if (gift->vip > 0) cell.setPicture("ImageView_vip", "#img_shuangbeivip" + std::to_string(gift->vip) + ".png");
    cell.setVisible("Panel_signed", dayStatus(record(), day) == DayStatus::Signed);

    // Cells are drawn again on each update, so the old glow goes first; otherwise it would stay on
    // a day already signed or pile up on the current one.
    slot->removeByTag(HIGHLIGHT);
    if (day == dayToSign(record())) slot->add(ui::CELL_GLOW.looping(), 1, HIGHLIGHT);
}

void ThirtyLoginPanel::select(int day) {
    const data::SignInDay *gift = data::propThirtyLogin.find(day);
    // Without a gift nothing is doubled, so each later use of gift->vip or the second reward is
    // covered by this one test.
    const bool doubled = gift && gift->vip > 0;
    view().setText("Label_day", gift ? "第" + std::to_string(day) + "天奖励" : "签到奖励");
    if (auto *box = view().get("ImageView_1")) ui::cellIn(*box).show(gift ? rewardView(gift->reward) : ui::ItemView{});
    // The second cell repeats the same reward, which is how the double is shown.
    if (auto *box = view().get("ImageView_2"))
        ui::cellIn(*box).show(doubled ? rewardView(gift->reward) : ui::ItemView{});

    for (const char *name : {"ImageView_member", "ImageView_67609", "Label_1"}) view().setVisible(name, doubled);
    view().setVisible("Label_2", !doubled);
    if (doubled) view().setPicture("ImageView_67609", "#" + resmng::getVipBTypeIcon(gift->vip));
}

void ThirtyLoginPanel::sign() {
    const int day = dayToSign(record());
    if (dayStatus(record(), day) == DayStatus::SignNow) return askToSign(day);
    // The button can be touched only for SignNow and MakeUp, so what gets here is a make-up. The
    // day is fixed when the question opens, so a yes signs the day that was asked about; update()
    // closes the question when the record changes.
    question_.open(*this, [day] { return ui::questionBox(makeUpQuestion(record()), [day] { askToSign(day); }); });
}
