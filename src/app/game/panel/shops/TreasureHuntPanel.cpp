/*
 * Runs the treasure hunt: an opening, then the boxes with their prices and free draws, then the
 * results of a draw. build() follows the opening and sets ready_; timers and results that come
 * earlier are not shown. askToDraw() checks the terms and sends the request, onLotteryResult()
 * gathers the prizes one by one, and playLotteryResult() swaps the boxes for the result window.
 * showBoxes() is the way back, from that window as well as after a request without an answer.
 */
#include "app/game/panel/shops/TreasureHuntPanel.h"

#include "app/game/data/Lotteries.h"
#include "app/game/model/ChanceState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/game/panel/shops/TreasurePreview.h"
#include "app/game/panel/shops/TreasureResult.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Backdrop.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Hud.h"
#include "app/ui/Later.h"
#include "app/ui/OpenPanels.h"
#include "app/ui/Paying.h"
#include "app/ui/SoftSprite.h"
#include "engine/ui/ImageView.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace engine;

namespace {

// These are the ids of the rows in propXunBaoBox and also the numbers at the end of the widget
// names, so the three must agree.
enum Box { BOUND_BOX = 1, EQUIPMENT_BOX = 2, RING_BOX = 3 };
constexpr double TIME_TO_ANSWER = 5;
// Tags of running actions: DRAWING on the panel while a request is open, COUNTING on a label while
// it counts down.
constexpr int DRAWING = 1, COUNTING = 2;
constexpr ui::FrameEffect CHEST_FLASH{"chestflash", "chestflash_%d.png", 1, 10, 0.12};

TreasureHuntState &state() {
    return stateOf<TreasureHuntState>();
}

std::string named(const char *widget, int box) {
    return widget + std::to_string(box);
}

const PanelRow row = panelRow<TreasureHuntPanel>(resmng::TREASURE_INFO);

}  // namespace

TreasureHuntPanel::TreasureHuntPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_NewTreasureHunt_Main2") {
    ui::addBackdrop(*this, {0, 0, 0, 255});
    auto *sky = add(std::make_shared<ui::SoftSprite>("bg_treasure.jpg"), -1);
    sky->setOpacity(90);  // names of every quality can be read on it

    NetSend::to_server(scriptmsg::c2s_getXBLInfo);
    playOpening();
}

void TreasureHuntPanel::playOpening() {
    // The boxes stay hidden until build() ends with showBoxes().
    view().root()->setVisible(false);
    auto *title = add(std::make_shared<Sprite>("treasure_title.png"));
    title->setScale(0.2f);
    title->run(sequence({ease(Easing::BounceOut, scaleTo(0.5, 1)), parallel({moveBy(0.3, {0, 190}), fadeOut(0.3)}),
                         call([this] { build(); }), removeSelf()}));
}

void TreasureHuntPanel::build() {
    // Set before updateTimer() below, which does nothing without it. Timers that came during the
    // opening are still in the state and are picked up there.
    ready_ = true;
    view().onTap("Button_store", [this] { cangkuPanel.open(*this); });
    view().onTap("Button_shop", [] { openPanel(resmng::XUN_BAO_MALL_INFO); });
    for (const data::TreasureBox &row : data::propXunBaoBox) {
        const int box = row.id;
        ui::onPay(view(), named("Button_lotteryone", box), [this, box] { askToDraw(box, 1); });
        ui::onPay(view(), named("Button_lotteryfive", box), [this, box] { askToDraw(box, 5); });
        view().onTap(named("Button_chest", box), [this, box] { showBoxTips(box); });
        view().get(named("Button_chest", box))->add(CHEST_FLASH.looping());
        view().setText(named("Label_price5_", box), row.price5);
    }
    ui::Hud::current()->panels->ask(resmng::TREASURE_INFO, [] { NetSend::to_server(scriptmsg::c2s_xbtimer); });
    updateTimer();
    showBoxes();
}

void TreasureHuntPanel::refresh() {
    view().setText("Label_gold_num", role().mVCoin);
    view().setText("Label_binding_gold_num", role().mVCoinBind);
    for (auto [label, box] : {std::pair{"Label_zb_num", EQUIPMENT_BOX}, {"Label_tj_num", RING_BOX}}) {
        const int token = data::propXunBaoBox.find(box)->token;
        view().setText(label, std::to_string(ItemQuery::bag().ofType(token).count()) + "个");
        view().setPicture(named("ImageView_price1_", box),
                          isPaidByToken(box) ? std::to_string(token) + ".png" : "img_vcoin.png");
    }
    for (const data::TreasureBox &row : data::propXunBaoBox)
        view().setText(named("Label_price1_", row.id), isPaidByToken(row.id) ? 1 : row.price1);
    if (TreasureCangKU *store = cangkuPanel.get()) store->updateCangKuItemUI();
}

// --- free draws

void TreasureHuntPanel::updateTimer() {
    if (!ready_ || !state().xunbaoTimers) return;
    const XunbaoTimers timers = *state().xunbaoTimers;
    // Free turns of the first box that are left today; the countdown shows the number in its
    // ending.
    const int64_t left = int64_t(data::bindCoinXBMaxFreeTm) - timers.bindFreeTime;
    startCountdown(BOUND_BOX, timers.bindCoinLeft, "后免费(" + std::to_string(left) + "/10)");
    startCountdown(EQUIPMENT_BOX, timers.coinLeft, "后免费");
    if (left > 0) return;
    // With no free turns left, the countdown just started above would end by making the box free.
    // Stopping it leaves the box as startCountdown() set it, not free.
    view().get(named("Label_time", BOUND_BOX))->stopByTag(COUNTING);
    view().setText(named("Label_time", BOUND_BOX), "免费次数已满(0/10)");
}

