/*
 * Shows the state of the secret realm as the server tells it and sends back requests to enter,
 * reset or mop up. Opening the panel goes through a request for that state; the arguments then
 * reach update, from the constructor or, for a panel already open, through takeState. The floor
 * drives the tower view, while mopUp_ decides what the mop-up button does and whether the entrance
 * is open. Requests don't change this state themselves: it moves when the server's answers call
 * the public methods, or when the countdown runs out.
 */
#include "app/game/panel/challenges/KunLunPanel.h"

#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/panel/challenges/DepotPanel.h"
#include "app/game/panel/challenges/MopUpPanel.h"
#include "app/game/panel/challenges/TowerFloors.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Later.h"
#include "app/ui/OpenPanels.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "native/net/Protocol.h"
#include "native/shared/TowerHeights.h"

using namespace resmng;
using namespace scriptmsg;

namespace {

constexpr int FLOORS_A_ROW = 10, FLOORS_A_MARK = 3, RESET_SCROLL = 10834, RANK_FIELDS = 4;

// The long form where the text has it: names may hold the short one.
const char *separatorIn(std::string_view text, const char *longForm, const char *shortForm) {
    return text.find(longForm) != text.npos ? longForm : shortForm;
}

void takeState(FeaturePanel &panel, const PanelArgs &args) {
    static_cast<KunLunPanel &>(panel).update(args);
}

const PanelRow row = panelRow<KunLunPanel>(KUNLUN_INFO, {.again = takeState});
const OpenedByAnswer question(KUNLUN_INFO, [] { NetSend::to_server(c2s_kunlun_info); });

}  // namespace

KunLunPanel::KunLunPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_UI_Kunlun"),
      ranks_(view().get<engine::ListView>("ListView_rank"), ui::LayoutView("interface/UI_UI_KunlunList").root()) {
    view().onQuietTap("Button_CloseTower", [this] { this->close(); });
    view().onTap("Button_cangku", [] { openPanel(MOPUP_CANGKU, MopUpCangkuPanel::SECRET_REALM); });
    ui::onPay(view(), "Button_chongzhi", [this] { reset(); });
    ui::onPay(view(), "Button_saodang", [this] { mopUp(); });
    view().onTap("Button_GotoKunlun", [this] { enterKunlun(); });
    ranks_.setEmptyText("暂无排名");
    // The storeys must be in place before update, which draws the floor on them.
    initWaveView();
    update(args);
}

void KunLunPanel::update(const PanelArgs &args) {
    challenge::NamedFields state(args.text(2), "||", 3, 1);
    resetNeed_ = args.num(1);
    itemResetTimes_ = state.num(2);
    setFloor(args.num(0, 1));
    setMaxLv(state.num(0));
    initRank(state.text(1));
}

// --- floors and ranks

void KunLunPanel::initWaveView() {
    auto &tower = *view().get<engine::ListView>("ListView_wave");
    for (int row = 1; row <= ROWS; ++row) {
        ui::LayoutView &storey = stage_btn_list_[size_t(row - 1)];
        storey = appendTowerFloor(tower, row, row * FLOORS_A_ROW);
        storey.onTap("Button_enter", [this] { enterKunlun(); });
    }
}

// The tower stays where it was scrolled to until he stands on another floor.
void KunLunPanel::setFloor(int floor) {
    // nowlv_ starts at 0 and the floor is raised to at least 1 here, so the first call is sure to
    // draw the tower.
    floor = std::max(floor, 1);
    if (std::exchange(nowlv_, floor) != floor) updateStageView();
}

void KunLunPanel::updateStageView() {
    view().setText("Label_floor", nowlv_ > REALM_FLOORS ? "已通关" : std::to_string(nowlv_) + "层");
    view().setBright("Button_GotoKunlun", nowlv_ <= REALM_FLOORS);
    // One floor past the top is allowed, so that a finished realm differs from standing on its
    // last floor.
    int floor = std::clamp(nowlv_, 0, REALM_FLOORS + 1);
    for (int row = 1; row <= ROWS; ++row) {
        const ui::LayoutView &storey = stage_btn_list_[size_t(row - 1)];
        // On floor 23, row 3 gets 23 - 20 = 3 floors and (3 + 2) / 3 = 1 mark, row 2 gets 13 and
        // counts as full, and row 4 gets -7. Only an exact 10, such as floor 30 in row 3, makes
        // the storey's own button work.
        int climbed = floor - (row - 1) * FLOORS_A_ROW;
        showTowerFloor(storey, climbed >= FLOORS_A_ROW, (climbed + FLOORS_A_MARK - 1) / FLOORS_A_MARK);
        storey.get("Button_enter")->setTouchable(climbed == FLOORS_A_ROW);
        storey.setBright("Button_enter", climbed == FLOORS_A_ROW);
    }
    // Taking 1 off first keeps floor 20 in the second row: 19 / 10 = 1. Floor 23 gives 2, and 200
    // / 13 scrolls to about 15 percent.
    const int present = std::clamp((floor - 1) / FLOORS_A_ROW, 0, ROWS - 1);
    view().get<engine::ListView>("ListView_wave")->scrollToPercent(100 * float(present) / (ROWS - 1));
}

