/*
 * Writes the time, the wave line and the rewards into one layout at the upper edge, and runs
 * digits and banners as timed sequences on the HUD's message layer. The time comes either from the
 * map's stage time or from a plain countdown; both begin with stopTime(), as they share one label.
 * A wave's count-in hides the time through announcing_ while the counting goes on, and timeShown_
 * keeps what to restore once the banner is done.
 */
#include "app/game/main/InstanceHead.h"

#include "app/game/data/SimpleItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/ui/Amounts.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/Layout.h"
#include "native/world/PixesMap.h"

using namespace engine;

namespace {

constexpr Color TIME_COLORS[]{{255, 120, 255, 255}, {120, 170, 255, 255}, {0, 255, 0, 255}};  // in turn
constexpr int MOST_DIGITS = 5, REWARD_PLACES = 2, STAGE_TIME = 1;
constexpr int COUNT_IN = 7301, BANNER = 7302;  // on the HUD's message layer

int64_t now() {
    return Engine::get().clock().monotonicMs();
}

std::string amountText(int amount) {
    return amount > 1 ? ui::countText(amount, ui::CountStyle::Long) : std::to_string(amount);
}

const HudPartRow row = hudPartRow<InstanceHead>(corner::TOP);

}  // namespace

InstanceHead::InstanceHead(GameUILayer &hud)
    : HudPart(hud),
      view_(addLayout("interface/UI_Instance_Head", {0.5, 1}, {0, -8})),
      timer_ttf_(view_.get<Label>("Label_stageTime")) {}

float InstanceHead::depth() const {
    float depth = 0;
    // Heights grow upwards from this part's place at the screen's edge, so a lower edge at -120
    // means a depth of 120. Hidden lines don't count.
    for (const auto &line : view_.root()->children())
        if (line->visible()) depth = std::max(depth, -ownPoint({0, line->screenArea().y}).y);
    return depth;
}

// --- the time

void InstanceHead::startStageTime() {
    stopTime();
    updateStageTime(0);
    run(every(1,
              [this, last = now()]() mutable { updateStageTime(double(now() - std::exchange(last, now())) / 1000); }),
        STAGE_TIME);
}

void InstanceHead::updateStageTime(double elapsed) {
    PixesMap *map = info().getPixesMap();
    // Comes before the return, so that a missing map or a time of 0 hides the panel. The ticking
    // goes on, and a time set later shows up at the next tick. With 0.4 left, one tick still shows
    // zero and the one after it hides the panel.
    setTimeShown(map && map->stage_time_desc_ > 0);
    if (!timeShown_) return;
    map->stage_time_desc_ = std::max(map->stage_time_desc_ - elapsed, 0.0);
    timer_ttf_->setText(timeText(std::llround(map->stage_time_desc_)));
}

void InstanceHead::startCopyTime(int seconds, bool staysAtZero) {
    stopTime();
    // The old time is already stopped here, so a call with 0 just clears it.
    if (seconds <= 0) return;
    setTimeShown(true);
    ui::countdown(
        *timer_ttf_, seconds, [this, staysAtZero] { setTimeShown(staysAtZero); },
        [this](int64_t left) { return timeText(left); });
}

void InstanceHead::stopTime() {
    stopByTag(STAGE_TIME);
    ui::stopCountdown(*timer_ttf_);
    setTimeShown(false);
}

std::string InstanceHead::timeText(int64_t seconds) {
    // The remainder picks the colour: 60 gives the first, 59 the third, 58 the second, then the
    // first again.
    timer_ttf_->setColor(TIME_COLORS[size_t(seconds) % std::size(TIME_COLORS)]);
    return "剩余时间 " + challenge::minutesText(seconds);
}

void InstanceHead::setTimeShown(bool shown) {
    // Kept even while an announcement hides the panel; announceWave() passes it back in to show
    // the time again.
    timeShown_ = shown;
    view_.setVisible("Panel_time", shown && !announcing_);
}

// --- waves

Node *InstanceHead::showInMiddle(std::shared_ptr<Node> node, int tag) {
    Node &layer = *layers().msg_layer_;
    // One node per tag: a new count-in replaces the old one, but can stand together with a banner.
    layer.removeByTag(tag);
    Node *holder = layer.add(std::make_shared<Node>(), 0, tag);
    pinToScreen(*holder, corner::CENTER, {0, 90});
    // Centred on the holder, so that scaling the holder makes the picture grow or shrink about its
    // middle.
    holder->add(std::move(node))->align({0.5, 0.5}, {0, 0});
    return holder;
}

