/*
 * Draws the tiger board from the client state and sends the player's hits and refreshes to the
 * server. If the state is there, the constructor draws at once; otherwise it asks for it and
 * leaves the drawing to updateTigerInfo(). Each place shows a tiger or, once beaten, its prize.
 * The spin for the great prize only plays out a result that it is given. The update methods need
 * the tiger state to be present.
 */
#include "app/game/panel/shops/TigerPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/HeroView.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/ui/ImageView.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"

using namespace engine;

namespace {

struct Breed {
    int look;
    float scale;
};
// The two looks differ in natural size, so each has its own scale.
constexpr Breed ORDINARY{4022, 1.45f}, WHITE{9102, 1.05f};
constexpr Vec2 FEET{0, -28};         // from the middle of a tiger's place
constexpr double APPEARANCE = 0.05;  // from one tiger to the next
constexpr double SPIN_STEP = 0.1;
constexpr ui::FrameEffect BLOW{"get", "get%d.png", 1, 8, 0.06};

const std::optional<TigerInfo> &tigers() {
    return stateOf<TigerState>().tigerInfo_;
}

int greatPrizes() {
    return int(data::propAllKillTigerItem.size());
}

const PanelRow row = panelRow<TigerPanel>(resmng::TIGER);

}  // namespace

TigerPanel::TigerPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Tiger") {
    view().onQuietTap("Button_closeWin", [this] { this->close(); });
    view().onQuietTap("Button_1156549", [this] { ShowRuleManager::show(*this, "tiger"); });
    ui::onQuietPay(view(), "Button_1156543", [] { NetSend::to_server(scriptmsg::c2s_tiger_refresh); });
    view().setText("Label_refreshPrice", data::TIGER_REFRESH_VCOIN);

    // The places must be known before the constructor's last line, which may already draw into
    // them. Widgets count from 1, the array from 0.
    for (size_t i = 0; i < places_.size(); ++i) places_[i] = view().get("Panel_tiger" + std::to_string(i + 1));
    int number = 0;
    for (const data::WeightedPrize &great : data::propAllKillTigerItem)
        ui::cellIn(*view().get("ImageView_item" + std::to_string(++number))).show(shops::viewOf(great.prize));

    tigers() ? updateTigerInfo() : NetSend::to_server(scriptmsg::c2s_tiger_info);
}

void TigerPanel::updateTigerInfo() {
    updateTigerScore();
    for (const auto &[number, cell] : tigers()->tPosInfo) drawCell(number, cell);
}

void TigerPanel::updateTigerKill(int cell) {
    updateTigerScore();
    // The cell must already be in tPosInfo, as the lookup comes before drawCell() checks the
    // number. The blow is added after the redraw, which clears the place and would wipe it out.
    if (Widget *place = drawCell(cell, tigers()->tPosInfo.at(cell))) place->add(BLOW.once());
}

void TigerPanel::updateTigerScore() {
    const int64_t missing = int64_t(data::TIGER_TIME_NEED) - tigers()->tScore;
    view().setText("Label_1156552", "再充值" + std::to_string(missing) + "元宝可免费打虎一次");
    view().setText("Label_1156553_0", tigers()->tTimes);
}

Widget *TigerPanel::drawCell(int number, const TigerCell &cell) {
    // Numbers come from the state and count from 1; one that has no place on the board is skipped.
    if (number < 1 || number > int(places_.size())) return nullptr;
    Widget &place = *places_[size_t(number - 1)];
    place.removeAllChildren();
    // Taps are switched off for each redraw, so a place that now shows a prize no longer sends a
    // hit.
    place.setTouchable(false);
    // No item id means that the tiger still stands. Otherwise the place shows the prize, or stays
    // empty if no cell can be made for it.
    if (cell.itemid == 0) {
        addTiger(place, number, cell.brare > 0);
    } else if (auto prize = ui::ItemCell::make({.typeId = cell.itemid, .number = cell.itemnum})) {
        place.add(std::move(prize));
    }
    return &place;
}

void TigerPanel::addTiger(Widget &place, int number, bool white) {
    const Breed breed = white ? WHITE : ORDINARY;
    auto *tiger = place.add(std::make_shared<ui::HeroView>());
    tiger->setPosition(FEET);
    tiger->setScale(breed.scale);
    tiger->turnHalfRight();
    // Dresses the tigers one after another: number 1 after 0.05, number 8 after 0.4. The delay
    // runs on the tiger itself, because it keeps a bare pointer to it.
    ui::later(*tiger, number * APPEARANCE, [tiger, breed] { tiger->setDress({breed.look, -1, -1, -1, -1}); });
    ui::onQuietPay(&place, [number] { NetSend::to_server(scriptmsg::c2s_tiger_kill, number); });
}

// Some full laps, on to the end of the row, and from there to the prize.
void TigerPanel::showKillAllReward(int prize, int typeId) {
    if (prize < 1 || prize > greatPrizes()) return logWarning("there is no great prize %d", prize);
    const int laps = GameData::random().between(3, 6);
    // The rest of the row and the prize's own place make the walk end on the prize wherever it
    // began. With 8 prizes, the light on 3, prize 5 and 4 laps: 32 + 8 - 3 + 5 = 42 steps, and 42
    // steps on from 3 is place 5.
    const int steps = laps * greatPrizes() + greatPrizes() - highlighted_ + prize;
    // Reads the light's place when it runs, not now, so the same step can be repeated. The last
    // place wraps to 1: with 8 prizes, 8 % 8 + 1 = 1.
    Action step = sequence({delay(SPIN_STEP), call([this] { moveHighlight(highlighted_ % greatPrizes() + 1); })});

    Widget *highlight = view().get("ImageView_highlight");
    // Steps left over from an earlier spin would also move highlighted_ and spoil the count.
    highlight->stopAll();
    highlight->setVisible(true);
    moveHighlight(highlighted_);
    // The easing covers the whole chain of steps, so the light starts slowly, speeds up and slows
    // down before it stops. The prize flies to the bag only after that.
    highlight->run(sequence({ease(Easing::SineInOut, sequence(std::vector<Action>(size_t(steps), step))),
                             call([typeId] { shops::flyToBag(typeId); }), blink(0.9, 3)}));
}

void TigerPanel::moveHighlight(int prize) {
    highlighted_ = prize;
    view().get("ImageView_highlight")->setPosition(view().get("ImageView_item" + std::to_string(prize))->position());
}
