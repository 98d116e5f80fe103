// Where time comes from. The game never asks the system: tests and tours hand in a clock that they advance.
#pragma once

#include <cstdint>

namespace engine {

struct LocalTime {
    int year = 1970, month = 1, day = 1;  // month 1 to 12
    int hour = 0, minute = 0, second = 0;
    int weekday = 4;  // 0 = Sunday
};

class Clock {
public:
    virtual ~Clock() = default;

    virtual int64_t monotonicMs() const = 0;  // for gaps and durations; never jumps
    virtual int64_t epochMs() const = 0;      // wall clock

    int64_t epochSeconds() const { return epochMs() / 1000; }
    // The wall clock in local terms. `offsetSeconds` is added first.
    LocalTime local(int64_t offsetSeconds = 0) const { return localTime(epochSeconds() + offsetSeconds); }
    static LocalTime localTime(int64_t epochSeconds);

    // Minutes east of UTC that all local times use; the system's zone until set.
    static void setZone(int minutesEast);
};

class SystemClock : public Clock {
public:
    int64_t monotonicMs() const override;
    int64_t epochMs() const override;
};

// Stands still until it is advanced.
class ManualClock : public Clock {
public:
    explicit ManualClock(int64_t epochMs = 1'700'000'000'000) : epochMs_(epochMs) {}

    // Rounding makes up for sums of frames that end a hair below the full millisecond.
    int64_t monotonicMs() const override { return int64_t(elapsedMs_ + 1e-3); }
    int64_t epochMs() const override { return epochMs_ + monotonicMs(); }
    void advance(double seconds) { elapsedMs_ += seconds * 1000; }

private:
    int64_t epochMs_;
    double elapsedMs_ = 0;
};

}  // namespace engine
