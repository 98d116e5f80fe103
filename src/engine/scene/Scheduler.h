// Timers that belong to no node. Cancelling twice, or after the end, is harmless.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace engine {

using TimerHandle = uint64_t;  // 0: none

class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    // The callback gets the real seconds since its last call (1.02, say), so that countdowns can subtract them.
    using Tick = std::function<void(double elapsed)>;
    TimerHandle everyFrame(Tick tick);
    TimerHandle every(double interval, Tick tick);
    TimerHandle once(double delay, std::function<void()> call);
    void cancel(TimerHandle handle);

    void advance(double seconds);  // called by the engine, once a frame

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
