/*
 * Fills one part of the layout per row of memberCards. The constructor sets what stays the same,
 * the texts and the buttons; updateMonthCardUI runs on each refresh and switches a card between
 * offered and held by comparing its id with current_card_type. The held card goes on to showHeld,
 * which reads the state of its benefits from info(). Taps only send requests, so the page itself
 * changes at a later refresh.
 */
#include "app/game/panel/shops/VipCards.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/core/Clock.h"
#include "native/world/GameData.h"

namespace {

// What a held card brings, in the order of the server's three items.
struct Benefit {
    // These are names of widgets inside a card's layout. The function below them tells whether the
    // benefit can still be had, and reads info() afresh at each call.
    const char *place, *button, *mark;
    bool (*waits)();
};
// The position here is also the index into month_card_uiitem, so this order can't change alone.
constexpr Benefit BENEFITS[]{
    {"ImageView_giftbg", "Button_gift", "ImageView_getgift", [] { return info().gift_already_get <= 0; }},
    {"ImageView_buffbg", "Button_buff", "ImageView_getbuff", [] { return info().buff_already_get <= 0; }},
    {"ImageView_cleanbg", "Button_clean", "ImageView_clean", [] { return info().have_clean_pk_times > 0; }},
};

ui::LayoutView viewOf(const ui::LayoutView &page, const data::MemberCard &card) {
    return page.part("ImageView_card" + std::to_string(card.id));
}

std::string timeLeft() {
    const int64_t end = info().month_card_endtime, now = GameData::clock().epochSeconds();
    if (end == 0) return "";
    // An end already past counts as 0 minutes. With 93784 seconds left there are 1563 minutes or
    // 26 hours, shown as 1 day, 2 hours and 3 minutes.
    const int64_t minutes = end > now ? (end - now) / 60 : 0, hours = minutes / 60;
    return std::to_string(hours / 24) + "天" + std::to_string(hours % 24) + "小时" + std::to_string(minutes % 60) +
           "分";
}

}  // namespace

VipCards::VipCards() : FeaturePanel(nullptr, "interface/UI_VIP_Time") {
    for (const data::MemberCard &row : data::memberCards) {
        const ui::LayoutView card = viewOf(view(), row);
        std::string lines;
        for (const std::string &line : row.lines) lines += (lines.empty() ? "" : "\n") + line;
        card.setText("Label_levelnote", lines);
        card.setText("Label_price", row.price);

        const std::string id = std::to_string(row.id);
        ui::onPay(card, "Button_buy", [this, &row] { buy(row.id); });
        card.onTap("Button_gift", [id] { NetSend::getGiftReward("monthCardReward_gift_" + id); });
        card.onTap("Button_buff", [id] { NetSend::getGiftReward("monthCardReward_buff_" + id); });
        ui::onPay(card.find("Button_clean"), [] { NetSend::getGiftReward("VipCleanPK"); });
    }
}

void VipCards::updateMonthCardUI() {
    for (const data::MemberCard &row : data::memberCards) {
        const ui::LayoutView card = viewOf(view(), row);
        const bool held = info().current_card_type == row.id;
        card.setVisible("Panel_offered", !held);
        card.setVisible("Panel_held", held);
        if (held) showHeld(card);
    }
}

void VipCards::showHeld(const ui::LayoutView &card) {
    const std::vector<int> &items = info().month_card_uiitem;
    for (size_t i = 0; i < std::size(BENEFITS); ++i) {
        const Benefit &benefit = BENEFITS[i];
        // A card whose layout lacks the place skips the benefit. The index still moves on, so the
        // later benefits keep their own items.
        if (!card.has(benefit.place)) continue;
        ui::cellIn(*card.get(benefit.place)).show({.typeId = i < items.size() ? items[i] : 0});
        card.setActive(benefit.button, benefit.waits());
        card.setVisible(benefit.mark, !benefit.waits());
    }
    if (card.has("Label_times")) card.setText("Label_times", info().have_clean_pk_times);
    card.setText("Label_lasttime", timeLeft());
}

void VipCards::buy(int card) {
    auto send = [card] { NetSend::getGiftReward("monthCardBuy_" + std::to_string(card)); };
    const int held = info().current_card_type;
    // Sends at once when no card is held or the held id is the same or higher. With card 1 held,
    // buying card 3 asks first.
    if (held < 1 || held >= card) return send();
    ui::confirmThen(*this, "原月卡有效期将被覆盖,是否确认购买", send);
}
