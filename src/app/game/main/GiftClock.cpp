/*
 * Takes whole seconds off the client state's gift delay once a second, measured by the monotonic
 * clock, and resumes by itself when a new HUD finds some left.
 */
#include "app/game/main/GiftClock.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/GiftPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/RedDots.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"

namespace {

constexpr int TICKING = 1;

int64_t now() {
    return engine::Engine::get().clock().monotonicMs();
}

const HudPartRow row = hudPartRow<GiftClock>(corner::TOP);

}  // namespace

GiftClock::GiftClock(GameUILayer &hud) : HudPart(hud) {
    if (info().count_down_delay_ > 0) startGiftTime();
}

void GiftClock::startGiftTime() {
    countedUntil_ = now();
    stopByTag(TICKING);
    run(engine::every(1, [this] { updateGiftTime(); }), TICKING);
    if (auto *list = findPanel<GiftPanel>()) list->update();
}

void GiftClock::updateGiftTime() {
    // A tick after 1016 ms takes 1 second, and the 16 ms stay for the next, so late ticks don't
    // add up; after a 10400 ms pause 10 go at once.
    int64_t seconds = std::llround(double(now() - countedUntil_) / 1000);
    countedUntil_ += seconds * 1000;
    int &left = info().count_down_delay_;
    left = int(std::max<int64_t>(left - seconds, 0));
    if (left > 0) return;
    stopByTag(TICKING);
    resmng::updateNtips(resmng::GIFT_INFO_BTN);
}