// The first box is free at 0, the second one a second later.
void TreasureHuntPanel::startCountdown(int box, int seconds, const std::string &ending) {
    auto *label = view().get<Label>(named("Label_time", box));
    // The lambda is mutable because it keeps its own count. From 3 seconds the first box shows 2
    // and 1 and is free on the third tick; the second box also shows 0 and is free on the fourth.
    auto tick = [this, box, label, ending, left = int64_t(seconds)]() mutable {
        if (--left > (box == BOUND_BOX ? 0 : -1)) return label->setText(resmng::hoursMinutesSeconds(left) + ending);
        label->setText("本次免费");
        setFree(box, true);
        // Comes last, since it ends the action that holds this lambda and its captures.
        label->stopByTag(COUNTING);
    };
    // A new countdown takes back an earlier free draw and replaces the old ticker; two on one
    // label would overwrite each other.
    setFree(box, false);
    label->stopByTag(COUNTING);
    label->run(every(1, tick), COUNTING);
}

void TreasureHuntPanel::setFree(int box, bool free) {
    // askToDraw() reads this flag, so the button's picture and the check agree. Boxes count from
    // 1, the array from 0.
    free_[size_t(box - 1)] = free;
    const char *paid = box == BOUND_BOX ? "NewTreasureHunt_b200.png" : "NewTreasureHunt_200.png";
    view().setPicture(named("Button_lotteryone", box), free ? "NewTreasureHunt_free.png" : paid);
}

// --- drawing

bool TreasureHuntPanel::isPaidByToken(int box) {
    const int used = box == RING_BOX ? state().xbl_tejie_times : state().xbl_equip_times;
    const int token = data::propXunBaoBox.find(box)->token;
    // Needs a token type for the box, uses left today and a token in the bag. The ring box has a
    // daily count of its own.
    return token && used < data::TOKEN_USES_A_DAY && resmng::getBagItemByTypeID(token);
}

// Gives the reason for refusing a draw, or "" if it may go ahead. Room in the store comes first,
// as even a free draw needs a cell for each prize.
std::string TreasureHuntPanel::checkCondition(int box, int times, bool free) {
    if (treasureDepot().freeCells() < times) return "仓库空间不足,无法抽取";
    const data::TreasureBox &row = *data::propXunBaoBox.find(box);
    const int price = row.price(times);
    // A free turn covers a single draw only; five at once need the full price. With enough ingots
    // the draw is allowed here, whatever the tokens and their daily limit.
    if ((free && times == 1) || (box == BOUND_BOX ? role().mVCoinBind : role().mVCoin) >= price) return "";

    if (box == BOUND_BOX) return "绑定元宝不足" + std::to_string(price) + ",无法抽取";
    // From here on the ingots don't suffice. A token can stand in for one draw, but not for
    // several.
    if (times > 1 || !resmng::getBagItemByTypeID(row.token))
        return box == RING_BOX ? "元宝不足,无法抽取" : "元宝不足" + std::to_string(price) + ",无法抽取";
    // A token is in the bag, so only the day's limit can still refuse: one ring draw with too few
    // ingots passes while uses are left.
    if (box == RING_BOX) return state().xbl_tejie_times < data::TOKEN_USES_A_DAY ? "" : "已超过每日使用特戒寻宝令上限";
    return state().xbl_equip_times < data::TOKEN_USES_A_DAY ? "" : "已超过每日使用装备寻宝令上限";
}

void TreasureHuntPanel::askToDraw(int box, int times) {
    // One request at a time: the tag runs until the result plays or the waiting time is over.
    if (isRunning(DRAWING)) return;
    const std::string refusal = checkCondition(box, times, free_[size_t(box - 1)]);
    if (!refusal.empty()) return FadeMsgPanel::show_common_msg(refusal);

    // Set only after the checks, so a refused draw leaves the result on screen and its data alone.
    // onLotteryResult() measures the answers against target_times.
    target_box = box;
    target_times = times;
    lottery_result.clear();
    // Cleared before the removal, so that showBoxes() doesn't remove the same window again.
    if (result_) std::exchange(result_, nullptr)->remove();
    NetSend::to_server(scriptmsg::c2s_xunbao, box, times);
    // If no full result arrives in time, the boxes return and the player can draw again.
    ui::later(
        *this, TIME_TO_ANSWER, [this] { showBoxes(); }, DRAWING);
}

void TreasureHuntPanel::onLotteryResult(const std::string &name, int count) {
    const int typeId = ui::itemNamed(name).typeId;
    if (!ready_ || typeId == 0) return;
    lottery_result.push_back({typeId, count});
    // Prizes arrive one per call: of five draws, the first four are only stored and the fifth
    // opens the result. A name that matches no item isn't counted.
    if (int(lottery_result.size()) >= target_times) playLotteryResult();
}

void TreasureHuntPanel::playLotteryResult() {
    // Ends the wait; otherwise its timer would bring back the boxes over the result.
    stopByTag(DRAWING);
    if (result_) result_->remove();
    view().root()->setVisible(false);
    result_ =
        add(std::make_shared<TreasureResult>([this] { showBoxes(); }, target_box, std::exchange(lottery_result, {}),
                                             [this](int times) { askToDraw(target_box, times); }));
}

void TreasureHuntPanel::showBoxes() {
    if (result_) std::exchange(result_, nullptr)->remove();
    view().root()->setVisible(true);
    // Balances, tokens and the store may have changed during the draw.
    refresh();
}

void TreasureHuntPanel::showBoxTips(int box) {
    boxTipWgt_.open(*this, [box] { return std::make_shared<TreasurePreview>(box); });
}
