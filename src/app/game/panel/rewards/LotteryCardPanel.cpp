/*
 * Runs a card draw: drawCard notes the tapped card in pending_ and sends the request,
 * show_net_item puts the prize on that card's face and logs it, and flip turns it over. pending_
 * keeps a second draw out until the turn ends or the record reports the draw as ended. While
 * flipping_ is set, redraws leave the cards alone. Otherwise, what lies face up is rebuilt from
 * the lottery log.
 */
#include "app/game/panel/rewards/LotteryCardPanel.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/RedDots.h"

namespace {

constexpr int SHOWCASE[]{20123, 20124, 20125, 109000, 99000, 49000, 69000, 59000};
constexpr int QUANTITIES[]{19000, 19001, 19009};  // come without an item change: the record names them
constexpr int DRAW_ENDED = 2;
constexpr double HALF_TURN = 0.2;  // seconds
constexpr float QUARTER = std::numbers::pi_v<float> / 2;

struct LotteryCardState {
    int login_card_lottery_ = 0;
};

// Seen from the front, what turns is as wide as the cosine of its angle.
engine::Action swivel(float from, float to) {
    // From 0 to QUARTER a side narrows from full width to nothing; from -QUARTER to 0 it widens
    // again.
    return engine::tween(HALF_TURN, from, to,
                         [](engine::Node &side, float angle) { side.setScale(std::cos(angle), 1); });
}

ui::LayoutView addCardSide(engine::Widget &place, std::string_view layout) {
    ui::LayoutView side(layout);
    if (side) place.add(side.take())->align({0.5, 0.5}, {0, 0});
    return side;
}

const PanelRow row = panelRow<LotteryCardPanel>(resmng::LOTTERY_CARD_INFO);

}  // namespace

int resmng::getLoginLotteryNumber() {
    return stateOf<LotteryCardState>().login_card_lottery_;
}

LotteryCardPanel::LotteryCardPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_DailyMark_BG", "Button_CloseDailyMark") {
    // First, as redraw shows and hides the sides that are made here.
    layCards();
    redraw();
    NetSend::getGiftReward("getContinueLoginInfo");
}

void LotteryCardPanel::layCards() {
    for (int card = 1; card <= CARDS; ++card) {
        engine::Widget *place = view().get("Card_" + std::to_string(card));
        if (!place) continue;
        Card &sides = cards_[size_t(card - 1)];
        sides.face = addCardSide(*place, "interface/UI_DailyMark_BG_Card_2");
        sides.back = addCardSide(*place, "interface/UI_DailyMark_BG_Card_1");
        ui::onPay(sides.back.root(), [this, card] { drawCard(card); });
    }
}

void LotteryCardPanel::redraw() {
    addItemToBottom();
    if (!flipping_) setCardLogUI();
}

void LotteryCardPanel::addItemToBottom() {
    int number = 0;
    for (int typeId : SHOWCASE) {
        engine::Widget *slot = view().get("ImageView_ItemBg" + std::to_string(++number));
        if (!slot) continue;
        // Clears the sparkle of the last redraw too, which would otherwise pile up.
        slot->removeAllChildren();
        if (ui::cellIn(*slot).show({.typeId = typeId})) shops::addSparkle(*slot);
    }
}

void LotteryCardPanel::setCardLogUI() {
    const auto lay = [](const Card &card, bool up) {
        if (!card.back || !card.face) return;
        card.back.root()->setActive(!up);
        card.face.root()->setVisible(up);
    };
    // Every card goes face down before the log turns up those of this character; entries under
    // other names are passed over.
    for (const Card &card : cards_) lay(card, false);
    // showPrize also checks the card's range, so it has to come before the index into cards_.
    for (const DrawnCard &drawn : info().getLotteryLog())
        if (drawn.name == info().character_name_ && showPrize(drawn.card, drawn.typeId))
            lay(cards_[size_t(drawn.card - 1)], true);
}

void LotteryCardPanel::updateUI() {
    const LoginLottery &record = info().login_lottery_info_;
    const int left = std::max(record.timeLeft, 0);
    // Stored before the recount, so that getLoginLotteryNumber gives the new count by then.
    stateOf<LotteryCardState>().login_card_lottery_ = left;
    recountDot(resmng::LOTTERY_CARD_INFO);
    view().setText("Label_Days", std::to_string(std::max(record.day, 0)) + "天");
    view().setText("Label_Cards", std::to_string(left) + "张");

    // Ahead of the test of flipping_: a prize shown here starts the turn, and the return below
    // then leaves pending_ and the cards to it. Any later, DRAW_ENDED could already have cleared
    // the pending card.
    if (std::ranges::count(QUANTITIES, record.item)) show_net_item(record.item);
    if (flipping_) return;
    if (record.autoOpen == DRAW_ENDED) pending_ = NO_CARD;
    setCardLogUI();  // a new cycle has emptied the log
}

void LotteryCardPanel::drawCard(int card) {
    if (pending_ != NO_CARD) return;
    pending_ = card;
    NetSend::getGiftReward("onContinueLoginLottery");
}

void LotteryCardPanel::show_net_item(int typeId) {
    if (flipping_ || !showPrize(pending_, typeId)) return;
    // Logged before the turn, since setCardLogUI at its end lays the cards by the log.
    info().getLotteryLog().push_back({info().character_name_, pending_, typeId});
    info().saveLotteryLog();
    flip(cards_[size_t(pending_ - 1)]);
}

bool LotteryCardPanel::showPrize(int card, int typeId) {
    if (card < 1 || card > CARDS) return false;
    engine::Widget *slot = cards_[size_t(card - 1)].face.get("ImageView_Item");
    return slot && ui::cellIn(*slot).show({.typeId = typeId});
}

// About its vertical axis: the back turns until it is seen on edge, and then the face comes round.
void LotteryCardPanel::flip(const Card &card) {
    using namespace engine;
    Widget *back = card.back.root(), *face = card.face.root();
    flipping_ = true;
    back->run(swivel(0, QUARTER));
    // Starts at no width and waits HALF_TURN while the back narrows, so the whole turn takes 0.4
    // seconds.
    face->setScale(0, 1);
    face->setVisible(true);
    const auto end = [this, back] {
        // The turn left the back at no width; it is needed whole when the card is next laid face
        // down.
        back->setScale(1);
        pending_ = NO_CARD;
        flipping_ = false;
        setCardLogUI();
    };
    face->run(sequence({delay(HALF_TURN), swivel(-QUARTER, 0), call(end)}));
}
