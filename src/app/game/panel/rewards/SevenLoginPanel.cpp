/*
 * Shows seven login steps in a sideways list next to a figure whose parts appear as their steps
 * are claimed. jumpTo() is the one place that changes index_, and it brings the scroll position,
 * arrows, number and claim button into line with it. Touches and the wheel move the list freely;
 * snapSoon() then waits, and snap() turns the offset back into a step for jumpTo(). When the
 * record changes, updateSLpanel() redraws the figure and moves on to the next step.
 */
#include "app/game/panel/rewards/SevenLoginPanel.h"

#include <algorithm>
#include <cmath>

#include "app/game/data/LoginCalendars.h"
#include "app/game/data/PropItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/RewardView.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "app/ui/RowList.h"
#include "engine/scene/Touch.h"
#include "engine/ui/ListView.h"
#include "native/role/GameRole.h"

namespace {

constexpr int STEPS = 7, CELLS_A_STEP = 4, SNAPPING = 1;
constexpr double WATCH_TIME = 0.05, SNAP_DELAY = 1;                   // seconds
constexpr float SNAP_LIMITS[]{150, 350, 550, 800, 1120, 1360, 1750};  // scrolled so far, the list settles on each step

struct FigurePart {
    const char *button, *image;
    int step;
    size_t reward;  // which of that step's it is
};

// Both huwan buttons stand for the same reward, the second of step 3, so one prize fills two
// places on the figure.
constexpr FigurePart PARTS[]{
    {"Button_toukui", "ImageView_toukui", 1, 0},       {"Button_yifu", "ImageView_yifu", 2, 0},
    {"Button_yaodai", "ImageView_yaodai", 2, 1},       {"Button_shoe", "ImageView_shoe", 3, 0},
    {"Button_huwan1", "ImageView_huwan", 3, 1},        {"Button_huwan2", "ImageView_huwan2", 3, 1},
    {"Button_xianglian", "ImageView_xianglian", 3, 2}, {"Button_weapon", "ImageView_weapon", 4, 0},
};

// The touch handlers of showReward() keep references into this list, so it has to be lasting data
// and not a temporary.
const std::vector<data::Prize> &getPropReward(int step) {
    return data::totalLoginRewards(step, role().mJob, role().mGender);
}

SevenLogins record() {
    return info().total_login_reward_.value_or(SevenLogins{});
}

// The step must lie within 1 to STEPS, as the index is not checked; jumpTo() clamps before it
// asks.
bool isClaimed(int step) {
    return record().claimed[size_t(step - 1)] > 0;
}

// Gives the first unclaimed step, whether or not its day has come: with steps 1 to 3 claimed it is
// 4. With all claimed it falls back to 1.
int nextStep() {
    for (int step = 1; step <= STEPS; ++step)
        if (!isClaimed(step)) return step;
    return 1;
}

std::string heroPicture() {
    // Any job other than the two named takes "zs", and any gender but female takes "m". A female
    // CARRER_FS gives "showfsf.png".
    const char *job = role().mJob == resmng::CARRER_FS ? "fs" : role().mJob == resmng::CARRER_DS ? "ds" : "zs";
    return std::string("show") + job + (role().mGender == resmng::SEX_FEMALE ? "f.png" : "m.png");
}

const PanelRow row = panelRow<SevenLoginPanel>(resmng::SEVEN_LOGIN_REWARD);

}  // namespace

SevenLoginPanel::SevenLoginPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_leijidenglu_new"),
      list_(view().get<engine::ListView>("ListView_item")) {
    view().onTap("prize", [] { NetSend::getGiftReward("totalLoginReward_1"); });
    view().onTap("leijidenglu_left", [this] { jumpTo(index_ - 1); });
    view().onTap("leijidenglu_right", [this] { jumpTo(index_ + 1); });
    buildFigure();
    // The rows have to exist before updateSLpanel(), which scrolls to one of them.
    buildSteps();
    updateSLpanel();
    run(engine::every(WATCH_TIME, [this] { watchList(); }));
}

void SevenLoginPanel::updateSLpanel() {
    view().setText("ImageView_304823", std::clamp(record().days, 0, STEPS));
    for (const FigurePart &part : PARTS) view().setVisible(part.image, isClaimed(part.step));
    const int next = nextStep();
    // next_ starts at 0, so the first call always jumps to the step to claim. Later, a claim of
    // step 3 moves the list on to 4, while an unchanged next step leaves the player where they are
    // and only redraws the buttons.
    jumpTo(std::exchange(next_, next) == next ? index_ : next);
}

