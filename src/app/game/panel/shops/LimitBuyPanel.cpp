/*
 * Keeps up to four offers in slots_ and draws each into its own card. The server's text fills the
 * slots through updateInfo, and onLimitBuy changes the sold count of one of them. A clock ticking
 * each second shows the time left and asks for new offers after the reset. buy() sends a request
 * and changes nothing here.
 */
#include "app/game/panel/shops/LimitBuyPanel.h"

#include "app/game/model/OpenTimes.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "native/net/Protocol.h"

namespace {

// The widgets of a slot have the same names but for their endings.
struct SlotNames {
    const char *background, *ending;
};
// The position in this table is the index into slots_, so the two must have the same length.
constexpr SlotNames SLOTS[]{{"ImageView_sale1Bg", ""},
                            {"ImageView_sale1Bg_2", "_0"},
                            {"ImageView_sale1Bg_3", "_1"},
                            {"ImageView_sale1Bg_2_0", "_0_0"}};

const PanelRow row = panelRow<LimitBuyPanel>(resmng::LIMITBUY);

}  // namespace

LimitBuyPanel::LimitBuyPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_TimeBuy") {
    view().onQuietTap("Button_CloseWin", [this] { this->close(); });
    for (size_t slot = 0; slot < slots_.size(); ++slot)
        ui::onQuietPay(view(), std::string("Button_sale1Buy") + SLOTS[slot].ending, [this, slot] { buy(slot); });

    // Called once at once, so that the time stands there before the first tick.
    watchTime();
    run(engine::every(1, [this] { watchTime(); }));
    NetSend::to_server(scriptmsg::c2s_limitbuy_info);
}

// The new offers are asked for a moment late, so that the server has them.
void LimitBuyPanel::watchTime() {
    constexpr double MOMENT = 2;
    const int left = secondsToReset(resmng::serverTime());
    // The time left falls until the reset, where it jumps from about 1 to 86400, and that rise is
    // the signal. secondsLeft_ starts at INT_MAX, so the first call doesn't take itself for a
    // reset.
    if (left > std::exchange(secondsLeft_, left))
        ui::later(*this, MOMENT, [] { NetSend::to_server(scriptmsg::c2s_limitbuy_info); });
    view().setText("Label_1168050", timeText(left));
}

// Shifting by half a day turns noon into the end of a day. 11:59:59 gives 1, 12:00:00 gives 86400,
// 13:00:00 gives 82800; the result is never 0.
int LimitBuyPanel::secondsToReset(const engine::LocalTime &now) {
    constexpr int DAY = 86400, NOON = DAY / 2;
    return DAY - ((now.hour * 60 + now.minute) * 60 + now.second + NOON) % DAY;
}

std::string LimitBuyPanel::timeText(int left) {
    return std::to_string(left / 3600) + ":" + std::to_string(left / 60 % 60) + ":" + std::to_string(left % 60);
}

// The format drops trailing zeros: 15000 becomes "1.5" and 20000 becomes "2".
std::string LimitBuyPanel::goldText(int gold) {
    char number[32];
    std::snprintf(number, sizeof number, "%.14g", gold / 10000.0);
    return std::string(number) + "万金币";
}

// Offers stand between commas, their fields between "&" in the order of Offer.
void LimitBuyPanel::updateInfo(const std::string &text) {
    // The map sorts the offers by their index, which decides their slots. Of two with the same
    // index the later one stays.
    std::map<int, Offer> offers;
    for (const std::string &piece : resmng::split(text, ",")) {
        const resmng::Fields in(piece, "&");
        if (in.count() < 2) continue;
        offers[in.num(0)] = {in.num(0), in.text(1), in.num(2), in.num(3), in.num(4),
                             in.num(5), in.num(6),  in.num(7), in.num(8), in.num(9)};
    }
    size_t slot = 0;
    // Offers after the fourth are dropped, and slots that get none keep what they had.
    for (auto offer = offers.begin(); offer != offers.end() && slot < slots_.size(); ++offer, ++slot) {
        slots_[slot] = offer->second;
        drawSlot(slot);
    }
}

void LimitBuyPanel::onLimitBuy(int index, int sold) {
    for (size_t slot = 0; slot < slots_.size(); ++slot) {
        if (!slots_[slot] || slots_[slot]->buyindex != index) continue;
        slots_[slot]->salednum = sold;
        return drawSlot(slot);
    }
}

// The slot must hold an offer; both callers see to that.
void LimitBuyPanel::drawSlot(size_t slot) {
    const Offer &offer = *slots_[slot];
    const ui::LayoutView card = view().part(SLOTS[slot].background);
    const std::string ending = SLOTS[slot].ending;
    card.setVisible("Panel_offer", offer.hasPrice());
    if (!offer.hasPrice()) return;

    ui::ItemView item = ui::itemNamed(offer.item, offer.itemnum);
    item.bound = offer.isbind > 0;
    ui::cellIn(*card.get("ImageView_1168056" + ending)).show(item);
    card.setText("Label_name", offer.item);

    // The present price decides the currency for both labels, so the former and the present price
    // are always in the same one.
    auto price = [&offer](int ingots, int gold) {
        return offer.needvcoin > 0 ? std::to_string(ingots) + "元宝" : goldText(gold);
    };
    card.setText("Label_sale1MoneyOld" + ending, price(offer.oldvcoin, offer.oldmoney));
    card.setText("Label_sale1MoneyNew" + ending, price(offer.needvcoin, offer.needmoney));
    const int64_t left = int64_t(offer.limitnum) - offer.salednum;
    card.setText("Label_sale1Num" + ending, std::to_string(left) + "/" + std::to_string(offer.limitnum));
    card.setBright("Button_sale1Buy" + ending, left > 0);
}

// Works from the last sold count that the server told. An empty slot or an offer without a price
// is passed over silently.
void LimitBuyPanel::buy(size_t slot) const {
    const std::optional<Offer> &offer = slots_[slot];
    if (!offer || !offer->hasPrice()) return;
    if (offer->salednum >= offer->limitnum) return FadeMsgPanel::show_common_msg("该礼包已售完，无法购买");
    NetSend::to_server(scriptmsg::c2s_limitbuy_buy, offer->buyindex);
}