void KunLunPanel::initRank(const std::string &text) {
    std::vector<Fields> ranks;
    for (const std::string &entry : split(text, separatorIn(text, "|,|", ","))) {
        challenge::NamedFields rank(entry, separatorIn(entry, "|&|", "&"), RANK_FIELDS, 1);
        // An entry without exactly four fields is dropped, and the others move up.
        if (rank.count() == RANK_FIELDS) ranks.push_back(rank);
    }
    ranks_.fill(ranks.size(), [&](int i, const ui::LayoutView &row) {
        const Fields &rank = ranks[size_t(i)];
        row.setText("Label_num", rank.text(0));
        row.setText("Label_name", rank.text(1));
        row.setText("Label_Level", rank.text(2));
        row.setText("Label_time", challenge::minutesText(rank.num(3)));
    });
}

void KunLunPanel::setMaxLv(int floor) {
    // The record only grows while the panel lives; a lower number told later is ignored.
    maxlv_ = std::max(maxlv_, floor);
    view().setText("Label_jiluNum", maxlv_);
}

void KunLunPanel::enterKunlun() {
    // A finished mop-up bars the way too, until its prize has been taken.
    if (mopUp_ != MopUp::Idle) return FadeMsgPanel::show_common_msg("扫荡中，不可进入");
    NetSend::to_server(c2s_kunlun_enter);
}

// --- the reset

void KunLunPanel::reset() {
    auto send = [] { NetSend::to_server(c2s_kunlun_reset); };
    // A free reset goes out at once. Otherwise the question is built by a function, so that it can
    // follow a price that has changed since the tap.
    if (resetNeed_ == 0) return send();
    auto question = [this]() -> std::string {
        if (resetNeed_ == 0) return "是否免费重置秘境进度？";  // a new day has begun meanwhile
        // The scroll is offered only if one is owned and no reset by scroll has been counted yet.
        // This affects the wording alone: the same message is sent either way.
        const bool byScroll = getItemNumByID(RESET_SCROLL).number > 0 && itemResetTimes_ < 1;
        return byScroll ? "是否消耗秘境重置卷重置秘境进度？"
                        : "是否使用" + std::to_string(resetNeed_) + "元宝重置秘境进度？";
    };
    ui::confirmThen(*this, question, send);
}

void KunLunPanel::resetSucc(int nextPrice, int scrollResets) {
    resetNeed_ = nextPrice;
    itemResetTimes_ = scrollResets;
    setFloor(1);
}

// --- the mop-up

void KunLunPanel::mopUp() {
    // One button serves three states: it starts a mop-up when idle, collects the prize when
    // finished, and asks about paying for speed while one runs.
    if (mopUp_ != MopUp::Running)
        return NetSend::to_server(mopUp_ == MopUp::Idle ? c2s_kunlun_mopup : c2s_kunlun_mopupprize);
    ui::confirmThen(
        *this, "是否花费50元宝立即完成扫荡？", [] { NetSend::to_server(c2s_kunlun_mopupspeed); }, nullptr,
        [this] { return mopUp_ == MopUp::Running; });
}

void KunLunPanel::setMopup(int start, int secondsLeft) {
    engine::Label &time = *view().part("Panel_entrance").get<engine::Label>("Label_time");
    auto format = [](int64_t left) { return (left > 0 ? "剩余时间 " : "") + challenge::minutesText(left); };
    // The old countdown has to stop first, or its end could mark the new state as finished.
    ui::stopCountdown(time);
    time.setVisible(start > 0);
    time.setText(format(0));
    // Only the sign of start matters. A start above 0 with 90 seconds left means Running, the same
    // start with 0 left means Finished, and a start of 0 means Idle whatever the seconds.
    showMopUp(start <= 0 ? MopUp::Idle : secondsLeft > 0 ? MopUp::Running : MopUp::Finished);
    if (mopUp_ == MopUp::Running)
        ui::countdown(
            time, secondsLeft, [this] { showMopUp(MopUp::Finished); }, format);
}

void KunLunPanel::showMopUp(MopUp state) {
    constexpr const char *CAPTIONS[]{"扫荡", "加速扫荡", "领取奖励"};
    mopUp_ = state;
    // The captions follow the order of the enum, whose value is the index.
    view().setText("Label_shop_0", CAPTIONS[size_t(state)]);
    view().setActive("Button_GotoKunlun", state == MopUp::Idle);
}

void KunLunPanel::onMopupPrize(int floor, const std::string &prizes) {
    setFloor(floor);
    // Without a close callback the prize window closes only itself, and the two zeros mark it as
    // the realm's. The setMopup after it returns the panel to Idle and opens the entrance again.
    mopupPanel.openIn(*this, [&] { return std::make_shared<MopUpPanel>(nullptr, prizes, 0, 0); });
    setMopup(0, 0);
}
