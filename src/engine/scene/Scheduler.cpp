/*
 * Calls functions back by the frame time that the engine passes in. New timers are appended to one
 * list; advance walks it, adds the seconds to the live timers and calls those that are due.
 * Cancelling only marks a timer, and marked ones are taken out after the walk, so callbacks may
 * add and cancel meanwhile.
 */
#include "engine/scene/Scheduler.h"

#include <utility>
#include <vector>

#include "engine/core/Census.h"
#include "engine/core/Guard.h"
#include "engine/scene/Action.h"

namespace engine {

namespace {

constexpr double STALL = 0.25;

struct Timer {
    TimerHandle handle;
    double interval;  // 0: every frame
    bool repeats;
    Scheduler::Tick tick;
    double due = 0;      // since the last call should have come
    double elapsed = 0;  // since it came
    bool cancelled = false;
};

}  // namespace

struct Scheduler::Impl {
    std::vector<std::shared_ptr<Timer>> timers;
    TimerHandle handles = 0;

    TimerHandle add(double interval, bool repeats, Tick tick) {
        timers.push_back(std::make_shared<Timer>(Timer{++handles, interval, repeats, std::move(tick)}));
        return handles;
    }
    static void advance(Timer &timer, double seconds);
};

Scheduler::Scheduler() : impl_(std::make_unique<Impl>()) {}
Scheduler::~Scheduler() = default;

TimerHandle Scheduler::everyFrame(Tick tick) {
    return impl_->add(0, true, std::move(tick));
}
TimerHandle Scheduler::every(double interval, Tick tick) {
    return impl_->add(interval, true, std::move(tick));
}
TimerHandle Scheduler::once(double delay, std::function<void()> call) {
    return impl_->add(delay, false, [call = std::move(call)](double) { call(); });
}

void Scheduler::cancel(TimerHandle handle) {
    for (auto &timer : impl_->timers) {
        if (timer->handle == handle) timer->cancelled = true;
    }
}

void Scheduler::advance(double seconds) {
    // The count is taken first, so a timer added by a callback waits for the next frame. Access is
    // by index because adding may reallocate the vector.
    for (size_t i = 0, count = impl_->timers.size(); i < count; ++i) Impl::advance(*impl_->timers[i], seconds);
    std::erase_if(impl_->timers, [](auto &timer) { return timer->cancelled; });
    census.timers = int64_t(impl_->timers.size());
}

void Scheduler::Impl::advance(Timer &timer, double seconds) {
    if (timer.cancelled) return;
    timer.due += seconds;
    timer.elapsed += seconds;
    // With an interval of 0.1, a frame of 0.3 leaves 0.1 due.
    if (seconds > STALL) timer.due = std::min(timer.due, timer.interval);  // one call, not a burst
    do {
        if (timer.due + TIME_TOLERANCE < timer.interval) return;
        timer.due -= timer.interval;
        if (!timer.repeats) timer.cancelled = true;
        // The first call in a frame gets all the elapsed time, further ones 0: a frame of 0.2 at
        // an interval of 0.05 gives 0.2, 0, 0, 0.
        double elapsed = std::exchange(timer.elapsed, 0);
        guard("timer", [&] { timer.tick(elapsed); });
    } while (!timer.cancelled && timer.interval > 0);
}

}  // namespace engine
