/*
 * Decides which touches to drop, from a record of the last tap and a list of boxes that opened
 * lately. The dispatcher asks drops when a touch begins, describes the taker with tapOn, runs the
 * handlers through handle and reports the release to touchEnded, by which the next touch is
 * judged. Nodes are held weakly, so one that is gone no longer counts.
 */
#include "engine/scene/TapSense.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/Guard.h"
#include "engine/ui/Button.h"

namespace engine {

namespace {

constexpr float SAME_PLACE = 30;                      // points between the two touches of a double tap
constexpr int64_t SLEEP = 500, LONGEST_SLEEP = 1000;  // milliseconds

int64_t nowMs() {
    return Engine::get().clock().monotonicMs();
}

bool isCross(const Node &node) {
    const auto *button = dynamic_cast<const Button *>(&node);
    return button && button->isCross();
}

bool holds(const Node &holder, const Node &node) {
    return &holder == &node || (node.parent() && holds(holder, *node.parent()));
}

}  // namespace

bool TapSense::isMistaken(Vec2 point) const {
    const bool isSecond = nowMs() - last_.endedAt < DOUBLE_TAP && (point - last_.point).length() <= SAME_PLACE;
    // Finding the taker means searching the stage, so it is done only when one of the rules could
    // apply.
    if (!isSecond && sleepers_.empty()) return false;
    const std::shared_ptr<Node> taker = takerAt_(point);
    return taker && ((isSecond && isNew(*taker, point)) || isAsleep(*taker));
}

// Not what stood beside the last taker, where the finger has moved to, nor that taker itself, made anew by a refresh.
bool TapSense::isNew(const Node &taker, Vec2 point) const {
    if (&taker == last_.taker.lock().get() || (last_.onCross && isCross(taker))) return false;
    const bool hasSameHolder = taker.parent() && taker.parent() == last_.holder.lock().get();
    const bool isMadeAnew = !taker.name().empty() && taker.name() == last_.name;
    // Under the same holder a taker is new only if the finger is still where the last taker lay
    // and the two don't share a name.
    return !hasSameHolder || (last_.area.contains(point) && !isMadeAnew);
}

bool TapSense::isAsleep(const Node &taker) const {
    // A box that opened at 0 drops a tap at 300, and then one at 600 too, as the drop was less
    // than 420 ms ago. Without the first tap it is awake from 500 on.
    const int64_t now = nowMs(), length = now - lastDrop_ < DOUBLE_TAP ? LONGEST_SLEEP : SLEEP;
    return std::ranges::any_of(sleepers_, [&](const Sleeper &sleeper) {
        const std::shared_ptr<Node> box = sleeper.box.lock();
        return box && now - sleeper.since < length && holds(*box, taker);
    });
}

void TapSense::letSleep(Node &box) {
    // A box opened from inside a touch handler is awake at once.
    if (handling_ > 0) return;
    const int64_t now = nowMs();
    std::erase_if(sleepers_, [now](const Sleeper &sleeper) { return now - sleeper.since >= LONGEST_SLEEP; });
    sleepers_.push_back({box.weak_from_this(), now});
}

TapSense::Tap TapSense::tapOn(Node &taker) {
    Node *holder = taker.isWidget() ? taker.parent() : nullptr;
    return {.taker = taker.weak_from_this(),
            .holder = holder ? holder->weak_from_this() : std::weak_ptr<Node>(),
            .name = taker.name(),
            .area = taker.screenArea(),
            .onCross = isCross(taker)};
}

bool TapSense::drops(Vec2 point) {
    const bool mistaken = isMistaken(point);
    if (mistaken) lastDrop_ = nowMs();
    return mistaken;
}

void TapSense::touchEnded(Tap tap, Vec2 start, Vec2 end) {
    if ((end - start).length() > SAME_PLACE) return;
    last_ = std::move(tap);
    // tapOn leaves these two unset, since they are known only at the release.
    last_.point = end;
    last_.endedAt = nowMs();
}

int64_t TapSense::touchedAt() const {
    return handling_ > 0 ? touchedAt_ : nowMs();
}

void TapSense::handle(int64_t beganAt, const std::function<void()> &touch) {
    touchedAt_ = beganAt;
    ++handling_;
    guard("touch", touch);
    --handling_;
}

}  // namespace engine
