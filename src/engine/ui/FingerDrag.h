// A finger that may drag what it lies on: whether it does, how far it went and how fast it left.
#pragma once

#include <array>

#include "engine/scene/Touch.h"

namespace engine {

class FingerDrag {
public:
    static constexpr float THRESHOLD = 10;  // points that a finger moves before it drags

    void down(const Touch &touch);
    // A finger that moves mostly in a direction that is open begins to drag.
    bool starts(const Touch &touch, bool horizontally, bool vertically);
    void startNow() { dragging_ = true; }  // without a threshold: what it lies on was moving
    void moved(const Touch &touch);
    void end() { dragging_ = false; }

    bool dragging() const { return dragging_; }
    Vec2 way() const { return last_ - origin_; }  // since the drag began
    Vec2 velocity() const;                        // points a second; 0 for a finger that rested before it left

private:
    struct Sample {
        int64_t ms = 0;
        Vec2 point;
    };

    std::array<Sample, 8> trail_;  // a ring
    size_t samples_ = 0;
    Vec2 origin_, last_;
    int finger_ = -1;
    bool dragging_ = false;
};

// What pulls back beyond an end: the further the finger goes, the less the content follows. `room` is the view's
// length.
float rubber(float beyond, float room);
float rubberWay(float shown, float room);  // the finger's way that shows so much

}  // namespace engine