void InstanceHead::countIn(int digits, double firstAfter, std::function<void()> then) {
    auto picture = std::make_shared<Node>();
    Node *holder = showInMiddle(picture, COUNT_IN);
    std::vector<Action> steps{delay(firstAfter)};
    // A larger number starts at 5 all the same. With 0 or less no digit comes, and `then` follows
    // right after the first delay.
    for (int digit = std::min(digits, MOST_DIGITS); digit >= 1; --digit) {
        // The bare pointer holds because the picture is a child of the holder, and the holder
        // itself runs these steps.
        steps.push_back(call([place = picture.get(), digit] {
            auto *sprite =
                place->add(std::make_shared<Sprite>("interface/big_pucture/num_" + std::to_string(digit) + ".png"));
            sprite->setName("Digit_" + std::to_string(digit));
            sprite->setScale(2);
            // Growing and standing take 0.1 + 0.9 seconds, which matches the delay of 1 before the
            // next digit.
            sprite->run(sequence({scaleTo(0.1, 1), delay(0.9), removeSelf()}));
        }));
        steps.push_back(delay(1));
    }
    if (then) steps.push_back(call(std::move(then)));
    steps.push_back(removeSelf());
    holder->run(sequence(std::move(steps)));
}

void InstanceHead::announceWave(const std::string &wave) {
    // The end of an earlier banner would clear announcing_ and bring the time back in the middle
    // of this count.
    layers().msg_layer_->removeByTag(BANNER);
    announcing_ = true;
    setTimeShown(timeShown_);
    // The digits start after 2 seconds and take 5, so the banner comes at 7 and the time returns a
    // second after that.
    countIn(MOST_DIGITS, 2, [this, wave] {
        showLine("当前第 " + wave + " 波");
        showBanner("第 " + wave + " 波", [this] {
            announcing_ = false;
            setTimeShown(timeShown_);
        });
    });
}

void InstanceHead::showWon() {
    showLine("挑战成功");
}

void InstanceHead::showLine(const std::string &text) {
    view_.setVisible("Panel_wave", true);
    view_.setText("Label_wave", text);
}

void InstanceHead::showBanner(const std::string &text, std::function<void()> then) {
    ui::LayoutView banner("interface/UI_Tower_wavebg");
    banner.setText("Label_wave_num", text);
    Node *holder = showInMiddle(banner.take(), BANNER);
    holder->setScale(0.3f);
    // A sequence needs an action in this place, so an empty call stands in when there is no
    // `then`.
    holder->run(sequence({scaleTo(0.3, 1), delay(0.7), call(then ? std::move(then) : [] {}), removeSelf()}));
}

void InstanceHead::showYanwuWin() {
    auto picture = std::make_shared<Sprite>("#yanwuhuosheng.png");
    picture->setName("Sprite_victory");
    Node *holder = showInMiddle(picture, BANNER);
    holder->setScale(2);
    holder->run(sequence({ease(Easing::BounceOut, scaleTo(0.5, 1)), delay(2), removeSelf()}));
}

// --- rewards

void InstanceHead::addRewardList(const Rewards &rewards) {
    view_.setVisible("Panel_rewards", true);
    for (size_t i = 0; i < REWARD_PLACES; ++i) {
        ui::LayoutView place = view_.part("Panel_reward" + std::to_string(i + 1));
        // An unknown item name hides its own place without moving the others up; rewards past the
        // second aren't shown.
        const resmng::SimpleItem *item = i < rewards.size() ? resmng::simpleItem(rewards[i].first) : nullptr;
        place.root()->setVisible(item != nullptr);
        if (!item) continue;
        place.setPicture("ImageView_icon", "#" + ItemManager::iconName(item->icon_id));
        place.setText("Label_amount", amountText(rewards[i].second));
    }
    // The colour may have been set before the list came, so the remembered one is put on again.
    changeSingleTaskColor(earned_);
}

void InstanceHead::changeSingleTaskColor(bool earned) {
    earned_ = earned;
    for (int place = 1; place <= REWARD_PLACES; ++place)
        view_.part("Panel_reward" + std::to_string(place))
            .setColor("Label_amount", Layout::color(earned ? "good" : "bad"));
}
