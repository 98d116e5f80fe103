// The way of an actor from one tile to another, as a function of time.
#pragma once

#include <algorithm>
#include <cstdint>

#include "engine/core/Types.h"

class Step {
public:
    void stand(engine::Vec2 place) { from_ = to_ = place, duration_ = 0; }
    void go(engine::Vec2 from, engine::Vec2 to, int64_t now, int64_t milliseconds) {
        from_ = from, to_ = to, start_ = now, duration_ = milliseconds;
    }

    engine::Vec2 at(int64_t now) const {
        if (done(now)) return to_;
        float share = std::clamp(float(now - start_) / float(duration_), 0.f, 1.f);
        return from_ + (to_ - from_) * share;
    }
    int64_t end() const { return start_ + duration_; }
    bool done(int64_t now) const { return now >= end(); }

private:
    engine::Vec2 from_, to_;
    int64_t start_ = 0, duration_ = 0;
};
