/*
 * Drives a Scheduler by hand with advance() and counts what its timers hear: one late call after a
 * long stall, catching up for short intervals, and cancelling while timers run.
 */
#include "engine/scene/Scheduler.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Scheduler, TellsTheRealTimeSinceTheLastCall) {
    Scheduler timers;
    double left = 2.5, longest = 0;
    int calls = 0;
    timers.every(1, [&](double elapsed) { ++calls, left -= elapsed, longest = std::max(longest, elapsed); });
    for (int frame = 0; frame < 59; ++frame) timers.advance(0.017);  // 1.003 s
    EXPECT_EQ(calls, 1);
    EXPECT_NEAR(left, 2.5 - 1.003, 1e-9);
    timers.advance(30);
    EXPECT_EQ(calls, 2) << "a stall is one call, not thirty";
    EXPECT_NEAR(longest, 30, 1e-9);
}

TEST(Scheduler, KeepsShortIntervalsInStep) {
    Scheduler timers;
    int calls = 0;
    timers.every(0.01, [&](double) { ++calls; });
    // A frame of 1/60 s is longer than the interval of 0.01 s, so 100 calls in 60 frames need more
    // than one call in some frames, with the remainder carried on.
    for (int frame = 0; frame < 60; ++frame) timers.advance(1.0 / 60);
    EXPECT_EQ(calls, 100);
}

TEST(Scheduler, TimersMayBeCancelledFromInsideAndTwice) {
    Scheduler timers;
    int calls = 0;
    TimerHandle self = 0, other = 0;
    self = timers.everyFrame([&](double) {
        ++calls;
        timers.cancel(self);
        timers.cancel(other);
        // Not run within this advance(), since the count is still 1 after it, and run just once by
        // the two that follow.
        timers.once(0, [&] { calls += 10; });
    });
    other = timers.everyFrame([&](double) { calls += 100; });
    timers.advance(0.01);
    timers.cancel(self);
    EXPECT_EQ(calls, 1);
    timers.advance(0.01);
    timers.advance(0.01);
    EXPECT_EQ(calls, 11);
}