// A part that is not won yet is a shadow of itself.
void SevenLoginPanel::buildFigure() {
    view().setPicture("ImageView_hero", heroPicture());
    for (const FigurePart &part : PARTS) {
        view().onTap(part.button, [this, &part] { showPart(part.step); });
        const std::vector<data::Prize> &rewards = getPropReward(part.step);
        // A step may hold fewer rewards for this job and gender than the table of parts names.
        if (part.reward >= rewards.size()) continue;
        const ui::ItemView piece{.typeId = rewards[part.reward].item.value, .tip = 0};
        // The shadow and the image get the same piece; updateSLpanel() shows the image once the
        // step is claimed.
        for (engine::Widget *slot : {view().part(part.button).get("ImageView_shadow"), view().get(part.image)})
            if (slot) ui::cellIn(*slot).show(piece);
    }
}

void SevenLoginPanel::buildSteps() {
    ui::RowList(list_, view().get("Panel_step")).fill(STEPS, [this](int i, const ui::LayoutView &box) {
        const std::vector<data::Prize> &rewards = getPropReward(i + 1);
        // With one or two rewards the lower pair of cells goes as a whole. With three, the lower
        // panel stays and only the fourth slot is hidden.
        box.setVisible("Panel_lower", rewards.size() > CELLS_A_STEP / 2);
        for (size_t place = 0; place < CELLS_A_STEP; ++place) {
            engine::Widget *slot = box.get("ImageView_reward" + std::to_string(place + 1));
            if (!slot) continue;
            slot->setVisible(place < rewards.size());
            if (slot->visible()) showReward(*slot, rewards[place]);
        }
    });
    if (list_) list_->onTouch([this](const engine::Touch &touch) { followFinger(touch); });
}

// A finger that drags the list may have come down on a reward.
void SevenLoginPanel::showReward(engine::Widget &slot, const data::Prize &prize) {
    ui::ItemCell &cell = ui::cellIn(slot);
    cell.show(rewardView(prize));
    cell.onTouch([this, &prize](const engine::Touch &touch) {
        followFinger(touch);
        // Only a finger that lifts opens the tip; a cancelled touch just lets go of the list.
        if (touch.phase != engine::TouchPhase::Ended) return;
        ui::playClick();
        showTip(prize);
    });
}

void SevenLoginPanel::showTip(const data::Prize &prize) {
    ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(prize.item.value));
}

void SevenLoginPanel::showPart(int step) {
    jumpTo(step);
    const std::vector<data::Prize> &rewards = getPropReward(step);
    if (!rewards.empty()) showTip(rewards.front());
}

void SevenLoginPanel::followFinger(const engine::Touch &touch) {
    // Any phase other than Began and Moved counts as letting go. A waiting snap is dropped at each
    // touch, so the list is not pulled away under the finger, and the delay starts afresh on
    // release.
    held_ = touch.phase == engine::TouchPhase::Began || touch.phase == engine::TouchPhase::Moved;
    stopByTag(SNAPPING);
    if (!held_) snapSoon();
}

// The mouse wheel moves it without a touch.
void SevenLoginPanel::watchList() {
    if (list_ && list_->moving() && !held_) snapSoon();
}

void SevenLoginPanel::snapSoon() {
    ui::laterOnce(
        *this, SNAP_DELAY, [this] { snap(); }, SNAPPING);
}

void SevenLoginPanel::snap() {
    // Finds the first limit not below the distance: 400 lies under 550, the third, and gives step
    // 3, while exactly 350 still gives step 2. Beyond the last limit the shown step stays.
    const float *limit = std::ranges::lower_bound(SNAP_LIMITS, std::abs(list_->offset().x));
    jumpTo(limit == std::end(SNAP_LIMITS) ? index_ : int(limit - SNAP_LIMITS) + 1);
}

void SevenLoginPanel::jumpTo(int step) {
    // The clamp lets the arrows ask for step 0 or 8 without harm.
    index_ = std::clamp(step, 1, STEPS);
    // A snap still waiting would move the list off the step just chosen.
    stopByTag(SNAPPING);
    // The first step is at 0 percent and the last at 100, so step 4 is at 50.
    if (list_) list_->scrollToPercent(100.f * float(index_ - 1) / (STEPS - 1));
    view().setBright("leijidenglu_left", index_ > 1);
    view().setBright("leijidenglu_right", index_ < STEPS);
    view().setText("Label_310597", index_);
    view().setActive("prize", !isClaimed(index_));
    view().setVisible("Label_Got", isClaimed(index_));
}
