// Slots in a ring that turns about its middle. It shows a third of them at a time, a page; the others hide beyond the
// edge of the screen. Slots stay upright.
//
//     wheel_.setRing(view.get("Panel_skillboard"));
//     board->onTouch([this](const engine::Touch &touch) { wheel_.touched(touch); });
//     wheel_.onPage([this](int page) { save(page); });
#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Touch.h"

namespace engine {
class Node;
}

class TurningWheel {
public:
    // Its children are the slots, where they stand on page 0.
    void setRing(engine::Node *ring);
    void onPage(std::function<void(int page)> turned) { turned_ = std::move(turned); }  // by a finger

    void setLastPage(int page) { lastPage_ = page; }  // 1 unless told otherwise

    // -1, 0 or 1. With a movement unless `atOnce`.
    void turnTo(int page, bool atOnce = false);
    int page() const { return page_; }

    // A finger takes the ring along; when it leaves, the next page comes or the old one returns.
    void touched(const engine::Touch &touch);

    float rotation() const;  // degrees, clockwise

private:
    struct Slot {
        engine::Node *node;
        float angle;  // degrees, counterclockwise from the right
    };

    void setRotation(float degrees);
    void show(const Slot &slot) const;
    float angleOf(engine::Vec2 finger) const;
    void let(float turned);

    engine::Node *ring_ = nullptr;
    std::vector<Slot> slots_;
    std::function<void(int)> turned_;
    int page_ = 0, lastPage_ = 1;
    int finger_ = -1;
    float start_ = 0, lastAngle_ = 0;
};
