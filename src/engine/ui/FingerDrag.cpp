/*
 * Follows one finger from down() through starts() and moved() to a speed at its release. The
 * origin is shifted when the drag begins, so way() leaves out the threshold. A ring of timed
 * samples serves velocity(). The two free functions turn a finger's way beyond an end into the
 * content's way, and back.
 */
#include "engine/ui/FingerDrag.h"

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"

namespace engine {

namespace {

constexpr int64_t TRAIL_MS = 100;  // what the speed is measured over
constexpr float MAX_SPEED = 5000;
constexpr float RUBBER = 0.55f;  // share of the finger's way that the content follows at first

// Shortens the way towards 0: 14 becomes 4, and -14 becomes -4. It is meant for ways at least as
// long as the threshold.
float beyond(float way, float threshold) {
    return way > 0 ? way - threshold : way + threshold;
}

}  // namespace

void FingerDrag::down(const Touch &touch) {
    finger_ = touch.id;
    dragging_ = false;
    samples_ = 0;
    origin_ = touch.current;
    moved(touch);
}

bool FingerDrag::starts(const Touch &touch, bool horizontally, bool vertically) {
    if (touch.id != finger_) return false;
    Vec2 way = touch.current - origin_;
    float x = std::abs(way.x), y = std::abs(way.y);
    // A slant is allowed up to twice as far the other way: 10 across with 20 along still starts,
    // with 21 it doesn't. Both directions can start at once.
    bool across = horizontally && x >= THRESHOLD && x * 2 >= y;
    bool along = vertically && y >= THRESHOLD && y * 2 >= x;
    if (!across && !along) return false;
    // The content takes up the finger where the threshold ends, without a jump.
    if (across) origin_.x = touch.current.x - beyond(way.x, THRESHOLD);
    if (along) origin_.y = touch.current.y - beyond(way.y, THRESHOLD);
    dragging_ = true;
    return true;
}

void FingerDrag::moved(const Touch &touch) {
    last_ = touch.current;
    // samples_ counts on without wrapping, and its remainder picks the slot, so the newest
    // overwrites the oldest.
    trail_[samples_++ % trail_.size()] = {Engine::get().clock().monotonicMs(), touch.current};
}

Vec2 FingerDrag::velocity() const {
    int64_t now = Engine::get().clock().monotonicMs();
    Sample first;
    // Walks from the newest sample back to the oldest within TRAIL_MS. If even the newest is
    // older, first stays empty and the speed is 0. A way of 50 points in 50 ms gives 1000 points a
    // second.
    for (size_t back = 1; back <= std::min(samples_, trail_.size()); ++back) {
        const Sample &sample = trail_[(samples_ - back) % trail_.size()];
        if (now - sample.ms > TRAIL_MS) break;
        first = sample;
    }
    if (first.ms == 0 || now <= first.ms) return {};
    Vec2 speed = (last_ - first.point) * (1000 / float(now - first.ms));
    return {std::clamp(speed.x, -MAX_SPEED, MAX_SPEED), std::clamp(speed.y, -MAX_SPEED, MAX_SPEED)};
}

float rubber(float beyond, float room) {
    if (room <= 0) return 0;
    // With room 400, a way of 100 gives 0.1375 here and shows about 48 points. The result nears
    // room but doesn't reach it.
    float way = std::abs(beyond) * RUBBER / room;
    return std::copysign(room * way / (1 + way), beyond);
}

float rubberWay(float shown, float room) {
    if (room <= 0) return 0;
    // The limit keeps 1 - share above 0 when the content is shown a full room or more beyond the
    // end.
    float share = std::min(std::abs(shown) / room, 0.99f);
    return std::copysign(share / (1 - share) * room / RUBBER, shown);
}

}  // namespace engine
