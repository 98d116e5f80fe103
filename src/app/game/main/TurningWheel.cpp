#include "app/game/main/TurningWheel.h"

#include <cmath>

#include "engine/scene/Node.h"

using engine::TouchPhase;

namespace {

constexpr float STEP = 120, BEYOND = 15;  // degrees: of a page, and past the first and the last one
constexpr float NEXT_PAGE = 15;           // degrees that are enough to turn it
constexpr float FRONT = 141;              // what faces the player, counterclockwise from the right
constexpr float SEEN = 50, HIDDEN = 68;   // degrees on both sides of it
constexpr float REACH = 300;              // points from its middle: beside the ring a finger doesn't turn it
constexpr double TURN = 0.1;
constexpr int TURNING = 7240;

float degrees(engine::Vec2 way) {
    return std::atan2(way.y, way.x) * float(180 / M_PI);
}

float shortest(float angle) {
    return std::remainder(angle, 360.f);
}

}  // namespace

void TurningWheel::setRing(engine::Node *ring) {
    ring_ = ring;
    if (!ring) return;
    engine::Vec2 middle{ring->size().width / 2, ring->size().height / 2};
    for (const auto &slot : ring->children()) slots_.push_back({slot.get(), degrees(slot->position() - middle)});
    setRotation(0);
}

float TurningWheel::rotation() const {
    return ring_ ? ring_->rotation() : 0;
}

void TurningWheel::setRotation(float rotation) {
    if (!ring_) return;
    ring_->setRotation(rotation);
    for (const Slot &slot : slots_) show(slot);
}

void TurningWheel::show(const Slot &slot) const {
    float away = std::abs(shortest(slot.angle - rotation() - FRONT));
    slot.node->setRotation(-rotation());
    slot.node->setOpacity(int(255 * std::clamp((HIDDEN - away) / (HIDDEN - SEEN), 0.f, 1.f)));
    slot.node->setVisible(away < HIDDEN);
}

void TurningWheel::turnTo(int page, bool atOnce) {
    page_ = page == -1 || page == 1 ? page : 0;
    finger_ = -1;
    if (!ring_) return;
    ring_->stopByTag(TURNING);
    if (atOnce) return setRotation(STEP * float(page_));
    ring_->run(engine::tween(TURN, rotation(), STEP * float(page_),
                             [this](engine::Node &, float rotation) { setRotation(rotation); }),
               TURNING);
}

// Its middle is where the ring turns about, so the ring stays under the finger.
float TurningWheel::angleOf(engine::Vec2 finger) const {
    return degrees(finger - ring_->screenArea().center());
}

void TurningWheel::touched(const engine::Touch &touch) {
    if (!ring_) return;
    if (touch.phase == TouchPhase::Began && finger_ < 0) {
        if ((touch.start - ring_->screenArea().center()).length() >= REACH) return;
        ring_->stopByTag(TURNING);
        finger_ = touch.id;
        start_ = rotation();
        lastAngle_ = angleOf(touch.start);
    } else if (touch.id != finger_ || touch.phase == TouchPhase::Began) {
        return;
    } else if (touch.phase == TouchPhase::Moved) {
        float angle = angleOf(touch.current), turned = rotation() + shortest(lastAngle_ - angle);
        lastAngle_ = angle;
        if (turned >= -STEP - BEYOND && turned <= STEP * float(lastPage_) + BEYOND) setRotation(turned);
    } else {
        finger_ = -1;
        let(rotation() - start_);
    }
}

// One page at most, however far it was turned.
void TurningWheel::let(float turned) {
    int page = page_;
    if (turned < -NEXT_PAGE) page = std::max(page_ - 1, -1);
    if (turned > NEXT_PAGE) page = std::min(page_ + 1, lastPage_);
    bool changed = page != page_;
    turnTo(page);
    if (changed && turned_) turned_(page);
}
